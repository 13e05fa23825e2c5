#include <limits>

#include "sim/core/battle/Rules_testing.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/UnitId.h"
#include "simcore/messages/CheatEnableUnlimitedResourcesMessage.proto.h"
#include "simcore/messages/CheatModifyResourcesMessage.proto.h"
#include "simcore/messages/CheatModifyUnitStatMessage.proto.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnUnitMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"
#include "simcore/messages/MovePlantMessage.proto.h"
#include "simcore/messages/PlaceLoadoutUnitMessage.proto.h"
#include "simcore/messages/SpawnUnitMessage.proto.h"
#include "simcore/messages/SwapPlantsMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

class BadInputs : public RulesTest {};

TEST_F(BadInputs, AreRefusedWithOneErrorOrSilentlyIfTheyAreCheats) {
    const UnitId wide = DefinePlant("Hitbox { WidthInCentigrids: 200 }");
    const InstanceId plant = Spawn(wide, {0, 0}).Id();
    const GridCell wrapping = {9, std::numeric_limits<int32_t>::max()};
    ExpectRefusal<SpawnUnitMessage>("InvalidUnitForPlanting", 99, GridCell{1, 1});
    ExpectRefusal<SpawnUnitMessage>("GridCellNotOnBoard", wide, wrapping);
    ExpectRefusal<MovePlantMessage>("GridCellNotOnBoard", plant, wrapping);
    ExpectRefusal<SwapPlantsMessage>("InvalidInstanceIdsForSwapping", plant, plant);
    ExpectRefusal<CheatSpawnUnitMessage>("", 99, 1, GridCell{1, 1});
    ExpectRefusal<CheatSpawnOnBoardInstantUsePlantBoostMessage>("", 99);
    ExpectRefusal<CheatModifyResourcesMessage>("", 9, 9);
}

TEST_F(BadInputs, ChangeNothingIfACheatNamesAStatThatNoUnitCanHave) {
    const InstanceId plant = Spawn(DefinePlant(), {0, 0}).Id();
    for (StatType stat : {INVALID_STAT_TYPE, CONTINUOUS_ATTACK_STAT, static_cast<StatType>(999)})
        ExpectRefusal<CheatModifyUnitStatMessage>("CheatModifyUnitStat", plant, stat, 1);
}

TEST_F(BadInputs, AreIgnoredBeforeTheBattleStarts) {
    const auto battle = TallowSim::CreateTallowContext();
    const uint64_t empty = battle->GetStateHash();
    battle->Send(CheatEnableUnlimitedResourcesMessage());
    battle->Send(CheatWinGameMessage());
    EXPECT_EQ(battle->GetStateHash(), empty);
    EXPECT_TRUE(battle->IsActive());
}

TEST_F(BadInputs, CannotBlockASeedPacketForever) {
    const UnitId unique =
        DefinePlant("UnitProperties { Plant { CooldownInMs: 100 } }  Attributes { UniqueOnBoard {} }");
    for (int packet = 0; packet < 2; ++packet)
        SetState("LoadoutData { PlantLoadout { UnitId: " + std::to_string(unique) + " } }");
    const auto& spawned = Record<UnitSpawnedEventArgs>();
    Send<PlaceLoadoutUnitMessage>(1, GridCell{0, 0});
    Send<CheatRemoveUnitMessage>(spawned.at(0).UnitState.InstanceId);
    Run(3);
    EXPECT_THAT(Send<PlaceLoadoutUnitMessage>(1, GridCell{0, 0}), testing::StartsWith("PlaceLoadoutUnit"));
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
