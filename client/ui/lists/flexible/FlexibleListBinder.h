#pragma once

#include "client/foundation/util/ObjectPool.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/lists/flexible/FlexibleScrollRect.h"
#include "client/ui/models/ListModelCollection.h"
#include "engine/anim/Tween.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Fills the FlexibleScrollRect on its object with rows for a list. The list may hold just a part of a longer
// list, see ListModelCollection::FirstItemDataIndex. Each row goes on showing its item until that item is
// disposed. So change the list only at its end, or by InsertRangeAtBeginning and RemoveFromBeginning, or
// replace all items.
class FlexibleListBinder final : public UIBinderBase<ListModelCollection>,
                                 public IDynamicScrollListItemFactory {
  public:
    // The template for the rows. It needs a binding container. If it has no FlexibleScrollListItem, each row
    // gets one whose IsSizeBasedOnLayout is true.
    Engine::Ref<Engine::SceneObject> TemplateItem;
    int InitialPoolSize = 10, PoolGrowthIncrement = 2;
    bool SendRangeActions = false;  // true: tells the list model which of its items have rows

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("TemplateItem", &T::TemplateItem)("InitialPoolSize", &T::InitialPoolSize);
        f("PoolGrowthIncrement", &T::PoolGrowthIncrement)("SendRangeActions", &T::SendRangeActions);
    }

    void Unbind() override;

    FlexibleScrollListItem& GetScrollListItem(int32_t dataIndex,
                                              FlexibleScrollListItem* itemToRecycle) override;
    void InitializeScrollListItem(int32_t, FlexibleScrollListItem& item) override { item.Initialize(); }
    void ReleaseScrollListItem(FlexibleScrollListItem& item) override;

    void OnCreated() override;
    void OnFrame(float) override;

  private:
    void OnDataContextSet() override;
    void PropertyChanged(std::string_view) override;
    void Clear();
    std::pair<int32_t, int32_t> DataRange() const;
    void SendRangeAction(std::string_view actionName, ActionParams params);

    Engine::Ref<FlexibleScrollRect> _scrollRect;
    std::optional<ObjectPool<Engine::SceneObject>> _itemPool;
    std::optional<std::pair<int32_t, int32_t>> _reportedRange;
};

// Hides a flexible list while it is filled, and then fades it in.
class FlexibleScrollRectVisibilityToggler final : public Engine::Component {
  public:
    float ToggleDuration = 0.15f;

    // `m_scrollRect` and `m_canvasGroup` may be left out: then the components on this object are used.
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ToggleDuration", &T::ToggleDuration)("m_scrollRect", &T::_scrollRect)("m_canvasGroup",
                                                                                 &T::_canvasGroup);
    }

    void OnEnabled() override;
    void OnDisabled() override { Show(false, 0); }
    void OnFrame(float) override;

  private:
    void Show(bool shows, float seconds);

    Engine::Ref<FlexibleScrollRect> _scrollRect;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    bool _isShowing = false;
    Engine::Tween _fade;
};

}  // namespace Tallow
