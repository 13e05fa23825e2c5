#pragma once

#include <cmath>
#include <string>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/pointer/PointerEvent.h"

namespace Tallow {

class GameEventManager;
class INavigationService;
class IUiAllowDenyListSystem;

// The target id of a control whose press the tutorial has refused.
class DenyActionArgs {
  public:
    std::string Id;
};

// Decides whether a tap or a key counts. Buttons, toggles and links ask the gate before they act. Sliders,
// text fields and seed packets don't.
//
// A finger that keeps tapping the same place without a pause is busy. A control that appears under a busy
// finger ignores the finger's taps until the player can have seen the control.
class InputGate final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    // How long a player needs to see something new, in seconds. After each tap, the finger counts as busy for
    // this time.
    static constexpr double kTimeToSee = 0.4;
    // A control that appears under a busy finger ignores the finger's taps for this time, in seconds.
    static constexpr double kTimeToStop = 1.1;
    // A list whose rows have moved ignores taps for this time, in seconds.
    static constexpr double kTimeToLook = 0.25;
    // True if the two taps are so close together that the player probably meant the same control.
    static bool IsSamePlace(Engine::Vector2 tap, Engine::Vector2 next);

    // True if the tutorial allows the object, and no navigation is going on.
    bool CanInteract(const Engine::SceneObject& object, bool ignoreAllowDenyList = false,
                     bool ignorePanelTransitions = false) const;

    // Makes everything in `place` ignore taps and keys for `seconds`. Call it for objects that appear by
    // themselves, and for buttons that cost something.
    void OnNews(const Engine::SceneObject& place, double seconds);
    void OnRowsMoved(const Engine::SceneObject& list);
    // False while the object ignores input because of OnNews or OnRowsMoved. For a tap, pass the time of its
    // press.
    bool HasBeenSeen(const Engine::SceneObject& object, double time = Engine::Time::Real()) const;
    // Returns whether the tap was meant for this object. It wasn't if HasBeenSeen was false when the press
    // began, or if the press began less than `timeToStop` seconds after the object had appeared under the
    // tapping finger.
    bool TakesTap(const Engine::SceneObject& object, const Engine::PointerEvent& tap,
                  double timeToStop = kTimeToStop) const;
    // True if TakesTap would accept a tap at this position now.
    bool WouldTakeTap(const Engine::SceneObject& object, Engine::Vector2 position) const;
    // False while the object ignores the player's taps. If the object is a control, it is pale meanwhile (see
    // InputWait).
    bool IsReady(const Engine::SceneObject& object) const;
    // True if the object is visible where the player has last tapped, and that tap was at `time` or earlier.
    bool IsUnderLastTap(const Engine::SceneObject& object, double time) const;
    // True if the object may get a key now: HasBeenSeen is true, and either the player has stopped typing, or
    // the object was selected at least kTimeToStop ago.
    bool TakesKey(const Engine::SceneObject& object) const;
    // These two functions tell the tutorial about a press. They use the object's first TutorialTargetId, and
    // do nothing if the object has none.
    void CheckIsOnDenyList(const Engine::SceneObject& object);  // broadcasts OnDenyAction if the id is denied
    void ReportTargetInteract(const Engine::SceneObject& object);

    void OnCreated() override;
    void OnLateFrame() override;

  private:
    void StopGlidingLists(Engine::Vector2 position);
    void OnPress(Engine::Vector2 position);
    bool IsBusyAt(Engine::Vector2 position) const;
    void UpdateTapReceiver();

    IUiAllowDenyListSystem* _allowDenyList = nullptr;
    INavigationService* _uiNavigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;

    // Parts of the screen that ignore input, each with the time until which it does so.
    std::vector<std::pair<Engine::Ref<const Engine::SceneObject>, double>> _news;

    // What the gate knows about the player's taps:
    Engine::Vector2 _lastTap;
    double _lastTapAt = -INFINITY;
    double _busyUntil = 0;
    Engine::Ref<const Engine::SceneObject> _tapReceiver;  // the control that gets the player's taps
    // When _tapReceiver appeared under the player's taps, or -INFINITY if it was there before the player
    // began to tap.
    double _tapReceiverCameAt = -INFINITY;

    // What the gate knows about the player's typing:
    double _typingUntil = 0;
    Engine::Ref<const Engine::SceneObject> _keyReceiver;
    double _keyReceiverCameAt = 0;
};

}  // namespace Tallow
