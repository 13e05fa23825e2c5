#pragma once

// Processors that handle the simulation's events about actions of units, and about what is done to units.

#include "client/combat/session/TargetPatternViewer.h"
#include "client/combat/simbridge/processors/CoreSimMessageProcessor.h"
#include "client/combat/simbridge/StatModifierVisualProcessor.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/database/BossUtils.h"
#include "simcore/messages/PromoteUnitMessage.proto.h"

namespace Tallow::Processors {

struct UnitAttackProcessor : CoreSimMessageProcessor {
    static constexpr VisualModifierType StunTypes[] = {VisualModifierType::Freeze, VisualModifierType::Stun,
                                                       VisualModifierType::Butter, VisualModifierType::Snot};

    void On(const AttackCycleStartedEventArgs& e) {
        IUnitPuppetAvatarView& avatar = Avatar(e.InstanceId);
        // An attacking unit is animated at its attack speed: a puddle slows its steps, but not its bites.
        if (e.IsPrimary) {
            avatar.DisableSpeedModifier(VisualModifierType::UnitSpeed);
            if (!e.IsUnaffectedByAttackSpeed) avatar.EnableSpeedModifier(VisualModifierType::AttackSpeed);
        }
        if (e.PlayAnimationWhileStunned)
            for (VisualModifierType type : StunTypes)
                avatar.DisableSpeedModifier(type);

        if (Puppets().IsUnit(e.TargetId))
            avatar.Attack(e.AnimLinkId, Avatar(e.TargetId).GetPositionWithoutOffset(), e.Duration);
        else
            avatar.Attack(e.AnimLinkId, e.Duration);
        Context().TargetPatternViewer->ShowTargetPattern(avatar, e.AbilityId, e.AnimLinkId);
    }
    void On(const AttackCycleStoppedEventArgs& e) {
        IUnitPuppetAvatarView& avatar = Avatar(e.InstanceId);
        if (e.IsPrimary) {
            avatar.EnableSpeedModifier(VisualModifierType::UnitSpeed);
            avatar.DisableSpeedModifier(VisualModifierType::AttackSpeed);
        }
        if (e.PlayAnimationWhileStunned)
            for (VisualModifierType type : StunTypes)
                avatar.EnableSpeedModifier(type);
    }
    void On(const UnitArmedEventArgs& e) { Avatar(e.InstanceId).Arm(); }
};

struct UnitUnarmedProcessor : CoreSimMessageProcessor {
    void On(const UnitUnarmedEventArgs& e) { Avatar(e.InstanceId).StartArming(); }
};

struct UnitBehaviorProcessor : CoreSimMessageProcessor {
    void On(const IdleBehaviorStartedEventArgs& e) {
        UnitPuppet& unit = Unit(e.InstanceId);
        if (BossUtils::IsBoss(Context().DefinitionData.GetUnit(unit.UnitId)))
            unit.UnitAvatar().TriggerBossIntro(
                {&Scene(), [&model = Model()] { model.SetBossIntroComplete(); }});
        else
            unit.UnitAvatar().Idle();
    }
    void On(const MoveBehaviorStartedEventArgs& e) { Avatar(e.InstanceId).Walk(); }
};

struct ChangeStateProcessor : CoreSimMessageProcessor {
    void On(const ChangedStateEventArgs& e) {
        Avatar(e.UnitInstanceId).TriggerVisualEvent(EventIdOfState(e.StateId));
    }
};

struct TransformProcessor : CoreSimMessageProcessor {
    void On(const UnitTransformedEventArgs& e) {
        if (e.OnlyChangeAnimationState)
            Avatar(e.InstanceId).SetAnimationState(e.TransformationId);
        else
            Avatar(e.InstanceId).Transform(e.TransformationId);
        Unit(e.InstanceId).SetGrowthTimerPercent(1);  // the unit's growth has ended, or was cut short
    }
};

struct StatModifierProcessor : CoreSimMessageProcessor {
    using Change = StatModifierVisualProcessor::Change;

    void On(const AddedModifierEventArgs& e) {
        Show(e.InstanceId, e.Stat, Change::Added, e.BaseStatValue, e.NewStatValue);
    }
    void On(const RemovedModifierEventArgs& e) {
        Show(e.InstanceId, e.Stat, Change::Removed, e.BaseStatValue, e.NewStatValue);
    }
    void On(const RemovedStatEventArgs& e) { Show(e.InstanceId, e.Stat, Change::Removed, 0, 0); }

