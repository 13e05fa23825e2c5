#pragma once

#include <cmath>
#include <string>

#include "client/foundation/injection/Object.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Vector2.h"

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
class InputGate final : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr double kTimeToSee = 0.4;  // seconds from the first tap
    // From when rows have moved: nobody looks sooner, and who goes through a list in haste taps not much later.
    static constexpr double kTimeToLook = 0.25;
    // So near that the taps of a hurried finger meant the same thing.
    static bool IsSamePlace(Engine::Vector2 tap, Engine::Vector2 next);

    // The tutorial allows the object, and no navigation is going on.
    bool CanInteract(const Engine::SceneObject& object, bool ignoreAllowDenyList = false,
                     bool ignorePanelTransitions = false) const;
    // Not the second tap of a hurried finger, if the first has met another object there. The player must have had
    // the time to see what has come in its place.
    bool TakesTap(Engine::SceneObject& object, Engine::Vector2 position);
    // A list that loses a row calls it: another item has moved under the finger, though into the same objects.
    void OnRowsMoved(const Engine::SceneObject& list);
    // These go by the object's first target id, and do nothing without one.
    void CheckIsOnDenyList(const Engine::SceneObject& object);  // broadcasts OnDenyAction if it is
    void ReportTargetInteract(const Engine::SceneObject& object);

  private:
    IUiAllowDenyListSystem* _allowDenyList = nullptr;
    INavigationService* _uiNavigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;

    Engine::Ref<Engine::SceneObject> _tapped;
    Engine::Vector2 _tapPosition;
    double _tappedAt = -INFINITY;
};

}  // namespace Tallow
