#include <gtest/gtest.h>
#include <set>

#include "sim/core/battle/CombatFixtures_testing.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game {

namespace {

// Collects the names of the events that a battle raises.
class EventNames final : public Subscriber {
  public:
    explicit EventNames(IMessageListener& output) { output.Subscribe<&EventNames::OnEvent>(*this); }

    std::set<std::string> Raised;

  private:
    void OnEvent(const RaisedEvent& event) { Raised.emplace(event.Info.Name); }
};

TEST(CombatFixtures, TheMixedBattleShowsEveryKindOfAttackAndMovement) {
    const auto battle = TallowSim::CreateTallowContext();
    EventNames events(battle->Output());
    EventRecorder<UnitDamagedEventArgs> hits(battle->Output());
    EventRecorder<UnitSpawnedEventArgs> units(battle->Output());
    battle->SendMessage(CombatFixtures::CreateMixedBattle());
    for (int i = 0; i < 6000 && battle->IsActive(); ++i)
        battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan);

    for (const char* name :
         {"AllZombiesKilled", "ChainActionGenerated", "ExplosionCreated", "KnockbackStopped", "BounceStopped",
          "PullStopped", "MoveToAdjacentLaneStopped", "RemovedModifier"})
        EXPECT_TRUE(events.Raised.contains(name)) << name;

    std::set<int32_t> kindsThatHit;
    for (const auto& unit : units.Events)
        if (std::ranges::count(hits.Events, unit.UnitState.InstanceId, &UnitDamagedEventArgs::SourceId) > 0)
            kindsThatHit.insert(unit.UnitState.UnitId);
    EXPECT_EQ(kindsThatHit.size(), 8u);
}

TEST(CombatFixtures, InTheCrowdedBattleAllUnitsFight) {
    const auto battle = TallowSim::CreateTallowContext();
    EventRecorder<UnitDamagedEventArgs> hits(battle->Output());
    battle->SendMessage(CombatFixtures::CreateCrowdedBattle());
    for (int i = 0; i < 300; ++i)
        battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan);

    std::set<int32_t> attackers;
    for (const auto& hit : hits.Events)
        attackers.insert(hit.SourceId);
    EXPECT_EQ(attackers.size(), 45u + 60u);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
