#pragma once

#include <optional>

#include "client/ui/binding/BindingContainer.h"
#include "engine/core/SceneObject.h"
#include "engine/layout/Axis.h"

namespace Tallow {

// A row of a FlexibleScrollRect. It is as large as the engine's layout would make it.
class FlexibleScrollListItem : public Engine::Component {
  public:
    // It then waits for a frame before it is placed: its binders have to fill it first.
    bool IsSizeBasedOnLayout = false;
    int32_t Index = -1;  // of its data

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

// One whose binders bind under the key of its item.
class BoundFlexibleScrollListItem final : public FlexibleScrollListItem, public IBindingContainer {
  public:
    BindingContainerImpl& GetBindingContainerImplementation() override;
    void OnDestroyed() override;

  private:
    std::optional<BindingContainerImpl> _bindingContainerImpl;
};

class IDynamicScrollListItemFactory {
  public:
    // It may take the one that the list no longer needs, if there is one.
    virtual FlexibleScrollListItem& GetScrollListItem(int32_t dataIndex,
                                                      FlexibleScrollListItem* itemToRecycle) = 0;
    virtual void InitializeScrollListItem(int32_t dataIndex,
                                          FlexibleScrollListItem& item) = 0;  // once it is staged
    virtual void ReleaseScrollListItem(FlexibleScrollListItem& item) = 0;
};

}  // namespace Tallow
