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

// A component that may ask for a transition, so that tests find those that lead nowhere.
class ITransitionSource {
  public:
    virtual std::string_view RequestedTransition() const = 0;  // empty if it asks for none
};

// Moves between screens by the names of transitions. Each navigation space is a tree of states with one of
// them active; a request goes to all that know its name where they are, when all are at rest.
class INavigationManager {
  public:
    Listeners<std::string_view, StatelyState*, StatelyState*> NavspaceStateChanged;  // its id, from, to
    // The name of the transition, before it is queued: a listener's own request goes first.
    Listeners<std::string_view> NavTransitionBegin;
    Listeners<std::string_view> NavTransitionComplete;  // the name of the state, if no request waits

    virtual bool IsInTransition() const = 0;
    // One that no space knows is dropped in silence.
    virtual bool HandleNavigationRequest(std::string_view transitionName) = 0;
    // Closes the dialogs over a page: another has come, or a link has led to this one. Each that may be closed unasked
    // knows "make_way". Where there is none, nobody takes this for a navigation.
    virtual void MakeWay() = 0;
    // To the active states, from the space of the highest priority down.
    virtual bool DispatchStateEvent(int32_t eventId, ActionParams eventParameters = {}) = 0;

    virtual Navspace* GetNavspace(std::string_view navspaceId) const = 0;
    virtual StatelyState* GetCurrentState(std::string_view navspaceId) const = 0;
    virtual void Update(float deltaTime) = 0;
};

class INavigationService : public virtual INavigationManager {
  public:
    virtual void AddNavSpace(const StatelyNavSpaceModel& navSpaceModel) = 0;
    virtual void RegisterNavigationRoot(Engine::SceneObject& navigationRoot) = 0;  // the spaces go below it
};

}  // namespace Tallow
