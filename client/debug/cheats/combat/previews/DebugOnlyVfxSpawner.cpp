#include "client/combat/presentation/effects/IVfxSystem.h"
#include "client/combat/presentation/handlers/PuppetStateChangeController.h"
#include "client/content/gameassets/AssetLoaders.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Spawns a lasting effect at its unit's position each time the unit raises the chosen event, except when the
// unit has damaged itself. Only the development program has this class.
class DebugOnlyVfxSpawner final : public Engine::Component,
                                  public IPuppetVisualEventHandler,
                                  public IPuppetResourceSource,
                                  public IPuppetVisualModifier {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_vfxAssetId", &T::_vfxAssetId)("_visualEvent", &T::_visualEvent);
    }

    void SetVfxSystem(IVfxSystem& vfxSystem) override { _vfxSystem = &vfxSystem; }
    void AddResourceIds(std::set<std::string>& resourceIds) const override {
        resourceIds.insert(_vfxAssetId.value);
    }

    void TriggerVisualEvent(PuppetEvent event, bool isSelfDamage) override {
        if (event == _visualEvent && !isSelfDamage)
            _vfxSystem->SpawnPermanentVfx({_vfxAssetId.value, Object().Position()});
    }

  private:
    Engine::AssetAddress _vfxAssetId;
    PuppetEvent _visualEvent = PuppetEvent::ResetVisuals;
    IVfxSystem* _vfxSystem = &IVfxSystem::Null();
};
AUTHORED(DebugOnlyVfxSpawner);

}  // namespace Tallow
