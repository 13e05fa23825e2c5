#pragma once

#include <string>
#include <vector>

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/Names.h"
#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/injection/GameComponent.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// The body of a unit, a projectile, a sun or a boost, on the root of its template. This base class shows
// nothing; each view overrides what it can show.
class IPuppetAvatarView : public Larkhill::GameComponent,
                          public ICombatManagedObject,
                          public IPuppetResourceSource {
  public:
    Larkhill::Event<IPuppetAvatarView&> OnDied;  // raised when the avatar's death has been shown

    SceneObject& GetSceneNode() const { return Object(); }
    virtual void MoveTo(Vector3 position) { Object().SetPosition(position); }
    virtual Vector3 GetPosition() const { return Object().Position(); }  // usually the last target of MoveTo
    Vector3 GetPositionWithoutOffset() const { return Object().Position(); }  // where the avatar is drawn

    // Returns the offset from the avatar to the start of its projectiles.
    virtual Vector3 GetAttackVisualOffset() const { return {}; }
    virtual std::string GetProjectilePrefab([[maybe_unused]] const std::vector<std::string>& tags) const {
        return {};
    }
    virtual std::string GetExplosionPrefab([[maybe_unused]] std::string_view visualTag) const { return {}; }

    virtual void Die() { OnDied(*this); }
    virtual void Pause() {}
    virtual void Resume() {}
    virtual void SetGlobalAnimationSpeed(float) {}
    virtual void UpdateFromGameTimer([[maybe_unused]] float deltaTime) {}

    virtual void StartAudio() {}
    virtual void UpdateAudio() {}
    virtual void StopAudio() {}

    void OnReturnToPool() override {}
    void AddResourceIds(std::set<std::string>&) const override {}
};

}  // namespace Tallow
