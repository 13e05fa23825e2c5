#pragma once

#include <optional>

#include "client/ui/binding/BindingContainer.h"
#include "engine/core/SceneObject.h"
#include "engine/layout/Axis.h"

namespace Tallow {

// A row of a FlexibleScrollRect. Its size is the preferred size that the engine's layout measures.
class FlexibleScrollListItem : public Engine::Component {
  public:
    // True if the size depends on bound data: the row is placed a frame later, when its binders have run.
    bool IsSizeBasedOnLayout = false;
    int32_t Index = -1;  // the index of the item that the row shows

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("IsSizeBasedOnLayout", &T::IsSizeBasedOnLayout);
    }

    void Initialize();
    bool IsInitialized() const;
    float GetItemSize(Engine::Axis axis) const;
    void Cleanup() { Index = -1; }

  private:
    int64_t _initializationCompleteFrame = 0;
};

// A row with a binding container, which puts the key of the row's item before the relative keys in the row.
class BoundFlexibleScrollListItem final : public FlexibleScrollListItem, public IBindingContainer {
  public:
    BindingContainerImpl& GetBindingContainerImplementation() override;
    void OnDestroyed() override;

  private:
    std::optional<BindingContainerImpl> _bindingContainerImpl;
};

class IDynamicScrollListItemFactory {
  public:
    // Returns a row for the item with this index. `itemToRecycle` is a row that the list no longer needs, or
    // null. The factory may return this row again.
    virtual FlexibleScrollListItem& GetScrollListItem(int32_t dataIndex,
                                                      FlexibleScrollListItem* itemToRecycle) = 0;
    // Sets up the row, which is in the staging area and not yet in the list.
    virtual void InitializeScrollListItem(int32_t dataIndex, FlexibleScrollListItem& item) = 0;
    virtual void ReleaseScrollListItem(FlexibleScrollListItem& item) = 0;
};

}  // namespace Tallow
