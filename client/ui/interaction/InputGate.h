#pragma once

#include <string>
#include <vector>

#include "client/foundation/injection/Object.h"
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
// Whether a tap or a key counts is decided here alone, by one rule: what the player can't have seen yet takes none
// that was meant for what was there before.
class InputGate final : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr double kTimeToSee = 0.4;  // seconds from the last tap
    // From when rows have moved: nobody looks sooner, and who goes through a list in haste taps not much later.
    static constexpr double kTimeToLook = 0.25;
    // So near that the taps of a hurried finger meant the same thing.
    static bool IsSamePlace(Engine::Vector2 tap, Engine::Vector2 next);

    InputGate();
    ~InputGate() override;

    // The tutorial allows the object, and no navigation is going on.
    bool CanInteract(const Engine::SceneObject& object, bool ignoreAllowDenyList = false,
                     bool ignorePanelTransitions = false) const;

    // Whoever puts something else into a place tells it: the next tap of a finger that is busy there isn't meant for it.
    // What comes by itself, or takes money, names the seconds in which nothing there can be used at all.
    void OnNews(const Engine::SceneObject& place, double seconds = 0);
    // Whether those were over at that time; a tap is as old as its press.
    bool HasBeenSeen(const Engine::SceneObject& object, double time = Engine::Time::Real()) const;
    // Not the next tap of a hurried finger, either, if the first has met another object there.
    bool WouldTakeTap(const Engine::SceneObject& object, Engine::Vector2 position) const;
    bool TakesTap(Engine::SceneObject& object, const Engine::PointerEvent& tap);  // and remembers it
    // These go by the object's first target id, and do nothing without one.
    void CheckIsOnDenyList(const Engine::SceneObject& object);  // broadcasts OnDenyAction if it is
    void ReportTargetInteract(const Engine::SceneObject& object);

  private:
    void OnPress();

    IUiAllowDenyListSystem* _allowDenyList = nullptr;
    INavigationService* _uiNavigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;

    std::vector<std::pair<Engine::Ref<const Engine::SceneObject>, double>> _unseen;  // until when
    Engine::Ref<Engine::SceneObject> _tapped;
    Engine::Vector2 _tapPosition;
    double _tapLastsUntil = 0;
    int _pressListener;
};

}  // namespace Tallow
