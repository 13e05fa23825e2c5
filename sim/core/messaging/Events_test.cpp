#include "sim/core/messaging/Events.h"

#include <gtest/gtest.h>

#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/messaging/WaveEvents.h"
#include "simcore/messages/MovePlantMessage.proto.h"

namespace TallowSimCoreLib::Messaging {

namespace {

template <class Argument>
std::string TextOf(const Argument& argument) {
    return Events::All()[Events::IndexOf<Argument>].TextOf(&argument);
}

TEST(Events, AreNumberedAfterTheInputs) {
    int number = 0;
    for (const EventInfo& event : Events::All())
        EXPECT_EQ(event.Number, ++number) << event.Name;
    EXPECT_LT(Events::IndexOf<MovePlantMessage>, Events::InputCount);
    EXPECT_GE(Events::IndexOf<AddedTagEventArgs>, Events::InputCount);
}

TEST(Events, HaveATextForm) {
    const std::pair<std::string, std::string> cases[] = {
        {TextOf(AddedTagEventArgs{.InstanceId = 12, .Tag = 7}), "Added tag 7 to InstanceId:12"},
        {TextOf(UnitsPromotedEventArgs{.PromotedUnitInstanceIds = {3, 7}}),
         "Promoted [InstanceId:3,InstanceId:7]"},
        {TextOf(UnitsPromotedEventArgs{}), "Promoted []"},
        {TextOf(UnitsDetachedEventArgs{.PusherId = 1, .PusheeId = 2}),
         "InstanceId:2 detached from InstanceId:1"},
        {TextOf(CellOccupancyChangedEventArgs{
             .InstanceId = 5, .Cell = {2, 8}, .UnitWasAdded = false, .IsOccupied = true}),
         "Unit [InstanceId:5] was removed from cell [2,8], cell is now occupied"},
        {TextOf(UnitImpactedEventArgs{.ImpactType = IMPACT_TYPE_MELEE,
                                      .TargetId = UnitImpactedEventArgs::BoardEdgeId,
                                      .ImpactPosition = {1, 2, -3}}),
         "Impact Melee on unit InstanceId:-3 at position (X: 1 Y: 2 Z: -3)"},
        {TextOf(UnitDamagedEventArgs{.SourceId = 1,
                                     .PayloadId = 2,
                                     .TargetId = 3,
                                     .DamageAmount = 20,
                                     .AbsoluteHealth = 0,
                                     .RawDamageAmount = 25,
                                     .DamageTypeMatchup = DamageTypeMatchup::Effective}),
         "Unit InstanceId:1 attacked InstanceId:3 with payload InstanceId:2 for 20(25) damage (0 health "
         "left) "
         "(damage type: Effective"},
        {TextOf(RemovedStatEventArgs{.Stat = HEALTH_STAT, .InstanceId = 4}),
         "Removed stat HealthStat on InstanceId:4."},
        {TextOf(ZombiePreviewSpawnedEventArgs{.PreviewUnit = {.UnitId = 9}}), "previewing unit UnitId:9"},
        {TextOf(ShovelCooldownUpdatedEventArgs{
             .TicksRemaining = 10, .TicksTotal = 30, .CooldownDisabled = true}),
         "Shovel cooldown disabled "},
        {TextOf(ShovelCooldownUpdatedEventArgs{
             .TicksRemaining = 10, .TicksTotal = 30, .CooldownDisabled = false}),
         "Shovel cooldown has 10 out of 30 ticks remaining"},
        {TextOf(PlantFoodActivatedEventArgs{.InstanceId = 4, .SuperCharged = true}),
         "Plant food spent on InstanceId:4 from first strike"},
        {TextOf(
             PlantReclaimedEventArgs{.InstanceId = 4, .SunReclaimed = 12, .SunPercentRemainderReclaimed = 5}),
         "Plant InstanceId:4 reclaimed, gained 12.05 sun"},
        {TextOf(FirstStrikeRolledEventArgs{.UnitId = 1, .Roll = 3050, .RollTarget = 25000}),
         "Unit UnitId:1 first strike rolled. Chance: 25.0, Roll: 3.50"},
        {TextOf(SimErrorEventArgs{.ErrorCode = TallowSimErrorCode::NotEnoughSun}), "NotEnoughSun"},
        {TextOf(SimEndedEventArgs{}), "Sim ended"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

TEST(Events, HaveAValueForEachGapInTheirText) {
#define EVENT(name, ...) EXPECT_EQ(TextOf(name##EventArgs{}).find("{}"), std::string::npos) << #name;
#include "sim/core/messaging/Events.inc"
#undef EVENT
}

TEST(Events, ShowInputsAsJson) {
    MovePlantMessage message;
    message.SetUnitInstanceId(60);
    message.SetGridCellColumn(3);
    EXPECT_EQ(TextOf(message), R"({"UnitInstanceId":60,"GridCellColumn":3})");
}

// Logs hold one event a line.
TEST(Events, ShowASnapshotOfAUnitOnOneLine) {
    const std::string text = TextOf(UnitSpawnedEventArgs{
        .UnitState = {.UnitId = 3,
                      .InstanceId = 60,
                      .Position = {5000, 0, 25000},
                      .Health = {80, 100},
                      .OccupiedCells = {{2, 0}, {2, 1}},
                      .ModifiedStats = {{.Type = DAMAGE_STAT, .BaseValue = 20, .CurrentValue = 30}}}});
    EXPECT_TRUE(text.starts_with("Spawning UnitState [UnitId:UnitId:3, InstanceId:InstanceId:60, ")) << text;
    EXPECT_NE(text.find(", Health:80/100, "), std::string::npos) << text;
    EXPECT_NE(text.find(", OccupiedCells:[[2,0],[2,1],], ModifiedStats:[DamageStat:30/20,], ]"),
              std::string::npos)
        << text;
    EXPECT_EQ(text.find('\n'), std::string::npos);
}

TEST(EventRecords, ReturnAFractionOf0IfTheTotalIs0) {
    EXPECT_EQ((CascadeMeterUpdatedEventArgs{.TicksFilled = 30, .TicksTotal = 60}.GetFillPercent()), 0.5f);
    EXPECT_EQ((CascadeMeterUpdatedEventArgs{.TicksFilled = 30, .TicksTotal = 0}.GetFillPercent()), 0);
    for (auto [total, expected] : {std::pair{90, 0.5f}, {0, 0.f}, {-5, 0.f}}) {
        const LoadoutItemInitializedEventArgs item{
            .UnitId = 1, .CooldownTicksTotal = total, .CooldownTicksRemaining = 45};
        EXPECT_EQ(item.CooldownAsPercent(), expected) << total;
    }
}

}  // namespace

}  // namespace TallowSimCoreLib::Messaging
