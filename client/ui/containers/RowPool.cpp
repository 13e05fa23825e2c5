#include "client/ui/containers/RowPool.h"

#include <stdexcept>

namespace Tallow {

RowPool::RowPool(const RelativeBindingContainer& source, int initialSize, Engine::SceneObject& container,
                 std::vector<Engine::Ref<RelativeBindingContainer>> initialRows)
    : _pool(source,
            {.initialPoolSize = initialSize,
             .allocationSize = 1,
             .container = &container,
             .activateOnCreate = false,
             .activateOnFetch = false},
            initialRows) {
    for (RelativeBindingContainer* row : initialRows)
        if (row) row->Object().SetActive(false);
}

RelativeBindingContainer& RowPool::Show(Engine::SceneObject& content, const UIDataKeyRoot& key) {
    RelativeBindingContainer& row = *_pool.Fetch();
    _shown.push_back(row);
    Show(row.Object(), content, key);
    return row;
}

void RowPool::ReleaseAllBut(int count) {
    while (ShownCount() > count) {
        RelativeBindingContainer* row = _shown.back();
        _shown.pop_back();
        if (_pool.Release(row)) row->GetBindingContainerImplementation().SetBindingEnabled(false);
    }
}

void RowPool::Show(Engine::SceneObject& row, Engine::SceneObject& content, const UIDataKeyRoot& key) {
    auto* owner = row.Get<IBindingContainer>();
    if (!owner) throw std::invalid_argument("The row " + row.Path() + " has no binding container");
    row.SetParent(&content);
    row.MoveToLast();
    BindingContainerImpl& container = owner->GetBindingContainerImplementation();
    container.Reorient();
    RelativeBindingUtils::RebindRelativeKey(container, key);
    row.SetActive(true);
}

void RowPool::HideTemplate(const Engine::Component* source) {
    if (source && source->Object().IsActive()) source->Object().SetActive(false);
}

}  // namespace Tallow
