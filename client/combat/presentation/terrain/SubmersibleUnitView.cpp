#include "client/combat/presentation/terrain/SubmersibleUnitView.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(SubmersibleUnitView);

void SubmersibleUnitView::ApplySubmersion(Vector3 unitOffset) {
    if (!_unit || !_shadow) return;
    ClearSubmersion();
    const Vector3 shadowInWorld = _shadow->Position();
    const Vector3 shadowInParent = _shadow->LocalPosition();
    _appliedUnitOffset = _unit->LocalRotation() * unitOffset;
    _unit->SetLocalPosition(_unit->LocalPosition() + _appliedUnitOffset);
    _shadow->SetPosition(shadowInWorld);
    _appliedShadowOffset = _shadow->LocalPosition() - shadowInParent;
}

void SubmersibleUnitView::ClearSubmersion() {
    if (!_unit || !_shadow) return;
    _unit->SetLocalPosition(_unit->LocalPosition() - std::exchange(_appliedUnitOffset, {}));
    _shadow->SetLocalPosition(_shadow->LocalPosition() - std::exchange(_appliedShadowOffset, {}));
}

}  // namespace Tallow
