#pragma once

#include <string_view>

#include "client/combat/audio/CombatAudioIds.h"
#include "client/combat/definition/EndCombatCause.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

struct BattleEventArgs;
class CombatSceneStateContext;

// Lets the music follow the phases of a battle, as the HUD's model announces them.
class CombatMusicController final : public Larkhill::Object {
  public:
    explicit CombatMusicController(CombatSceneStateContext& context);

    // Chooses the music of the board or, if bossAlias is not empty, of that boss. Battles always pass an
    // empty bossAlias.
    void StageLoaded(std::string_view boardAlias, std::string_view bossAlias);
    void MiniBossSpawned() { SetSwitch(_ids.MiniBossActiveSwitch); }
    void MiniBossDied() { SetSwitch(_ids.MiniBossInactiveSwitch); }
    void PauseMusic() { Play(_ids.PauseMusic); }
    void ResumeMusic() { Play(_ids.ResumeMusic); }
    void Exit();

  private:
    enum class Music { None, Regular, Boss };

    void OnStageLoaded(const BattleEventArgs&);
    void OnGameStateChanged();
    void OnStageCombatStarted();
    void OnGameEnded(EndCombatCause cause);
    int32_t Stage() const;
    void Play(const TallowAudioEvent& event);
    void SetSwitch(const TallowAudioSwitchReference& value);

    CombatSceneStateContext& _context;
    const CombatMusicIds& _ids;
    Music _music = Music::None;  // None until a stage is loaded, and after Exit
    bool _isPlaying = false;
};

}  // namespace Tallow
