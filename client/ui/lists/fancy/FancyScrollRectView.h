#pragma once

#include "client/ui/lists/fancy/FancyPanel.h"
#include "engine/controls/ScrollRect.h"

namespace Tallow {

// Shows a panel in the content of a scroll rect, whose viewport is the panel's window. A list that is shown
// again at the same path of names goes back to where it was scrolled.
class FancyScrollRectView final : public Engine::Component {
  public:
    static constexpr int FramesToWaitForScrollStabilization = 3;

    Engine::Ref<Engine::ScrollRect> ScrollRect;  // that of its own object, if none is given
    Engine::EventList<> OnContentsFinalizedForFrame;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ScrollRect", &T::ScrollRect)("_disableScrollPositionCache", &T::_disableScrollPositionCache);
        f("_resetScrollRectOnEnable", &T::_resetScrollRectOnEnable);
        f("_scrollRectResetPosition", &T::_scrollRectResetPosition);
    }

    FancyScrollRectView();

    // At first one item below the other, without padding.
    FancyPanel& MainContentPanel() { return _panel; }
    void ForceFullVisibility(bool isForced) { _forceFullChildVisibility = isForced; }
    void FinalizeLayout();

    // One for each item that has a view, in the order of the layout; none where the view has no T.
    template <class T>
    std::vector<T*> GetComponentOnContents() {
        FinalizeLayout();
        std::vector<T*> components;
        for (FancyPanelItemHandle handle : _panel.GetAllItems())
            if (Engine::SceneObject* view = _panel.GetItem(handle).GetTransformForAttach())
                components.push_back(view->Get<T>());
        return components;
    }

    // Now and in the next frames, while the content's size settles.
    void SetScrollPosition(float scrollPosition);
    bool HasPreviousPosition() const;
    static void ForgetScrollPositions();

    void SnapFocusOnChild(FancyPanelItemHandle handle, float verticalOffset);
    float CalculateTargetNormalizedPosition(FancyPanelItemHandle handle, float verticalOffset) const;
    // The nearest position that shows the whole item and its buffers. The index counts in the render order.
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
