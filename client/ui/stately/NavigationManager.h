#pragma once

#include "client/ui/stately/INavigationService.h"
#include "client/ui/stately/StatelyManager.h"

namespace Tallow {

// A navigation space: a part of the screen with its own tree of states, such as the popups over the screens.
// Each space has its own active state.
class Navspace {
  public:
    std::string ID;
    int32_t EventPriority = 0;
    StatelyManager Manager;
    Engine::Ref<StatelyState> LastActiveState;

    StatelyState* GetCurrentState() const { return Manager.Active(); }
    StatelyStateMachine* GetRootState() { return Manager.Navigator().Root(); }
};

class NavigationManager : public Larkhill::Object, public virtual INavigationManager {
  public:
    StatelyManager& AddNavspace(std::string navspaceId, StatelyStateMachine& layerStateMachine,
                                int32_t eventPriority, bool allowsBacktracking);
    // Returns the spaces, sorted by priority. The lowest priority comes first.
    const std::vector<std::unique_ptr<Navspace>>& Navspaces() const { return _navspaces; }
    std::string GetStatelyInfo() const;  // a line for each space: the path of its active state

    bool IsInTransition() const override { return _isInTransition; }
    bool HandleNavigationRequest(std::string_view transitionName) override;
    void MakeWay() override { NavigationManager::HandleNavigationRequest("make_way"); }
    bool DispatchStateEvent(int32_t eventId, ActionParams eventParameters = {}) override;
    Navspace* GetNavspace(std::string_view navspaceId) const override;
    StatelyState* GetCurrentState(std::string_view navspaceId) const override;
    void Update(float deltaTime) override;

  private:
    bool CanProcessTransition(std::string_view transitionName) const;
    void ProcessQueue();
    void OnNavigationComplete(StatelyState& state);
    void CompleteTransition();

    std::vector<std::unique_ptr<Navspace>> _navspaces;
    std::deque<std::string> _requestQueue;
    std::string _lastEntered;  // the name of the state that was entered last
    bool _isInTransition = false;
};

}  // namespace Tallow
