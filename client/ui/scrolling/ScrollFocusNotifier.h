#pragma once

#include "client/ui/lists/RelativeListBinder.h"
#include "client/ui/scrolling/TallowScrollRect.h"

namespace Tallow {

class IUIActionRegistry;

// Finds out which child of a scroll rect is in focus, that is, nearest to the middle, and reports each
// change. It begins three frames after it is enabled.
class ScrollFocusNotifier final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    OrderedListeners<Engine::SceneObject&> ScrollFocusUpdated;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_scrollRect", &T::_scrollRect)("_useFocusOffset", &T::_useFocusOffset);
        f("_focusOffset", &T::_focusOffset)("_normalizedOffset", &T::_normalizedOffset);
        f("_isScrollContentDrivenByRelativeListBinder", &T::_isScrollContentDrivenByRelativeListBinder);
        f("_contentRelativeListBinder", &T::_contentRelativeListBinder);
        f("_staticScrollContent", &T::_staticScrollContent);
        f("_automaticallyDetectContent", &T::_automaticallyDetectContent);
        f("_onFocusChangedAction", &T::_onFocusChangedAction)("_fireDataAction", &T::_fireDataAction);
    }

    TallowScrollRect* ScrollRect() const { return _scrollRect; }
    Engine::Vector2 ApproximateVelocity() const;
    Engine::SceneObject* CurrentlyFocusedChild() const { return _currentlyFocusedChild; }

    // Returns the child `increment` places after the focused one in the direction of scrolling, but at most
    // the last child. Returns null if no child follows the focused one.
    Engine::SceneObject* TryGetPredictedFocus(int increment) const;
    int GetDirectionalIncrement(int increment) const;

    void ResetNotifier();
    void UpdateFocus(bool notifyListenersOnChange);
    // Sends a data action for the focused child, if asDataAction is true and the child has a key. Otherwise
    // sends a plain action.
    void SendForFocus(const std::string& actionName, bool asDataAction) const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    bool IsUsingRelativeListBinderDrivenContent() const;
    Engine::Routine SetUp();
    void OnScrolled();
    bool AreCandidatesStale() const;
    void CollectCandidates();

    Engine::Ref<TallowScrollRect> _scrollRect;
    bool _useFocusOffset = false;
    Engine::Vector2 _focusOffset;
    bool _normalizedOffset = true;  // true: mirrors the offset when the direction of scrolling changes
    bool _isScrollContentDrivenByRelativeListBinder = true;
    Engine::Ref<RelativeListBinder> _contentRelativeListBinder;
    std::vector<Engine::Ref<Engine::SceneObject>> _staticScrollContent;
    bool _automaticallyDetectContent = false;
    std::string _onFocusChangedAction;
    bool _fireDataAction = false;

    IUIActionRegistry* _actionRegistry = nullptr;
    IUIDataProvidingService* _dataProvidingService = nullptr;

    Engine::Vector2 _approximateVelocity;
    Engine::Vector2 _sampledPosition;
    double _sampledTime = 0;
    std::vector<Engine::Ref<Engine::SceneObject>> _candidates;
    int _rowCountOfCandidates = 0;
    Engine::Ref<Engine::SceneObject> _currentlyFocusedChild;
    Engine::RoutineHandle _setUp;
};

}  // namespace Tallow
