/*
 * Runs when the factory starts: it either destroys the whole object, or equips it, passes it to
 * Scenes::Keep and removes only itself.
 */
#include "client/debug/game/liveupdate/LiveUpdateComponents.h"

#include "client/foundation/lifecycle/Scenes.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Camera.h"

namespace VantorLiveUpdate {

AUTHORED(VantorLiveUpdateServerFactory);
AUTHORED(MemorySpyInstanciator);

void VantorLiveUpdateServerFactory::OnStart() {
    if (!MergeSameNameTextures) return Engine::Destroy(Object());
    Engine::Camera& camera = Object().Add<Engine::Camera>();
    camera.IsClearing = false;
    camera.Depth = -1;
    camera.Layers = 0;
    Object().Add<AutomaticMergeTexture>();
    Tallow::Scenes::Keep(Object());
    // Removes just this component, so the object and its camera stay.
    Engine::Destroy(*this);
}

}  // namespace VantorLiveUpdate
