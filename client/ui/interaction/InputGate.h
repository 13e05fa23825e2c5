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

// The target id of a control that the tutorial has refused.
class DenyActionArgs {
  public:
    std::string Id;
};

// What every control asks before it acts, and tells the tutorial when it is pressed.
//
// Whether a tap or a key counts is decided here alone, by one rule: what has come under a busy finger takes no tap
// before the player can have seen it, and each one after that.
class InputGate final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    static constexpr double kTimeToSee = 0.4;    // a finger that has rested for so many seconds has looked
    static constexpr double kTimeToStop = 1.1;   // one that taps on at something new for so long means that
    static constexpr double kTimeToLook = 0.25;  // after rows have moved: a list can be gone through in haste
    // So near that the taps of a hurried finger meant the same thing.
    static bool IsSamePlace(Engine::Vector2 tap, Engine::Vector2 next);

    // The tutorial allows the object, and no navigation is going on.
    bool CanInteract(const Engine::SceneObject& object, bool ignoreAllowDenyList = false,
                     bool ignorePanelTransitions = false) const;

    // Nothing there can be used for so many seconds, since it comes by itself, or costs something.
    void OnNews(const Engine::SceneObject& place, double seconds);
    void OnRowsMoved(const Engine::SceneObject& list);
    // Whether those times were over; a tap is as old as its press.
    bool HasBeenSeen(const Engine::SceneObject& object, double time = Engine::Time::Real()) const;
    // Nor one of a finger that has been tapping on there for less than `timeToStop` since the object came.
    bool TakesTap(const Engine::SceneObject& object, const Engine::PointerEvent& tap,
                  double timeToStop = kTimeToStop) const;
    bool WouldTakeTap(const Engine::SceneObject& object, Engine::Vector2 position) const;  // now
    // Nor a key of who has been typing on for less than that since the keys go there.
    bool TakesKey(const Engine::SceneObject& object) const;
    // These go by the object's first target id, and do nothing without one.
    void CheckIsOnDenyList(const Engine::SceneObject& object);  // broadcasts OnDenyAction if it is
    void ReportTargetInteract(const Engine::SceneObject& object);

    void OnCreated() override;
    void OnLateFrame() override;

  private:
    void OnPress(Engine::Vector2 position);
    bool IsBusyAt(Engine::Vector2 position) const;
    void Watch();

    IUiAllowDenyListSystem* _allowDenyList = nullptr;
    INavigationService* _uiNavigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;

    std::vector<std::pair<Engine::Ref<const Engine::SceneObject>, double>> _news;  // from when it can be used

    // The finger that taps in one place:
    Engine::Vector2 _place;
    double _busyUntil = 0;
    Engine::Ref<const Engine::SceneObject> _taker;  // of its taps
    double _takerCameAt = -INFINITY;                // if that was while it was busy

    // The hand on the keyboard:
    double _typesUntil = 0;
    Engine::Ref<const Engine::SceneObject> _keyTaker;
    double _keyTakerCameAt = 0;
};

}  // namespace Tallow
