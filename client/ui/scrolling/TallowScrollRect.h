#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "engine/anim/Tween.h"
#include "engine/controls/ScrollRect.h"

namespace Tallow {

class InputGate;

// An event that passes the normalized scroll position.
using ScrollEvent = Engine::EventList<Engine::Vector2>;

// The game's scroll rect: the player moves it only while the tutorial and the navigation allow that, and it
// can glide to a child.
class TallowScrollRect : public Larkhill::GameComponentOver<Engine::ScrollRect>, public ITallowSelectable {
    INJECTABLE();

  public:
    bool IsSwipeEnabled = true;
    ScrollEvent OnBeginDragEvent, OnDragEvent, OnEndDragEvent;  // raised only for drags that are allowed
    ScrollEvent OnFocusStart, OnFocusEnd;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ScrollRect::Fields(f);
        f("_isSwipeEnabled", &T::IsSwipeEnabled)("SetScrollValue", &T::SetScrollValue);
        f("_onBeginDragEvent", &T::OnBeginDragEvent)("_onDragEvent", &T::OnDragEvent);
        f("_onEndDragEvent", &T::OnEndDragEvent)("_onFocusStart", &T::OnFocusStart)("_onFocusEnd",
                                                                                    &T::OnFocusEnd);
    }

    bool IsFocusing() const { return _focusSequence.IsAlive(); }
    bool IsInteractionEnabled() const { return IsSwipeEnabled && !IsFocusing(); }
    bool CanInteract() const;

    // Scrolls a child to the middle, as far as the content allows. Returns false, and does nothing, while an
    // earlier call is still scrolling.
    bool SmoothFocus(const Engine::SceneObject* target, float focusTime, Engine::Ease ease);
    bool SnapFocus(const Engine::SceneObject* target, Engine::Ease ease) {
        return SmoothFocus(target, 0, ease);
    }
    void KillFocus() { _focusSequence.Kill(); }
    void SetScrollValue(float scrollValue);  // sets the position on each axis that can scroll

    void OnDisabled() override;
    void OnScroll(const Engine::PointerEvent& event) override;
    void OnBeginDrag(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;

  private:
    using Base = Larkhill::GameComponentOver<Engine::ScrollRect>;

    bool MayMove() const { return IsActive() && Content && CanInteract(); }
    void StopAndRaise(const ScrollEvent& event);

    InputGate* _inputGate = nullptr;
    Engine::Sequence _focusSequence;
    bool _isDragAllowed = false;  // decided when the drag begins
};

}  // namespace Tallow
