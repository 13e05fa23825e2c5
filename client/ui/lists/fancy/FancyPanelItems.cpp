/*
 * Changes what an item shows and then tells its listener, if it has one. A collapsible item
 * switches between its view's height and zero, and a pooled item holds a view from the pool only
 * while it is visible. The item's own state is updated first, so a listener that queries it gets
 * the new height or view.
 */
#include "client/ui/lists/fancy/FancyPanelItems.h"

#include <stdexcept>

namespace Tallow {

void CollapsibleFancyPanelItem::SetCollapsed(bool isCollapsed) {
    if (std::exchange(_isCollapsed, isCollapsed) == isCollapsed) return;
    if (Engine::SceneObject* view = GetTransformForAttach()) view->SetActive(!isCollapsed);
    if (_listener) _listener->SizeChanged(*this);
}

void FancyPanelPooledItemBase::OnVisibilityStateChanged(FancyPanelItemVisibility visibility) {
    const bool needsView = visibility == FancyPanelItemVisibility::Visible;
    // Unknown counts as not visible. A repeated state ends here, so a removal after hiding can't
    // return the same view twice.
    if (needsView == (_instance != nullptr)) return;
    if (needsView) {
        _instance = _pool->GetInstanceFromPool();
        TakeInstance(*_instance);
    } else {
        // The item must let go first, as the pool may hand the view to another item.
        DropInstance();
        _pool->ReturnInstanceToPool(*std::exchange(_instance, nullptr));
    }
    if (_listener) _listener->ObjectAvailabilityChanged(*this, needsView);
}

void FancyPanelPooledItemBase::FailForMissingView(const Engine::SceneObject& instance,
                                                  const std::type_info& view) {
    throw std::invalid_argument("FancyPanelPooledItem received an object (" + instance.Name() +
                                ") from its pooler that did not have expected View component " +
                                Engine::TypeName(view) + "!");
}

}  // namespace Tallow
