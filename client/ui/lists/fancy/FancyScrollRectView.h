#pragma once

#include "client/ui/lists/fancy/FancyPanel.h"
#include "engine/controls/ScrollRect.h"

namespace Tallow {

// Shows a FancyPanel in the content of a scroll rect. The panel's window is the viewport. When the view is
// disabled, its scroll position is usually stored under its path in the scene. The next view with this path
// starts at that position.
class FancyScrollRectView final : public Engine::Component {
  public:
    static constexpr int FramesToWaitForScrollStabilization = 3;

    Engine::Ref<Engine::ScrollRect> ScrollRect;  // default: the scroll rect on this object
    Engine::EventList<> OnContentsFinalizedForFrame;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ScrollRect", &T::ScrollRect)("_disableScrollPositionCache", &T::_disableScrollPositionCache);
        f("_resetScrollRectOnEnable", &T::_resetScrollRectOnEnable);
        f("_scrollRectResetPosition", &T::_scrollRectResetPosition);
    }

    FancyScrollRectView();

    // Returns the panel that is shown. It places its items one below the other, without padding, unless you
    // set another layout provider.
    FancyPanel& MainContentPanel() { return _panel; }
    void ForceFullVisibility(bool isForced) { _forceFullChildVisibility = isForced; }
    void FinalizeLayout();

    // Returns one component for each item that has a view, in the order of the layout. An entry is null if
    // the view has no T.
    template <class T>
    std::vector<T*> GetComponentOnContents() {
        FinalizeLayout();
        std::vector<T*> components;
        for (FancyPanelItemHandle handle : _panel.GetAllItems())
            if (Engine::SceneObject* view = _panel.GetItem(handle).GetTransformForAttach())
                components.push_back(view->Get<T>());
        return components;
    }

    // Sets the scroll position at once, and sets it again in each of the next three frames, because the size
    // of the content may still change.
    void SetScrollPosition(float scrollPosition);
    bool HasPreviousPosition() const;
    static void ForgetScrollPositions();

    void SnapFocusOnChild(FancyPanelItemHandle handle, float verticalOffset);
    float CalculateTargetNormalizedPosition(FancyPanelItemHandle handle, float verticalOffset) const;
    // Returns the nearest scroll position at which the whole item is visible, with `topBuffer` above it and
    // `bottomBuffer` below it. `itemIndex` is an index in the render order.
    float CalculateScrollPositionToFitChild(int itemIndex, float topBuffer, float bottomBuffer);
    float CalculateScrollPositionToFitChild(FancyPanelItemHandle handle, float topBuffer, float bottomBuffer);

    void OnCreating() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

  private:
    Engine::Routine DelaySetScrollPosition(float scrollPosition);
    Engine::Axis CachedAxis() const;

    bool _disableScrollPositionCache = false;
    bool _resetScrollRectOnEnable = false;
    float _scrollRectResetPosition = 0;

    FancyPanel _panel;
    bool _forceFullChildVisibility = false;
    std::string _cacheKey;
    int64_t _enabledFrame = 0;
};

}  // namespace Tallow
