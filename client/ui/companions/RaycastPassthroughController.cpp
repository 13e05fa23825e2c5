#include "client/ui/companions/RaycastPassthroughController.h"

#include "client/ui/interaction/InputGate.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/TouchBox.h"
#include "engine/render/Camera.h"

namespace Tallow {

AUTHORED(RaycastPassthroughController);
INJECT_FIELDS(RaycastPassthroughController, GameComponent, _gate)

void RaycastPassthroughController::OnCreated() {
    if (auto* selectable = Object().Get<ITallowSelectable>())
        Subscribe<&RaycastPassthroughController::OnPressed>(selectable->OnInteractSucceeded, this);
}

template <class Source>
bool RaycastPassthroughController::TryFire(Engine::SceneObject& hit) {
    Source* source = hit.GetAbove<Source>();
    if (!source) return false;
    _gate->CheckIsOnDenyList(source->Object());
    _gate->ReportTargetInteract(source->Object());
    if (!_gate->CanInteract(source->Object())) return false;
    _lastTarget = hit;
    source->FireAction();
    return true;
}

void RaycastPassthroughController::OnPressed(const Engine::PointerEvent* event) {
    const Engine::Camera* camera = Engine::Camera::Main();
    if (!event || !camera) return;
    _lastTarget = nullptr;
    const Engine::TouchBox* box = Engine::TouchBox::Cast(camera->ScreenToRay(event->position));
    if (box && !TryFire<DataActionSource>(box->Object())) TryFire<ActionSource>(box->Object());
}

}  // namespace Tallow
