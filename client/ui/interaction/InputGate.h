#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Engine {
class SceneObject;
}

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
    // The tutorial allows the object, and no navigation is going on.
    bool CanInteract(const Engine::SceneObject& object, bool ignoreAllowDenyList = false,
                     bool ignorePanelTransitions = false) const;
    // These go by the object's first target id, and do nothing without one.
    void CheckIsOnDenyList(const Engine::SceneObject& object);  // broadcasts OnDenyAction if it is
    void ReportTargetInteract(const Engine::SceneObject& object);

  private:
    IUiAllowDenyListSystem* _allowDenyList = nullptr;
    INavigationService* _uiNavigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
