#pragma once

// Processors that handle the simulation's events about sun, plant food, packets, boosts and the HUD's meters.

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/combat/simbridge/processors/CoreSimMessageProcessor.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/Range.proto.h"
#include "engine/math/Random.h"
#include "simcore/messages/CollectSunMessage.proto.h"
#include "simcore/messages/SpendPlantFoodOnSunMeterMessage.proto.h"
#include "simcore/messages/SpendPromotionUseOnSunMeterMessage.proto.h"

namespace Tallow::Processors {

struct SunDataChangedProcessor : CoreSimMessageProcessor {
    void On(const SunValueChangedEventArgs& e) { Model().SetSunCount(e.Value); }
    void On(const SunSpentEventArgs& e) { Model().AddSunSpent(e.Amount); }
    void On(const SunGeneratorUpdatedEventArgs& e) {
        Model().SetSunGeneratorTicks(e.LastTick, e.NextTick);
        // Until the first sun has fallen, LastTick is 0, or negative if that sun comes early.
        if (e.LastTick > 0) Play(&CombatSoundIds::SunGenerated);
    }
    void On(const SpendPlantFoodOnSunMeterMessage&) {
        Model().SetSpentPlantFoodOnSunMeter();
        Play(&CombatSoundIds::PlantFoodUsedOnSun);
    }
    void On(const SpendPromotionUseOnSunMeterMessage&) {
        Model().SetSpentPromotionUseOnSunMeter();
        Play(&CombatSoundIds::PromotionUsedOnSun);
    }
};

struct SunValueModifiedProcessor : CoreSimMessageProcessor {
    void On(const SunValueModifiedEventArgs& e) {
        if (e.Delta >= 0) return;
        Model().SetSunRemovedTargetLocation(
            Puppets().IsUnit(e.SourceUnitId) ? Avatar(e.SourceUnitId).GetPosition() : Vector3());
        Play(&CombatSoundIds::SunRemoved);
    }
};

struct SunGenerationEventsProcessor : CoreSimMessageProcessor {
    bool IsFirstFromSky = true;

    // A sun lands in the front part of its cell. There it hides no plant, and leaves the middle of the cell
    // free for taps.
    static Vector3 LandingSpot(Vector3 place, float spread) {
        return place + Vector3(Engine::Random::Range(-spread, spread), 0, -0.5f);
    }

    void On(const SunGenerationStoppedEventArgs&) { Model().SetSunGenerationIsStopped(); }
    void On(const SunGenerationEndingEventArgs&) { Model().SetSunGenerationIsEnding(); }
    void On(const SunSpawnedEventArgs& e) {
        SunPuppetAvatarView& sun = Lifecycle().CreateSunPuppet(e.InstanceId).SunAvatar();
        // The source unit may be removed already, because its projectile can outlive it.
        if (!e.FromSky && Puppets().HasPuppet(e.SourceId))
            return sun.SpawnFromUnit(
                LandingSpot(Puppets().GetPuppet(e.SourceId).Avatar().GetPosition(), 0.3f),
                Context().CameraUtils);
        // The tutorial explains the first sun to a new player. Its speaker covers the lower lanes, so the sun
        // lands in a higher lane.
        const int32_t lowest = std::exchange(IsFirstFromSky, false) ? 2 : 0;
        const GridCell cell{Engine::Random::Range(lowest, BoardUtil::NumRows),
                            Engine::Random::Range(1, BoardUtil::NumCols - 1)};
        const auto ground =
            BoardPositionUtils::SimToWorldPosition(Context().InclineMap.GetFloorPosition(cell));
        sun.FallFromSky(LandingSpot(ground, 0.5f));
    }
    void On(const CollectSunMessage& input) {
        Model().SetSunCollectedSourceLocation(
            Puppets().GetPuppet(input.SunInstanceId()).Avatar().GetPosition());
    }
    void On(const SunExpiryWarnedEventArgs& e) {
        Puppet<SunPuppet>(e.InstanceId).SunAvatar().StartExpiryWarning();
    }
};

struct PlantFoodMeterProcessor : CoreSimMessageProcessor {
    void On(const PlantFoodValueChangedEventArgs& e) {
        const int32_t usesBefore = GuiData().PlantFoodGuiData.CalculatePlantFoodUsesAvailable();
        Model().SetPlantFoodMeterValue(e.Value);
        if (GuiData().PlantFoodGuiData.CalculatePlantFoodUsesAvailable() > usesBefore)
            Play(&CombatSoundIds::PlantFoodUsesIncreased);
    }
};

struct UnitCooldownProcessor : CoreSimMessageProcessor {
    void On(const LoadoutCooldownUpdatedEventArgs& e) {
        Model().SetLoadoutCooldownPercent(e.LoadoutIndex, e.GetCooldownPercent());
    }
};

struct LoadoutItemInitializedProcessor : CoreSimMessageProcessor {
    void On(const LoadoutItemInitializedEventArgs& e) {
        LoadoutGuiData& packets = GuiData().LoadoutGuiData;
        for (int32_t index = 0; packets.GetUnitId(index) != UnitId::Invalid; ++index)
            if (packets.GetUnitId(index) == e.UnitId)
                packets.SetCooldownPercent(index, e.CooldownAsPercent());
    }
};

struct UnitSuperchargeProcessor : CoreSimMessageProcessor {
    void On(const UnitSuperchargeUpdatedEventArgs& e) {
        Model().SetSupercharge(e.UnitId, e.IsSuperchargeActive);
        if (e.IsSuperchargeActive) Play(&CombatSoundIds::SeedPacketSupercharged);
    }
};

struct UnitTacoChargeProcessor : CoreSimMessageProcessor {
    void On(const UnitTacoChargeUpdatedEventArgs& e) {
        Model().SetTacoCharge(e.UnitId, e.IsActive);
        if (e.IsActive) Play(&CombatSoundIds::SeedPacketTacoCharged);
    }
};

struct KillStreakProcessor : CoreSimMessageProcessor {
    void On(const KillStreakValueChangedEventArgs& e) {
        Model().SetKillstreak(e.KillStreakValue, e.BonusMultiplierPercent);
    }
    void On(const KillStreakCooldownUpdatedEventArgs& e) {
        Model().SetKillstreakCooldownPercent(e.GetCooldownPercent());
    }
};

struct ShovelCooldownUpdatedProcessor : CoreSimMessageProcessor {
    void On(const ShovelCooldownUpdatedEventArgs& e) {
        Model().SetShovelCooldownData(Fraction(e.TicksRemaining, e.TicksTotal), e.CooldownDisabled);
    }
};

struct CascadeMeterProcessor : CoreSimMessageProcessor {
    void On(const CascadeMeterUpdatedEventArgs& e) { Model().SetCascadeMeterPercent(e.GetFillPercent()); }
};

struct OnBoardBoostSpawnedProcessor : CoreSimMessageProcessor {
    void On(const OnBoardInstantUsePlantBoostSpawnedEventArgs& e) {
        Lifecycle()
            .CreateOnBoardInstantUsePlantBoost(e.InstanceId, Context().DefinitionData.GetUnit(e.UnitId))
            .MoveTo(SimToWorldPosition(e.Position));
    }
    void On(const OnBoardPlantFoodBoostSpawnedEventArgs& e) {
        Lifecycle().CreateOnBoardPlantFoodBoost(e.InstanceId).MoveTo(SimToWorldPosition(e.Position));
    }
    void On(const OnBoardBoostExpiryWarnedEventArgs& e) {
        Puppet<OnBoardBoostPuppet>(e.InstanceId).BoostAvatar().StartExpiryWarning();
    }
};

// Updates the charges and the cooldown of a boost. The battle's free charges are used first; each use after
// them costs one of the player's own boosts.
struct InstantUsePlantStateChangedProcessor : CoreSimMessageProcessor {
    IPlayerInventoryDataManager& Inventory = Larkhill::Service<IPlayerInventoryDataManager>();

