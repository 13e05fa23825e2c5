#pragma once

#include <functional>
#include <memory>
#include <set>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Tallow {

enum class FancyPanelItemVisibility { Unknown, NotVisible, Visible };

// Identifies an item, even among the items of different panels. Id 0 stands for no item.
struct FancyPanelItemHandle {
    int32_t Id = 0;

    auto operator<=>(const FancyPanelItemHandle&) const = default;
};

class FancyPanelItem;

class FancyPanelItemChangeListener {
  public:
    virtual void SizeChanged(FancyPanelItem& item) = 0;
    virtual void ObjectAvailabilityChanged(FancyPanelItem& item, bool hasView) = 0;
};

// An item of a FancyPanel. Its view is a scene object. Some items have a view only while they are visible, so
// GetLayoutHeight must also work without a view.
class FancyPanelItem {
  public:
    virtual ~FancyPanelItem() = default;

    virtual float GetLayoutHeight() const = 0;
    virtual Engine::SceneObject* GetTransformForAttach() const { return nullptr; }

    virtual void OnAddedToPanel() {}
    virtual void OnVisibilityStateChanged(FancyPanelItemVisibility) {}
    // Called with the part of the item that lies in the panel's window. `top` and `bottom` are measured
    // downwards from the item's top.
    virtual void OnVisibleAreaChanged([[maybe_unused]] float top, [[maybe_unused]] float bottom) {}
    virtual void OnRemovedFromPanel() {}

    void SetContentChangeListener(FancyPanelItemChangeListener* listener) { _listener = listener; }

  protected:
    FancyPanelItemChangeListener* _listener = nullptr;
};

// Calculates the positions of a panel's items.
class FancyPanelLayoutProvider {
  public:
    virtual ~FancyPanelLayoutProvider() = default;

    // Adds an offset for each item, with y measured downwards from the panel's top. Items that get no offset
    // are not shown. Returns the height of the panel.
    virtual float ProvideLayout(std::span<const float> heights,
                                std::vector<Engine::Vector2>& offsets) const = 0;
};

// Lays out a long list of items, of which only those in the panel's window need a view. A panel can be an
// item of another panel. Items are placed by the next FinalizeLayout, which does nothing if nothing has
// changed.
class FancyPanel final : public FancyPanelItem, public FancyPanelItemChangeListener {
  public:
    using Handle = FancyPanelItemHandle;

    // Creates an object that is anchored to the top of its parent, and as wide as the parent.
    static Engine::SceneObject& CreateContentPanel(std::string name, Engine::SceneObject* parent = nullptr);
    static std::unique_ptr<FancyPanel> CreateSubPanelWithSceneObject(std::string name);
    static void PositionSoTopAlignsWith(const Engine::SceneObject& parent, Engine::SceneObject& view,
                                        Engine::Vector2 offset);

    void SetContentPanel(Engine::SceneObject& content);
    void SetLayoutProvider(std::unique_ptr<FancyPanelLayoutProvider> provider);

    // ---- Items. GetItem, RemoveItem, SetRenderOnTop and SetForceVisible throw if the panel lacks the item.

    Handle AddItem(std::unique_ptr<FancyPanelItem> item);  // the item may be another panel
    void RemoveItem(Handle handle);
    void Clear();

    FancyPanelItem& GetItem(Handle handle) const { return *ChildOf(handle).item; }
    FancyPanelItem* FindItem(Handle handle) const;
    FancyPanelItem* FindItemInSelfOrSubPanels(Handle handle) const;
    FancyPanel* FindContentPanel(Handle handle) const { return dynamic_cast<FancyPanel*>(FindItem(handle)); }
    std::vector<Handle> GetAllItems() const { return HandlesOf(_layoutOrder); }
    std::vector<Handle> GetAllItemsByRenderOrder() const { return HandlesOf(_renderOrder); }
    const std::set<int32_t>& VisibleIds() const { return _visibleIds; }
    // Returns the item's offset in this panel, even if the item is in a panel within this one. Returns zero
    // if there is no such item.
    Engine::Vector2 GetLayoutOffsetOfChild(Handle handle) const;

    void SortLayoutOrder(const std::function<bool(Handle, Handle)>& isBefore);
    void ReverseRenderOrder();
    void RenderLast(Handle handle);
    void SetRenderOnTop(Handle handle, bool onTop);
    void SetForceVisible(Handle handle, bool forceVisible);

    void FinalizeJustLayout();  // calculates only the offsets and the height
    void FinalizeLayout();

    // ---- As an item. If there is no outer panel, the owner sets the window by calling OnVisibleAreaChanged.

    float GetLayoutHeight() const override { return _height; }
    Engine::SceneObject* GetTransformForAttach() const override { return _content; }
    void OnVisibilityStateChanged(FancyPanelItemVisibility visibility) override;
    void OnVisibleAreaChanged(float top, float bottom) override;
    void OnRemovedFromPanel() override;

    void SizeChanged(FancyPanelItem& item) override;
    void ObjectAvailabilityChanged(FancyPanelItem& item, bool hasView) override;

  private:
    struct Child {
        Handle handle;
        std::unique_ptr<FancyPanelItem> item;
        Engine::Vector2 offset{};
        FancyPanelItemVisibility visibility = FancyPanelItemVisibility::Unknown;
        bool isPlaced = false;
        bool isForcedVisible = false;
        bool isOnTop = false;
    };

    static std::vector<Handle> HandlesOf(const std::vector<Child*>& children);
    Child& ChildOf(Handle handle) const;
    void UpdateLayoutState();
    bool ShowWindowTo(Child& child) const;
    void UpdateChildVisibility();
    void UpdateEngineLayout();
    void UpdateAttachOrder();

    std::unordered_map<int32_t, std::unique_ptr<Child>> _children;
    std::vector<Child*> _layoutOrder, _renderOrder;
    std::vector<Child*> _subPanels;
    std::vector<Child*> _newlyVisible;  // a member only to reuse its memory
    std::set<int32_t> _visibleIds;
    std::unique_ptr<FancyPanelLayoutProvider> _layoutProvider;
    Engine::Ref<Engine::SceneObject> _content, _bottomLayer, _topLayer;

    float _height = 0;
    float _topVisiblePoint = 0, _bottomVisiblePoint = 0;
    FancyPanelItemVisibility _visibility = FancyPanelItemVisibility::Unknown;
    bool _isLayoutStateDirty = true, _isVisibilityDirty = true, _isEngineLayoutDirty = true;
    bool _isRenderOrderDirty = false;
};

}  // namespace Tallow
