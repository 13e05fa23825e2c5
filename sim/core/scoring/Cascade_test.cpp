/*
 * Tests the cascade meter from its setup to the spawn. The fixture builds a GameInitMessage from
 * text and runs the initialization system on it. The tests then set points directly and run the
 * trigger system by hand, or send a force-fill message, and check the events and the meter.
 */
#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/scoring/CascadeSystems.h"
#include "sim/core/scoring/CascadeUnitParameters.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/components/CascadeMeterComponent.proto.h"
#include "simcore/messages/ForceFillCascadeMeterMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {
namespace {

class Cascade : public UnitTest {
  protected:
    // The arguments are protobuf text that goes into the meter data and into config 7. Config 6 is
    // there so that the lookup has to go by ID and cannot just take the first entry.
    void Start(const std::string& data, const std::string& config) {
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(
            "GameState { CascadeMeterData { CascadeUnitId: 7 " + data +
                " } } GameDefinition { CascadeUnits { Id: 6 } CascadeUnits { Id: 7 " + config + " } }",
            &_init));
        CascadeMeterInitializationSystem(context).Start(_init);
    }

    // A member, because CascadeUnitParameters keeps a pointer to the config inside it.
    GameInitMessage _init;
    InputSender _input{context};
};

TEST_F(Cascade, SpawnsItsUnitWhenTheMeterIsFull) {
    Define({"Faction: PLANTS  UnitProperties { Plant {} }"});
    // The meter needs 50 * 1.5 = 75 points, so 74 is just too few.
    Start("HasPointsToFillMultiplier: true  PointsToFillMultiplier: 1.5",
          R"(FillAmount: 50  FillMethods { HasFromKills: true }
             HasUnitToSpawn: true  UnitToSpawn { UnitDefinitionId: 0  Row: 1  Column: 2 })");
    CascadeTriggerSystem system(context);
    const EventRecorder<CascadeMeterUpdatedEventArgs> updates(context.Output);
    auto& meter = context.Unique<CascadeMeterComponent>();
    auto updateAt = [&](int32_t points) {
        meter.SetPoints(points);
        system.Update();
        return context.GridCells.IsOccupiedCell({1, 2});
    };
    EXPECT_FALSE(updateAt(0));
    EXPECT_FALSE(updateAt(74));
    EXPECT_FALSE(updateAt(74));
    EXPECT_TRUE(updateAt(80));
    std::string reported;
    for (const auto& update : updates.Events)
        reported += std::to_string(update.TicksFilled) + "/" + std::to_string(update.TicksTotal) + " ";
    // The first update at 0 and the second at 74 change nothing and add no event. The update at 80
    // adds two: one for the full meter and one for the reset.
    EXPECT_EQ(reported, "74/75 80/75 0/75 ");

    EXPECT_EQ(_input.Send<ForceFillCascadeMeterMessage>(), "ForceFillCascadeMeter CascadeMeterUpdated");
    // The meter stays full because the trigger system has not run since.
    EXPECT_EQ(meter.Points(), 75);
}

TEST_F(Cascade, NeedsAMeterThatCanBeFilled) {
    // This config has a unit and a fill amount, but no fill method.
    Start("", "FillAmount: 50  HasUnitToSpawn: true");
    EXPECT_FALSE(context.HasUnique<CascadeMeterComponent>());
    // Here 50 * 0.01 = 0.5 is rounded down to 0 points.
    Start("HasPointsToFillMultiplier: true  PointsToFillMultiplier: 0.01",
          "FillAmount: 50  HasUnitToSpawn: true  FillMethods { HasFromKills: true }");
    EXPECT_FALSE(context.HasUnique<CascadeMeterComponent>());
    EXPECT_EQ(_input.Send<ForceFillCascadeMeterMessage>(), "");
}

}  // namespace
}  // namespace TallowSimCoreLib::Systems
