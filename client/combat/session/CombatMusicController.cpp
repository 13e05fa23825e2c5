#include "client/combat/session/CombatMusicController.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/session/CombatSceneStateContext.h"
#include "client/content/audio/GameSoundManager.h"

namespace Tallow {

CombatMusicController::CombatMusicController(CombatSceneStateContext& context)
    : _context(context), _ids(context.PresentationConfig.MusicIds) {
    CombatGuiModel& model = context.CombatModel;
    Subscribe<&CombatMusicController::OnStageLoaded>(model.OnStageLoaded, this);
    Subscribe<&CombatMusicController::OnGameStateChanged>(model.OnGameStateChanged, this);
    Subscribe<&CombatMusicController::OnStageCombatStarted>(model.OnStageCombatStarted, this);
    Subscribe<&CombatMusicController::OnGameEnded>(model.OnGameEnded, this);
}

void CombatMusicController::Exit() {
    Play(_music == Music::Boss ? _ids.StopBossMusic : _ids.StopMusic);
    Play(_ids.StopAmbience);
    _music = Music::None;
    _isPlaying = false;

    CombatGuiModel& model = _context.CombatModel;
    Unsubscribe<&CombatMusicController::OnStageLoaded>(model.OnStageLoaded, this);
    Unsubscribe<&CombatMusicController::OnGameStateChanged>(model.OnGameStateChanged, this);
    Unsubscribe<&CombatMusicController::OnStageCombatStarted>(model.OnStageCombatStarted, this);
    Unsubscribe<&CombatMusicController::OnGameEnded>(model.OnGameEnded, this);
}

void CombatMusicController::OnStageLoaded(const BattleEventArgs&) {
    StageLoaded(_context.DefinitionData.BattleProperties->BoardAssetInfo.BlockVisualAlias, "");
}

void CombatMusicController::StageLoaded(std::string_view boardAlias, std::string_view bossAlias) {
    GameSoundManager& sound = _context.SoundManager;
    _music = bossAlias.empty() ? Music::Regular : Music::Boss;
    sound.SetStateByEngineId(_ids.StateGroup.EngineId, _ids.CombatState.EngineId);
    if (_music == Music::Boss) {
        sound.SetSwitchByGroupIdAndAlias(_ids.BossSwitchGroup.EngineId, bossAlias);
    } else {
        sound.SetSwitchByGroupIdAndAlias(_ids.BoardSwitchGroup.EngineId, boardAlias);
        SetSwitch(_ids.InvalidBossSwitch);
    }
    SetSwitch(_ids.MiniBossInactiveSwitch);
}

void CombatMusicController::OnGameStateChanged() {
    if (_music == Music::None) return;
    const CombatStateGuiData& state = _context.GuiData->CombatStateGuiData;
    if (state.IsEstablishingShots)
        SetSwitch(_ids.FlyInSwitch);
    else if (state.IsWaveBreakActive)
        SetSwitch(_ids.TacoTimeSwitch);

    if (std::exchange(_isPlaying, true)) return;
    Play(_music == Music::Boss ? _ids.PlayBossMusic : _ids.PlayMusic);
    Play(_ids.PlayAmbience);
}

void CombatMusicController::OnStageCombatStarted() {
    if (Stage() == 0) SetSwitch(_ids.StageOneIntroSwitch);
    SetSwitch(_ids.GetStageSwitch(Stage()));
}

void CombatMusicController::OnGameEnded(EndCombatCause cause) {
    SetSwitch(_ids.GetStageEndSwitch(Stage(), cause == EndCombatCause::Won));
}

int32_t CombatMusicController::Stage() const {
    return _context.DefinitionData.BattleProperties->StageIndex();
}

void CombatMusicController::Play(const TallowAudioEvent& event) {
    if (_music != Music::None) _context.SoundManager.PlayOptionalTallowAudioEvent(event.IdOrDefault());
}

void CombatMusicController::SetSwitch(const TallowAudioSwitchReference& value) {
    _context.SoundManager.SetSwitchByEngineId(value.EngineIdOrDefault());
}

}  // namespace Tallow
