#pragma once

#include "client/ui/core/ActionParams.h"
#include "client/ui/core/Listeners.h"

namespace Engine {
class SceneObject;
}

namespace Tallow {

class Navspace;
class StatelyState;
struct StatelyNavSpaceModel;

namespace NavigationStateEventId {
constexpr int32_t BackButtonPressed = 0;
}

// A component that may request a transition. It returns the name, so that tests find transitions that lead
// nowhere.
class ITransitionSource {
  public:
    virtual std::string_view RequestedTransition() const = 0;  // empty: it requests no transition
};

// Navigates between screens by the names of transitions. Each navigation space is a tree of states, one of
// which is active. A request waits until all spaces are at rest. Then the manager moves every space whose
// active state knows the transition.
class INavigationManager {
  public:
    // Passes the id of the space, its old state and its new state.
    Listeners<std::string_view, StatelyState*, StatelyState*> NavspaceStateChanged;
    // Passes the name of a transition, before the transition is queued. So if a listener makes a request, the
    // listener's request is handled first.
    Listeners<std::string_view> NavTransitionBegin;
    // Passes the name of the state that was reached. Raised only if no other request is waiting.
    Listeners<std::string_view> NavTransitionComplete;

    virtual bool IsInTransition() const = 0;
    // Requests a transition by its name. A transition that no active state knows is ignored, without a log
    // line.
    virtual bool HandleNavigationRequest(std::string_view transitionName) = 0;
    // Closes the open dialogs that need no answer, which are those with the transition "make_way". Call it
    // when the player has gone to another page, when a link leads to the page that is already open, or when a
    // tutorial pauses a battle. If no such dialog is open, no navigation begins.
    virtual void MakeWay() = 0;
    // Offers an event to the active state of each space, from the highest priority down, until one handles
    // it.
    virtual bool DispatchStateEvent(int32_t eventId, ActionParams eventParameters = {}) = 0;

    virtual Navspace* GetNavspace(std::string_view navspaceId) const = 0;
    virtual StatelyState* GetCurrentState(std::string_view navspaceId) const = 0;
    virtual void Update(float deltaTime) = 0;
};

class INavigationService : public virtual INavigationManager {
  public:
    virtual void AddNavSpace(const StatelyNavSpaceModel& navSpaceModel) = 0;
    virtual void RegisterNavigationRoot(Engine::SceneObject& navigationRoot) = 0;  // the parent of all spaces
};

}  // namespace Tallow
