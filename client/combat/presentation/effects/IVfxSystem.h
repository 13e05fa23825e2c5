#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/combat/presentation/config/PuppetEvent.h"
#include "client/combat/presentation/Names.h"

namespace Tallow {

class ICombatObjectLifeCycleManager;
class VFXController;

// Repeats an effect in rows that start at its spawn position, and end at MaxTileDistance or at the edge of
// the board.
struct VfxTilingParameters {
    bool TileLeft = false, TileRight = false, TileUp = false, TileDown = false;
    float TileStep = 0, MaxTileDistance = 0;
    float SpawnDelayIncrement = 0;  // seconds by which each copy starts later than the one before

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("TileLeft", &T::TileLeft)("TileRight", &T::TileRight)("TileUp", &T::TileUp)("TileDown",
                                                                                      &T::TileDown);
        f("TileStep", &T::TileStep)("MaxTileDistance", &T::MaxTileDistance);
        f("SpawnDelayIncrement", &T::SpawnDelayIncrement);
    }

    bool IsTiled() const { return (TileLeft || TileRight || TileUp || TileDown) && TileStep > 0; }
};

// Most callers set only the first two members: SpawnVfx({id, position}).
struct VFXSpawnParameters {
    std::string VFXId;
    Vector3 SpawnRoot;
    float Speed = 1;
    bool HideSpawnParts = false;
    Ref<SceneObject> ParentTarget = {};  // if set, the effect is attached here, and SpawnRoot is ignored
    Engine::Color EmissionColor = {};
    Vector3 SourceSceneObjectWorldPosition = {};
    float Scale = 1;
    VfxTilingParameters Tiling = {};
    // The event that spawned the effect, or ResetVisuals if there is none.
    PuppetEvent VisualEventId = PuppetEvent::ResetVisuals;
};

// One spawned effect: a pooled object, or all copies of a tiled effect. After Destroy, this controller no
// longer affects these objects, which may belong to another effect by then.
class CompositeVfxController {
  public:
    explicit CompositeVfxController(PuppetEvent visualEventId = PuppetEvent::ResetVisuals)
        : VisualEventId(visualEventId) {}

    const PuppetEvent VisualEventId;

    void AddVfx(VFXController& vfx);
    SceneObject* GetSceneNode() const;  // null unless the effect is a single object
    bool IsComplete() const;

    void UpdateFromGameTimer(float deltaTime);
    void Pause();
    void Resume();
    void SetGlobalSpeed(float speed);
    void MoveTo(Vector3 position);
    void AddToVisualOffset(Vector3 offset);
    void Destroy(ICombatObjectLifeCycleManager& lifeCycleManager);

  private:
    template <class... Arguments>
    void ForEach(void (VFXController::*operation)(Arguments...), Arguments... arguments);

    std::vector<Ref<VFXController>> _vfxInstances;
};

using VfxHandle = std::shared_ptr<CompositeVfxController>;  // an IVfxSystem never returns a null handle

// Spawns effects. This base class spawns nothing.
class IVfxSystem {
  public:
    static IVfxSystem& Null();  // shows no effects; for avatars outside of a battle

    virtual ~IVfxSystem() = default;

    // Spawns an effect that ends by itself.
    virtual VfxHandle SpawnVfx(const VFXSpawnParameters&) {
        return std::make_shared<CompositeVfxController>();
    }
    // Spawns an effect that stays until DestroyPermanentVfx is called.
    virtual VfxHandle SpawnPermanentVfx(const VFXSpawnParameters&) {
        return std::make_shared<CompositeVfxController>();
    }
    virtual void DestroyPermanentVfx(VfxHandle) {}
    virtual void DestroyPermanentVfx(PuppetEvent) {}  // destroys this event's permanent effects
};

}  // namespace Tallow
