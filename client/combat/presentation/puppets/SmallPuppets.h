#pragma once

#include "client/combat/presentation/avatars/PickupAvatarViews.h"
#include "client/combat/presentation/avatars/ProjectilePuppetAvatarView.h"
#include "client/combat/presentation/puppets/IPuppet.h"

namespace Tallow {

struct ProjectilePuppetCreationArgs {
    Tallow::InstanceId InstanceId = InstanceId::InvalidId;
    std::string PrefabId;
    bool IsConsumedProjectile = false;  // true if a unit caught the projectile and fires it again
    AttackCycleDuration FlightTime = {};
    Vector3 VisualOffset = {}, Velocity = {}, InitialPosition = {};
};

class ProjectilePuppet final : public IPuppet {
  public:
    void Initialize(ProjectilePuppetAvatarView& avatar, std::string prefabId) {
        Attach(avatar, std::move(prefabId));
    }
    ProjectilePuppetAvatarView& ProjectileAvatar() const {
        return static_cast<ProjectilePuppetAvatarView&>(Avatar());
    }
};

class SunPuppet final : public IPuppet {
  public:
    void Initialize(SunPuppetAvatarView& avatar) { Attach(avatar); }
    SunPuppetAvatarView& SunAvatar() const { return static_cast<SunPuppetAvatarView&>(Avatar()); }
};

class OnBoardBoostPuppet final : public IPuppet {
  public:
    Tallow::InstanceId InstanceId;
    Tallow::UnitId UnitId;  // invalid for plant food

    void Initialize(Tallow::InstanceId instanceId, Tallow::UnitId unitId,
                    OnBoardBoostPuppetAvatarView& avatar) {
        InstanceId = instanceId;
        UnitId = unitId;
        Attach(avatar);
    }
    OnBoardBoostPuppetAvatarView& BoostAvatar() const {
        return static_cast<OnBoardBoostPuppetAvatarView&>(Avatar());
    }
};

}  // namespace Tallow
