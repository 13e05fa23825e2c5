/*
 * Decides when a row can be measured and placed, measures it through the engine's layout, and
 * creates a bound row's container on demand.
 */
#include "client/ui/lists/flexible/FlexibleScrollListItem.h"

#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/layout/Layout.h"

namespace Tallow {

AUTHORED(FlexibleScrollListItem);
AUTHORED(BoundFlexibleScrollListItem);

void FlexibleScrollListItem::Initialize() {
    // If this is frame 20, a row sized by its layout is ready in frame 21, and another row at
    // once.
    _initializationCompleteFrame = Engine::Time::Frame() + (IsSizeBasedOnLayout ? 1 : 0);
}

bool FlexibleScrollListItem::IsInitialized() const {
    // Cleanup() sets Index to -1, so a released row isn't ready.
    return Index >= 0 && Object().IsSwitchedOn() && Engine::Time::Frame() >= _initializationCompleteFrame;
}

float FlexibleScrollListItem::GetItemSize(Engine::Axis axis) const {
    return Engine::Layout::Measure(Object(), axis).preferred;
}

BindingContainerImpl& BoundFlexibleScrollListItem::GetBindingContainerImplementation() {
    if (!_bindingContainerImpl) _bindingContainerImpl.emplace(Object(), false, nullptr);
    return *_bindingContainerImpl;
}

void BoundFlexibleScrollListItem::OnDestroyed() {
    if (_bindingContainerImpl) _bindingContainerImpl->OnDestroy();
}

}  // namespace Tallow
