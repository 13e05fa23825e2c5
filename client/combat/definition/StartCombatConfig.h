#pragma once

#include <optional>
#include <string>

#include "client/combat/definition/BoardAssetInfo.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/battlegen/BattleGenerator.h"

class TrackLevelIntroNarrative;

namespace Tallow {

// The settings of the battle that is about to start. Most of them are stored in GameInitState, so that the
// client shows the same values that are saved and simulated.
struct StartCombatConfig {
    class Builder;

    const std::string& BattleID() const { return GameInitState.BattleData().BattleId(); }
    int32_t StageIndex() const { return GameInitState.BattleData().CurrentStageIndex(); }
    void SetStageIndex(int32_t index) { GameInitState.MutableBattleData()->SetCurrentStageIndex(index); }
    ::BattleType BattleType() const { return GameInitState.BattleData().BattleType(); }
    const auto& Loadout() const { return GameInitState.LoadoutData().PlantLoadout(); }
    bool HasNextStage() const { return StageIndex() < 1; }  // a battle has two stages at most
    bool IsBattleStarted() const;
    void SetRngSeedToNow();

    std::string BattleName;
    ::GameModeConfig GameModeConfig;
    GroveNovaBattleGen::BattleGeneratorParameters BattleGeneratorParameters;
    ::GameInitState GameInitState;
    Tallow::BoardAssetInfo BoardAssetInfo;
    bool HideQuitButtons = false;
    // Both point into the game data, which the next reboot replaces. Both may be null.
    const ::BattleElementaryDefinition* BattleElementaryDefinition = nullptr;
    const TrackLevelIntroNarrative* IntroNarrative = nullptr;
};

}  // namespace Tallow
