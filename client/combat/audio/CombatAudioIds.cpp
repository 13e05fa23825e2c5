#include "client/combat/audio/CombatAudioIds.h"

#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "sim/logging/EnumText.h"

namespace Tallow {

int32_t CombatSoundIds::GetScoreBonusEngineEventId(ScoreBonusType type) const {
    for (const ScoreBonusToEngineEventId& entry : ScoreBonusEvents)
        if (entry.ScoreBonusType == TallowSimCoreLib::Game::EnumText(type))
            return entry.AudioEvent.IdOrDefault();
    return TallowAudioEvent::kNoSound;
}

const TallowAudioSwitchReference& CombatMusicIds::GetStageSwitch(int32_t stage) const {
    return stage == 0 ? StageOneSwitch : StageTwoSwitch;
}

const TallowAudioSwitchReference& CombatMusicIds::GetStageEndSwitch(int32_t stage, bool won) const {
    if (!won) return LoseSwitch;
    return stage == 0 ? WinStageSwitch : WinBattleSwitch;
}

}  // namespace Tallow