    // Does nothing if the unit has no puppet yet, because its spawn event will show the modifiers.
    void Show(InstanceId id, StatType stat, Change change, int32_t baseValue, int32_t currentValue) {
        if (Puppets().IsUnit(id))
            StatModifierVisualProcessor::Show(Unit(id), stat, change, baseValue, currentValue);
    }
};

struct KnockbackProcessor : CoreSimMessageProcessor {
    void On(const KnockbackStartedEventArgs& e) {
        Avatar(e.TargetId).AddSpeedModifier(0, VisualModifierType::Knockedback);
    }
    void On(const KnockbackStoppedEventArgs& e) {
        Avatar(e.TargetId).RemoveSpeedModifier(VisualModifierType::Knockedback);
    }
};

struct UnitPulledProcessor : CoreSimMessageProcessor {
    void On(const PullStartedEventArgs& e) {
        Avatar(e.TargetId).AddSpeedModifier(0, VisualModifierType::Pulled);
    }
    void On(const PullStoppedEventArgs& e) {
        Avatar(e.TargetId).RemoveSpeedModifier(VisualModifierType::Pulled);
    }
};

struct BounceProcessor : CoreSimMessageProcessor {
    void On(const BounceStartedEventArgs& e) {
        if (!e.KeepPlayingUnitAnimation) Avatar(e.TargetId).AddSpeedModifier(0, VisualModifierType::Bounce);
    }
    void On(const BounceStoppedEventArgs& e) {
        Avatar(e.TargetId).RemoveSpeedModifier(VisualModifierType::Bounce);
        Unit(e.TargetId).MoveTo(SimToWorldPosition(e.Position));
        Avatar(e.TargetId).SetHeightAboveFloor(0);
    }
};

struct MoveToAdjacentLaneProcessor : CoreSimMessageProcessor {
    void On(const MoveToAdjacentLaneStartedEventArgs& e) {
        Avatar(e.InstanceId)
            .WalkInDirection({static_cast<float>(e.Velocity.X), static_cast<float>(e.Velocity.Y),
                              static_cast<float>(e.Velocity.Z)});
    }
    void On(const MoveToAdjacentLaneStoppedEventArgs& e) { Avatar(e.InstanceId).StopWalkingInDirection(); }
};

struct MovementDirectionChangedProcessor : CoreSimMessageProcessor {
    void On(const MovementDirectionChangedEventArgs& e) {
        Avatar(e.InstanceId).FlipMovementDirection(e.QueueFlipUntilNextAnimation);
        Avatar(e.InstanceId).SetOrientation(e.NewDirection);
    }
};

struct MovementSpeedChangedMessageProcessor : CoreSimMessageProcessor {
    void On(const MovementSpeedChangedEventArgs& e) {
        Avatar(e.InstanceId).SetMoveSpeed(e.SpeedXInCentigridsPerSecond);
    }
};

struct UnitsDetachedProcessor : CoreSimMessageProcessor {
    void On(const UnitsDetachedEventArgs& e) { Avatar(e.PusherId).StopPushing(); }
};

struct ActionlessAbilityProcessor : CoreSimMessageProcessor {
    void On(const ActionlessAbilityTriggeredEventArgs& e) {
        IUnitPuppetAvatarView& avatar = Avatar(e.SourceId);
        Context().TargetPatternViewer->ShowTargetPattern(avatar, e.AbilityId, e.AnimLinkId);
        // Only special abilities play a clip. The event has no attack times, so the clip plays at its own
        // speed.
        if (e.AnimLinkId >= SPECIAL_ABILITY) avatar.Attack(e.AnimLinkId, AttackCycleDuration{});
    }
};

struct AbilityChargeConsumedProcessor : CoreSimMessageProcessor {
    void On(const AbilityChargeConsumedEventArgs& e) {
        Avatar(e.InstanceId).HandleAbilityChargeConsumed(e.AbilityId, e.ChargesRemaining);
    }
};

struct AbilityChargesRestoredProcessor : CoreSimMessageProcessor {
    void On(const RestoredChargesEventArgs& e) {
        Avatar(e.UnitInstanceId).HandleAbilityChargesRestored(e.AbilityId, e.TotalCharges);
    }
};

struct ActionCooldownUpdatedProcessor : CoreSimMessageProcessor {
    void On(const ActionCooldownUpdatedEventArgs& e) {
        if (Puppets().IsUnit(e.InstanceId))
            Unit(e.InstanceId).SetGrowthTimerPercent(1 - e.GetCooldownPercent());
    }
};

struct PlantFoodActivatedProcessor : CoreSimMessageProcessor {
    void On(const PlantFoodActivatedEventArgs& e) {
        Avatar(e.InstanceId).ActivatePlantFood();
        Play(&CombatSoundIds::UsePlantFood);
        Model().SetPlantFoodUsedOn(Unit(e.InstanceId).UnitId, e.SuperCharged);
    }
};

struct UnitPromotedProcessor : CoreSimMessageProcessor {
    void On(const UnitsPromotedEventArgs& e) {
        for (InstanceId id : e.PromotedUnitInstanceIds) {
            UnitPuppet& unit = Unit(id);
            if (IPuppetUiView* bars = unit.UiView()) bars->ShowPromotion();
            unit.UnitAvatar().TriggerPromotionMoment();
            Play(&CombatSoundIds::PromoteUnit);
            Model().SetPlantIsPromoted(unit.UnitId);
        }
    }
    void On(const PromoteUnitMessage& input) {
        Model().SetPlantIsPromotedByPlayer(Unit(input.InstanceId()).UnitId);
    }
    void On(const UnitPromotedByAbilityEventArgs& e) {
        Model().SetPlantIsPromotedByAbility(Unit(e.InstanceId).UnitId);
    }
    void On(const UnitPromotedByTacoChargeEventArgs& e) {
        Model().SetPlantIsPromotedByTacoCharge(Unit(e.InstanceId).UnitId);
    }
};

}  // namespace Tallow::Processors
