#include "sim/core/units/ZombiePreviews.h"

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/RemovePreviewZombiesMessage.proto.h"

namespace TallowSimCoreLib::Systems {
namespace {

class Previews : public UnitTest {};

TEST_F(Previews, LeaveTheCellsOfTheBoardUnchanged) {
    Define({R"(Faction: ZOMBIES  UnitProperties { Zombie { IsBoss: true } }
               Attributes { ChangeCellTags { RemoveTags: 4 } })"});
    GameInitMessage init;
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(
        "GameState { PreviewZombies { UnitIds: [0, 0]  XMin: 5000  XMax: 5000  ZMin: 15000  ZMax: 15000 } }",
        &init));
    auto cells = [this] {
        std::string state;
        for (const GameEntity& cell : context.GridCells.Cells())
            cell.Components().ForEach([&](int index) { state += std::to_string(index) + " "; });
        return state;
    };
    const std::string before = cells();
    const EventRecorder<ZombiePreviewSpawnedEventArgs> spawned(context.Output);
    ZombiePreviewSystem(context).Start(init);
    ASSERT_EQ(spawned.Events.size(), 2u);
    EXPECT_EQ(spawned.Events[0].PreviewUnit.Position, (Position{5000, 0, 15000}));
    EXPECT_EQ(context.Rng.CallCount(), 4u);
    EXPECT_TRUE(context.Partitions.GetUnits(1).IsEmpty());

    InputSender input(context);
    EXPECT_EQ(input.Send<RemovePreviewZombiesMessage>(),
              "RemovePreviewZombies ZombiePreviewRemoved ZombiePreviewRemoved");
    EXPECT_EQ(input.Send<RemovePreviewZombiesMessage>(), "RemovePreviewZombies");
    EXPECT_EQ(cells(), before);
}

}  // namespace
}  // namespace TallowSimCoreLib::Systems
