#pragma once

// Processors that handle the simulation's events about health and armor, and play the sounds of hits.

#include "client/combat/session/CombatAudio.h"
#include "client/combat/simbridge/processors/CoreSimMessageProcessor.h"

namespace Tallow::Processors {

struct UnitDamagedProcessor : CoreSimMessageProcessor {
    void On(const UnitDamagedEventArgs& e) {
        Unit(e.TargetId).TakeHealthDamage(e.AbsoluteHealth, e.SourceId == e.TargetId, e.DamageTypeMatchup);
    }
};

struct UnitHealedProcessor : CoreSimMessageProcessor {
    void On(const UnitHealedEventArgs& e) {
        Unit(e.TargetId).HealHealthDamage(e.AbsoluteHealth, e.HasSourceAbilityId(), e.SourceAbilityId);
    }
};

struct UnitArmorAddedProcessor : CoreSimMessageProcessor {
    void On(const ArmorAddedEventArgs& e) { Unit(e.UnitInstanceId).AddArmor(e.CombinedArmor); }
};

struct UnitArmorDamagedProcessor : CoreSimMessageProcessor {
    void On(const ArmorDamagedEventArgs& e) {
        Unit(e.TargetId)
            .TakeArmorDamage(e.CombinedArmor.Current, e.SourceId == e.TargetId, e.DamageTypeMatchup);
    }
};

struct UnitArmorHealedProcessor : CoreSimMessageProcessor {
    void On(const UnitArmorHealedEventArgs& e) {
        Unit(e.TargetId).HealArmorDamage(e.CombinedArmor.Current, e.HasSourceAbilityId(), e.SourceAbilityId);
    }
};

struct ArmorStackRemovedProcessor : CoreSimMessageProcessor {
    void On(const ArmorStackRemovedEventArgs& e) {
        Unit(e.TargetId).RemoveArmorStack(e.CombinedArmor.Current);
    }
};

struct UnitLevelChangedProcessor : CoreSimMessageProcessor {
    void On(const UnitLevelChangedEventArgs& e) { Unit(e.InstanceId).UpdateUnitLevel(e.Level, e.Health); }
};

struct ImmuneAttackMessageProcessor : CoreSimMessageProcessor {
    void On(const DamageTypeAttackNegatedEventArgs& e) {
        Unit(e.TargetId).ShowDamageTypeAttack(DamageTypeMatchup::Immune);
    }
};

struct UnitImpactedProcessor : CoreSimMessageProcessor {
    void On(const UnitImpactedEventArgs& e) {
        CombatImpactSoundManager& sounds = *Context().ImpactSoundManager;
        if (e.TargetId == UnitImpactedEventArgs::BoardEdgeId)
            sounds.PlayBoardEdgeImpactEvent(e.ImpactType, SimToWorldPosition(e.ImpactPosition));
        else if (Puppets().HasPuppet(e.TargetId))
            sounds.PlayImpactEvent(e.ImpactType, Puppets().GetPuppet(e.TargetId).Avatar());
    }
};

struct MaterialChangedProcessor : CoreSimMessageProcessor {
    void On(const MaterialChangedEventArgs& e) {
        if (Puppets().HasPuppet(e.InstanceId))
            Context().ImpactSoundManager->SetMaterialSwitch(
                Puppets().GetPuppet(e.InstanceId).Avatar().GetSceneNode(), e.Material);
    }
};

}  // namespace Tallow::Processors
