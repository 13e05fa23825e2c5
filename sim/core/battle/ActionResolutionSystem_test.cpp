#include "sim/core/battle/ActionResolutionSystem.h"

#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/payloads/Payload_testing.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/runtime/MtRandom.h"
#include "simcore/components/ConsumedProjectileComponent.proto.h"
#include "simcore/components/StoredComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {
namespace {

class ActionResolution : public PayloadTest, public Subscriber {
  protected:
    ActionResolution() { AddStat(plant, DAMAGE_STAT, 1); }

    GameEntity& Hit(const std::vector<GameEntity*>& targets) {
        GameEntity& payload = CreatePayload(plant, targets, {"Attack {}"});
        payload.Set<DoActionComponent>();
        return payload;
    }
    int32_t HealthOf(const GameEntity& unit) {
        return StatExtensions::GetCurrentStatValue(unit, HEALTH_STAT);
    }

    void CleanUp() {
        PayloadCleanupSystem cleanup(context);
        static_cast<SimSystem&>(cleanup).Update();
    }

    // From now on, every hit on a unit causes another hit, until `count` hits have been added.
    void AnswerHits(int count) {
        _answers = count;
        context.Output.Subscribe<&ActionResolution::OnUnitDamaged>(*this);
    }

    GameInitMessage _init;
    ActionResolutionSystem _resolution{context, _init};

  private:
    void OnUnitDamaged(const UnitDamagedEventArgs&) {
        if (--_answers >= 0) Hit({&zombie});
    }

    int _answers = 0;
};

TEST_F(ActionResolution, GoesOnUntilNoPayloadIsLeft) {
    GameEntity& first = Hit({&zombie});
    CreatePayload(plant, {&zombie}, {"Attack {}"});  // has no DoActionComponent yet, so it must not hit
    AnswerHits(3);
    _resolution.Update();
    EXPECT_EQ(HealthOf(zombie), 96);
    EXPECT_FALSE(first.Has<DoActionComponent>());
    _resolution.Update();
    EXPECT_EQ(HealthOf(zombie), 96);

    CleanUp();
    EXPECT_TRUE(context.GetGroup(AllOf<PayloadComponent>()).IsEmpty());
}

TEST_F(ActionResolution, StopsPayloadsThatCreateOthersWithoutEnd) {
    StatExtensions::SetCurrentStatValue(zombie, HEALTH_STAT, 1'000'000);
    AnswerHits(1'000'000);
    Hit({&zombie});
    _resolution.Update();
    EXPECT_TRUE(context.GetGroup(AllOf<PayloadComponent, DoActionComponent>()).IsEmpty());
    EXPECT_GT(HealthOf(zombie), 900'000);
}

TEST_F(ActionResolution, RollsTheChanceAgainForEachTargetAndResolver) {
    GameEntity& immune = AddUnit(ZOMBIES, 100);
    AddStat(immune, ENEMY_IMMUNITY_STAT, 1);
    GameEntity& gone = AddUnit(ZOMBIES, 100);
    GameEntity& payload = Hit({&zombie, &immune, &gone});
    context.SimObjects.DestroySimObject(gone);
    PayloadAction& action = (*payload.Get<PayloadComponent>().MutableActions())[0];
    action.SetHasProcChancePerTarget(true);

    action.SetProcChance(100);
    const uint64_t draws = context.Rng.CallCount();
    _resolution.Update();
    EXPECT_EQ(context.Rng.CallCount() - draws, 4u) << "two targets, each for its health and for its armor";
    EXPECT_EQ(HealthOf(zombie), 99);
    EXPECT_EQ(HealthOf(immune), 100);

    action.SetProcChance(0);
    payload.Set<DoActionComponent>();
    _resolution.Update();
    EXPECT_EQ(HealthOf(zombie), 99);
}

TEST_F(ActionResolution, SkipsStoredUnitsAndUnitsThatAreImmuneToEnemies) {
    GameEntity& stored = AddUnit(ZOMBIES, 100);
    stored.Add<StoredComponent>();
    AddStat(zombie, ENEMY_IMMUNITY_STAT, 1);
    Hit({&zombie, &stored});
    _resolution.Update();
    EXPECT_EQ(HealthOf(stored), 100);
    EXPECT_EQ(HealthOf(zombie), 100);

    Hit({&zombie}).Set<IgnoreEnemyImmunity>();
    _resolution.Update();
    EXPECT_EQ(HealthOf(zombie), 99);
}

TEST_F(ActionResolution, DestroysAConsumedProjectileWithItsLastConsumer) {
    EventRecorder<SimObjectDiedEventArgs> died(context.Output);
    GameEntity& projectile = CreatePayload(plant, {}, {});
    projectile.Set<ProjectileComponent>();
    projectile.Add<ConsumedProjectileComponent>().SetRemainingConsumers(2);
    const InstanceId id = IdOf(projectile);
    for (bool isLast : {false, true}) {
        CreatePayload(plant, {}, {}).Add<ProjectileConsumerComponent>().SetProjectileId(id);
        CleanUp();
        EXPECT_EQ(context.SimObjects.FindSimObject(id) == nullptr, isLast);
    }
    EXPECT_EQ(died.Events.size(), 1u);
}

}  // namespace
}  // namespace TallowSimCoreLib::Systems
