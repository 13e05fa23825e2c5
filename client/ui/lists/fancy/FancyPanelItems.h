#pragma once

#include "client/ui/lists/fancy/FancyPanel.h"
#include "client/ui/lists/fancy/FancyPanelPools.h"

namespace Tallow {

// An item with a view of its own, which doesn't come from a pool.
class SimpleFancyPanelItem : public FancyPanelItem {
  public:
    explicit SimpleFancyPanelItem(Engine::SceneObject& view) : _view(view) {}

    float GetLayoutHeight() const override { return _view ? _view->Size().y : 0; }
    Engine::SceneObject* GetTransformForAttach() const override { return _view; }

  private:
    Engine::Ref<Engine::SceneObject> _view;
};

class CollapsibleFancyPanelItem final : public SimpleFancyPanelItem {
  public:
    using SimpleFancyPanelItem::SimpleFancyPanelItem;

    void SetCollapsed(bool isCollapsed);
    float GetLayoutHeight() const override {
        return _isCollapsed ? 0 : SimpleFancyPanelItem::GetLayoutHeight();
    }

  private:
    bool _isCollapsed = false;
};

class FancyPanelSpacerItem final : public FancyPanelItem {
  public:
    explicit FancyPanelSpacerItem(float layoutHeight) : _layoutHeight(layoutHeight) {}

    float GetLayoutHeight() const override { return _layoutHeight; }

  private:
    float _layoutHeight;
};

// An item that takes a view from a pool when it becomes visible, and returns the view when it is hidden. Its
// height is always that of the pool's template.
class FancyPanelPooledItemBase : public FancyPanelItem {
  public:
    explicit FancyPanelPooledItemBase(std::shared_ptr<FancyPanelItemPool> pool)
        : _pool(std::move(pool)), _layoutHeight(_pool->GetTemplate().Size().y) {}

    float GetLayoutHeight() const override { return _layoutHeight; }
    Engine::SceneObject* GetTransformForAttach() const override { return _instance; }
    void OnVisibilityStateChanged(FancyPanelItemVisibility visibility) override;
    void OnRemovedFromPanel() override { OnVisibilityStateChanged(FancyPanelItemVisibility::NotVisible); }

  protected:
    virtual void TakeInstance(Engine::SceneObject& instance) = 0;
    virtual void DropInstance() = 0;

    [[noreturn]] static void FailForMissingView(const Engine::SceneObject& instance,
                                                const std::type_info& view);

  private:
    std::shared_ptr<FancyPanelItemPool> _pool;
    float _layoutHeight;
    Engine::Ref<Engine::SceneObject> _instance;
};

// A pooled item that works with one component of its view. View is the type of this component. The component
// must be on the root of the pool's template, or on an object below the root.
template <class View>
class FancyPanelPooledItem : public FancyPanelPooledItemBase {
  public:
    using FancyPanelPooledItemBase::FancyPanelPooledItemBase;

    View* GetBoundView() const { return _boundView; }

  protected:
    virtual void Bind(View&) {}
    virtual void Unbind(View&) {}

  private:
    void TakeInstance(Engine::SceneObject& instance) final {
        _boundView = instance.GetBelow<View>(Engine::Include::Inactive);
        if (!_boundView) FailForMissingView(instance, typeid(View));
        Bind(*_boundView);
    }
    void DropInstance() final {
        if (_boundView) Unbind(*_boundView);
        _boundView = nullptr;
    }

    Engine::Ref<View> _boundView;
};

// A pooled item that stores a value, and shows it in its view by calling Adapter::Apply(view, data).
template <class View, class Value, class Adapter>
class FancyPanelPooledItemFromAdapter : public FancyPanelPooledItem<View> {
  public:
    FancyPanelPooledItemFromAdapter(Value data, std::shared_ptr<FancyPanelItemPool> pool)
        : FancyPanelPooledItem<View>(std::move(pool)), Data(std::move(data)) {}

    Value Data;

    // Must be called after a change of Data.
    void ApplyAdapter() {
        if (View* view = this->GetBoundView()) Adapter::Apply(*view, Data);
    }

  protected:
    void Bind(View&) override { ApplyAdapter(); }
};

}  // namespace Tallow
