#pragma once

// Processors that handle the simulation's events about projectiles, explosions and lightning.

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/effects/LightningVfxView.h"
#include "client/combat/presentation/puppets/PuppetAvatarFactory.h"
#include "client/combat/presentation/puppets/VisualOnlyPuppets.h"
#include "client/combat/simbridge/processors/CoreSimMessageProcessor.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow::Processors {

struct ProjectileSpawnedProcessor : CoreSimMessageProcessor {
    void On(const ProjectileSpawnedEventArgs& e) {
        if (Puppets().HasPuppet(e.SourceId)) {
            const IPuppetAvatarView& source = Puppets().GetPuppet(e.SourceId).Avatar();
            if (HasPicture(e, source)) return Show(e, source);
        }
        // Usually only the unit that fired knows the prefab of a projectile's parts and how high they start,
        // and that unit may have been removed. So borrow a unit of the same kind from the pool.
        const IPuppetAvatarView& unit = PuppetAvatarFactory::CreateUnitAvatarObject(
            Context().DefinitionData.UnitDatabase.GetUnitDefinition(e.SourceUnitId), Context().ObjectManager);
        Show(e, unit);
        Context().ObjectManager.Destroy(unit.GetSceneNode());
    }

    static bool IsConsumed(const ProjectileSpawnedEventArgs& e) {
        return e.ConsumedProjectileId != InstanceId::InvalidId;
    }
    static bool HasPicture(const ProjectileSpawnedEventArgs& e, const IPuppetAvatarView& source) {
        return IsConsumed(e) || !source.GetProjectilePrefab(e.Tags).empty();
    }

    void Show(const ProjectileSpawnedEventArgs& e, const IPuppetAvatarView& source) {
        const Vector3 start = SimToWorldPosition(e.Position);
        const float depth = BoardPositionUtils::SimToWorldUnitsZ * static_cast<float>(e.VerticalOffset);
        Lifecycle().CreateProjectilePuppet({
            .InstanceId = e.InstanceId,
            .PrefabId = IsConsumed(e) ? Puppets().GetPuppet(e.ConsumedProjectileId).GetPrefabId()
                                      : source.GetProjectilePrefab(e.Tags),
            .IsConsumedProjectile = IsConsumed(e),
            .FlightTime = e.FlightTime,
            .VisualOffset = source.GetAttackVisualOffset() + Vector3(0, 0, depth),
            .Velocity = (SimToWorldPosition(e.Position + e.Velocity) - start).Normalized(),
            .InitialPosition = start,
        });
    }
};

struct ProjectileCollidedProcessor : CoreSimMessageProcessor {
    void On(const ProjectileCollidedEventArgs& e) {
        if (Puppets().IsUnit(e.TargetId))
            Puppet<ProjectilePuppet>(e.InstanceId).ProjectileAvatar().SetTarget(&Avatar(e.TargetId));
    }
};

struct ProjectileConsumedProcessor : CoreSimMessageProcessor {
    void On(const ProjectileConsumedEventArgs& e) {
        Puppets().Moves.Remove(e.InstanceId);
        IPuppet& projectile = Puppets().GetPuppet(e.InstanceId);
        projectile.MoveTo(kOffBoardPosition);
        projectile.Avatar().StopAudio();
    }
};

struct DeflectConsumedProjectileProcessor : CoreSimMessageProcessor {
    void On(const DeflectConsumedProjectileEventArgs& e) {
        const IPuppet& projectile = Puppets().GetPuppet(e.ProjectileId);
        Context().VisualOnlyPuppets->CreateDeflectedProjectile({
            .PrefabId = projectile.GetPrefabId(),
            .IsConsumedProjectile = true,
            .VisualOffset = projectile.Avatar().GetAttackVisualOffset(),
            .InitialPosition = SimToWorldPosition(e.ProjectilePosition),
        });
    }
};

struct ExplosionProcessor : CoreSimMessageProcessor {
    void On(const ExplosionCreatedEventArgs& e) {
        for (InstanceId id : {e.PayloadId, e.SourceId}) {
            if (!Puppets().HasPuppet(id)) continue;
            const std::string explosion = Puppets().GetPuppet(id).Avatar().GetExplosionPrefab(e.VisualTag);
            if (Context().ObjectManager.CanCreateAsset(explosion))
                return SpawnVfx(explosion, SimToWorldPosition(e.Position));
        }
    }
};

struct ChainAttackProcessor : CoreSimMessageProcessor {
    void On(const ChainActionGeneratedEventArgs& e) {
        if (!Puppets().IsUnit(e.ToInstanceId)) return;  // the action is aimed at a cell, not at a unit
        const IUnitPuppetAvatarView& source = Avatar(e.SourceInstanceId);
        Vector3 from = SimToWorldPosition(e.FromPosition);
        if (e.SourceInstanceId == e.FromInstanceId) from += source.GetAttackVisualOffset();
        const Vector3 to = Avatar(e.ToInstanceId).GetPosition();
        ShowLightning(source.GetChainAttackVfxId(), from, to);
        SpawnVfx(source.GetChainAttackImpactVfxId(), to);
    }

    void ShowLightning(const std::string& id, Vector3 from, Vector3 to) {
        SceneObject* effect =
            id.empty() ? nullptr : Context().VFXSystem->SpawnVfx({id, from})->GetSceneNode();
        if (!effect) return;
        if (auto* lightning = effect->Get<LightningVfxView>())
            lightning->Show(from, to);
        else
            TallowLog::Error(LogCategory::Gameplay, "No LightingVfxView found in chain attack vfx " + id);
    }
};

}  // namespace Tallow::Processors