    void On(const InstantUsePlantChargesChangedEventArgs& e) {
        // Remove only the boosts that were used. Don't set the player's boosts to the battle's count, because
        // that count lacks the boosts that the player got while the battle was loading.
        const int64_t owned = Inventory.BoostsOnHand(e.UnitId);
        const auto used =
            static_cast<int32_t>(std::clamp<int64_t>(owned - e.Value, 0, std::max(0, -e.Delta)));
        const auto premium = static_cast<int32_t>(std::min<int64_t>(owned - used, e.Value));
        Model().SetPremiumInstantUseCharges(e.UnitId, premium);
        Model().SetFreeInstantUseCharges(e.UnitId, e.Value - premium);
        // Call TryConsumeBoost last: it makes CombatInputRootState read the charges that were just set.
        if (used > 0) Inventory.TryConsumeBoost(e.UnitId, used);
    }
    void On(const InstantUsePlantCooldownUpdatedEventArgs& e) {
        Model().SetInstantUseCooldownPercent(e.UnitId, e.GetCooldownPercent());
    }
};

// Shows a trip wire in front of the house as long as the mowers, which defend the house, have charges.
struct InstantDefensePlantStateChangedProcessor : CoreSimMessageProcessor, Larkhill::Object {
    static constexpr int32_t TripWireSpawnZOffset = -2000;

    void On(const InstantDefensePlantChargesChangedEventArgs& e) {
        if (e.Value > 0 && !TripWire) SpawnTripWire();
        if (e.Value == 0 && TripWire) DestroyTripWire();
        Model().SetInstantDefenseCharges(e.Value);
    }

    void SpawnTripWire() {
        const int32_t line =
            Context().DefinitionData.GameDefinition->GlobalParameters().InstantDefenseLineInCentigrids();
        TripWire =
            Context().ObjectManager.Create("unit.Plant_SmartMowerTripwire").Get<IUnitPuppetAvatarView>();
        TripWire->Initialize(Context().AvatarContext(), false);
        TripWire->MoveTo(SimToWorldPosition(
            {line * BoardUtil::WorldUnitsPerCentiTile, 0, BoardUtil::Depth + TripWireSpawnZOffset}));
        Puppets().SmartMowerTripWire = TripWire->GetSceneNode();
    }

    void DestroyTripWire() {
        IUnitPuppetAvatarView& wire = *std::exchange(TripWire, nullptr);
        Larkhill::Subscribe<&InstantDefensePlantStateChangedProcessor::OnTripWireDied>(wire.OnDied, this);
        wire.Die();
    }

    void OnTripWireDied(IPuppetAvatarView& wire) {
        Larkhill::Unsubscribe<&InstantDefensePlantStateChangedProcessor::OnTripWireDied>(wire.OnDied, this);
        if (!TripWire) Puppets().SmartMowerTripWire = nullptr;
        Context().ObjectManager.Destroy(wire.GetSceneNode());
    }

    Ref<IUnitPuppetAvatarView> TripWire;
};

}  // namespace Tallow::Processors
