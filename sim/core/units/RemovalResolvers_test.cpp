/*
 * Resolves payloads written as text and checks which components, events and stats they leave on
 * the units. The plant is the source of every payload and the zombie its only target, so a test
 * can tell an effect on the source from one on the target. Marked units stay in place, as no death
 * system runs here.
 */
#include "sim/core/units/RemovalResolvers.h"

#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/payloads/Payload_testing.h"
#include "simcore/components/KilledComponent.proto.h"
#include "simcore/components/StoredComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class Removal : public PayloadTest {
  protected:
    void Do(const char* effect) { Resolve(CreatePayload(plant, {&zombie}, {effect})); }
};

TEST_F(Removal, KillsWithoutDamage) {
    Do("Destroy { ShouldGenerateScore: true }");
    EXPECT_TRUE(zombie.Has<DeadComponent>());
    EXPECT_FALSE(zombie.Has<GeneratesNoScoreComponent>());
    // The field is left out and so counts as false. The second kill therefore adds the mark that
    // the first one did not set.
    Do("Destroy {}");
    EXPECT_TRUE(zombie.Has<GeneratesNoScoreComponent>());
    const auto& killed = zombie.Get<KilledComponent>();
    EXPECT_EQ(killed.KillerIds().size(), 1) << "the same killer is listed only once";
    EXPECT_FALSE(killed.KilledByOwnFaction());
}

TEST_F(Removal, KillsTheSourceUnlessItIsStored) {
    plant.Add<StoredComponent>();
    Do("DestroySelf {}");
    EXPECT_FALSE(plant.Has<DeadComponent>());
    plant.Remove<StoredComponent>();
    // The same action works once the component is gone, so it was the stored state that prevented
    // the kill.
    Do("DestroySelf {}");
    EXPECT_TRUE(plant.Has<DeadComponent>());
    EXPECT_TRUE(plant.Get<KilledComponent>().KilledByOwnFaction());
    // The zombie is a target of the payload, but this action affects the source alone.
    EXPECT_FALSE(zombie.Has<DeadComponent>());
}

TEST_F(Removal, RemovesUnitsWithoutKillingThem) {
    Do("RemoveUnit {}");
    EXPECT_TRUE(zombie.Has<RemovedComponent>());
    EXPECT_FALSE(zombie.Has<DeadComponent>());
}

TEST_F(Removal, TransformsUnits) {
    const EventRecorder<UnitTransformedEventArgs> transformed(context.Output);
    Do("Transform { TransformationId: 3 }");
    Do("Transform { TransformationId: 4 }");
    ASSERT_EQ(transformed.Events.size(), 2u);
    // The second transformation is reported too, although the unit already has the component from
    // the first.
    EXPECT_EQ(transformed.Events[1].TransformationId, 4);
}

TEST_F(Removal, RemovesStatsAndChangesTheirBaseValues) {
    const EventRecorder<RemovedStatEventArgs> removed(context.Output);
    Do("ChangeStatBaseValue { Stat: DAMAGE_STAT BaseValue { Base: 4 } }");
    EXPECT_EQ(StatExtensions::FindStat(zombie, DAMAGE_STAT), nullptr) << "a missing stat is not added";
    // The stat starts at 9, so the 4 below can only come from the action.
    AddStat(zombie, DAMAGE_STAT, 9);
    Do("ChangeStatBaseValue { Stat: DAMAGE_STAT BaseValue { Base: 4 } }");
    EXPECT_EQ(StatExtensions::GetCurrentStatValue(zombie, DAMAGE_STAT), 4);
    Do("RemoveStat { Stat: DAMAGE_STAT }");
    // Removing a stat that is already gone is allowed and raises no second event.
    Do("RemoveStat { Stat: DAMAGE_STAT }");
    EXPECT_EQ(removed.Events.size(), 1u);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
