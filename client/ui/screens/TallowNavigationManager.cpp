#include "client/ui/screens/TallowNavigationManager.h"

#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TallowNavigationBehaviour);
AUTHORED(NavigationRoot);
INJECT_FIELDS(TallowNavigationBehaviour, GameComponent, _navigationService)
INJECT_FIELDS(NavigationRoot, GameComponent, _navigationService)

void HierarchicalNavigationState::DoTransition(std::string_view transitionName) {
    TallowNavigationManager::HandleNavigation(transitionName);
}

void TallowNavigationManager::HandleNavigation(std::string_view transitionName) {
    if (auto* navigation = Larkhill::FindService<INavigationService>())
        navigation->HandleNavigationRequest(transitionName);
}

bool TallowNavigationManager::HandleNavigationRequest(std::string_view transitionName) {
    if (transitionName.empty()) {
        TallowLog::Error(LogCategory::Ui,
                         "[TallowNavigationManager] Attempted to navigate without a transition name.");
        return false;
    }
    if (transitionName == "enter_settings") NotifyTutorial("EnteringSettings");
    if (auto* tutorial = Larkhill::FindService<ITutorialScriptManager>())
        tutorial->NotifyNavigationStartToCancelTimers();
    return NavigationManager::HandleNavigationRequest(transitionName);
}

void TallowNavigationManager::AddNavSpace(const StatelyNavSpaceModel& model) {
    StatelyNavigator& navigator =
        AddNavspace(model.NavSpaceId, *model.NavSpaceStateMachine, model.EventPriority, true).Navigator();
    Subscribe<&TallowNavigationManager::OnStateEntered>(navigator.StateEntered, this);
    Subscribe<&TallowNavigationManager::OnStateUnloaded>(navigator.StateUnloaded, this);
    PlaceNavSpacesUnderRoot();
}

void TallowNavigationManager::RegisterNavigationRoot(Engine::SceneObject& navigationRoot) {
    _rootStateMachine = navigationRoot;
    PlaceNavSpacesUnderRoot();
}

void TallowNavigationManager::PlaceNavSpacesUnderRoot() {
    if (!_rootStateMachine) return;
    for (const auto& space : Navspaces())
        space->GetRootState()->Object().SetParent(_rootStateMachine);
}

void TallowNavigationManager::OnStateEntered(StatelyState& state) {
    NotifyTutorial("StatelyStateEnter");
    if (auto* behaviour = state.GetBehaviour<HierarchicalNavigationState>())
        _hierarchicalStateStack.emplace_back(behaviour);
}

void TallowNavigationManager::OnStateUnloaded(StatelyState& state) {
    std::erase(_hierarchicalStateStack, state.GetBehaviour<HierarchicalNavigationState>());
}

bool TallowNavigationManager::TriggerHierarchicalStateEvent(const StateEvent& event) {
    for (HierarchicalNavigationState* state :
         std::vector(_hierarchicalStateStack.rbegin(), _hierarchicalStateStack.rend()))
        if (state && state->OnEvent(event)) return true;
    return false;
}

void TallowNavigationBehaviour::Initialize(Larkhill::Callback<> onInitialized) {
    for (const StatelyNavSpaceModel& model : _navSpaces)
        _navigationService->AddNavSpace(model);
    onInitialized();
}

void NavigationRoot::Initialize(Larkhill::Callback<> onInitialized) {
    _navigationService->RegisterNavigationRoot(Object());
    onInitialized();
}

void NavigationRoot::OnFrame(float dt) {
    // In tests, this object may outlive the services. Then don't update the navigation, because a screen that
    // is being loaded would look for them.
    if (_navigationService && _navigationService == Larkhill::FindService<INavigationService>())
        _navigationService->Update(dt);
}

}  // namespace Tallow
