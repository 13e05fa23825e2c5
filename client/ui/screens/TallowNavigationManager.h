#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/ui/stately/NavigationManager.h"

namespace Tallow {

// A navigation space: its id, its priority for events, and its root state.
// In JSON: ["Screens", 0, "@screens"].
struct StatelyNavSpaceModel {
    std::string NavSpaceId;
    int32_t EventPriority = 0;
    Engine::Ref<StatelyStateMachine> NavSpaceStateMachine;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("NavSpaceId", &T::NavSpaceId)("EventPriority", &T::EventPriority);
        f("NavSpaceStateMachine", &T::NavSpaceStateMachine);
    }
};

struct StateEvent {
    std::string Data;
};

// The base of states that are written in code. While such a state is active, it is offered the game's
// StateEvents.
class HierarchicalNavigationState : public StatelyBehaviour {
  public:
    virtual bool OnEvent(const StateEvent&) { return false; }

  protected:
    void DoTransition(std::string_view transitionName);
    template <class T>
    T* GetParentOfType() const {
        for (const StatelyState* above = State().StateMachine(); above; above = above->StateMachine())
            if (T* found = above->GetBehaviour<T>()) return found;
        return nullptr;
    }
};

// The navigation between the game's screens. It also reports each navigation to the tutorial.
class TallowNavigationManager final : public NavigationManager, public INavigationService {
  public:
    // Requests a transition, for code that has no INavigationService. Does nothing between a reset and the
    // next boot.
    static void HandleNavigation(std::string_view transitionName);

    bool HandleNavigationRequest(std::string_view transitionName) override;
    void AddNavSpace(const StatelyNavSpaceModel& navSpaceModel) override;
    void RegisterNavigationRoot(Engine::SceneObject& navigationRoot) override;

    // Offers the event to the HierarchicalNavigationStates that have been entered, the newest first, until
    // one of them handles it. Returns whether one has.
    bool TriggerHierarchicalStateEvent(const StateEvent& event);
    template <class T>
    T* GetActiveNavigationState() const {
        for (HierarchicalNavigationState* state : _hierarchicalStateStack)
            if (T* found = dynamic_cast<T*>(state)) return found;
        return nullptr;
    }

  private:
    void OnStateEntered(StatelyState& state);
    void OnStateUnloaded(StatelyState& state);
    void PlaceNavSpacesUnderRoot();

    std::vector<Engine::Ref<HierarchicalNavigationState>> _hierarchicalStateStack;
    Engine::Ref<Engine::SceneObject> _rootStateMachine;
};

// Lists the navigation spaces. As a step of the boot, it adds them to the INavigationService. Deeplinks can
// only lead to states of the first space.
class TallowNavigationBehaviour final : public Larkhill::GameComponent, public IInitializable {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_navSpaces", &T::_navSpaces);
    }

    const std::vector<StatelyNavSpaceModel>& ReadOnlyNavSpaces() const { return _navSpaces; }
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    INavigationService* _navigationService = nullptr;
    std::vector<StatelyNavSpaceModel> _navSpaces;
};

// The object above all navigation spaces. It updates the navigation in each frame.
class NavigationRoot final : public Larkhill::GameComponent, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnFrame(float dt) override;

  private:
    INavigationService* _navigationService = nullptr;
};

}  // namespace Tallow
