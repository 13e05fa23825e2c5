#include "client/ui/screens/UINavigationState.h"

#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/ExitUtil.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/panels/PanelBase.h"
#include "client/ui/screens/BackButton.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(UINavigationState);
INJECT_FIELDS(UINavigationState, StatelyBehaviour, _panelService, _dataProvidingService, _navigationService,
              _namedValueService, _assetManager, _waitForNetworkScreen)

namespace {

std::vector<std::string> TextsOf(const UINavigationState::Addresses& addresses) {
    std::vector<std::string> texts;
    for (const Engine::AssetAddress& address : addresses)
        texts.push_back(address.value);
    return texts;
}

}  // namespace

template <class Item>
std::vector<Item> UINavigationState::WithConditional(
    std::vector<Item> items, const std::vector<ConditionalGroupingConfig<Item>>& groups) const {
    for (const ConditionalGroupingConfig<Item>& group : groups) {
        const std::vector<Item>& chosen =
            _namedValueService->IsEnabled(group.ConditionKey) ? group.WhenTrue : group.WhenFalse;
        items.insert(items.end(), chosen.begin(), chosen.end());
    }
    return items;
}

std::vector<std::string> UINavigationState::GetDesiredPanelsToLoad() const {
    return TextsOf(WithConditional(_panels, _conditionalPanels));
}

std::vector<std::string> UINavigationState::GetDesiredPanelsToUnload() const {
    return TextsOf(_panelsToDeactivate);
}

std::string_view UINavigationState::RequestedTransition() const {
    if (_androidBackButtonResponse != AndroidBackButtonStateResponse::NavigationAction) return {};
    return _backButtonAction;
}

// ---- Loading and showing

void UINavigationState::CreatePanelGroup() {
    _panelGroup.emplace(Id(), *_panelService, _dataProvidingService, GetDesiredPanelsToLoad(),
                        TextsOf(_lazyPanels));
    _panelGroup->AddSuspendedPanels(GetDesiredPanelsToUnload());
    _panelGroup->AddDataProviders(WithConditional(_dataProviders, _conditionalDataProviders));
    _navSpaceLoader.emplace(_assetManager);
}

void UINavigationState::ShowAhead() {
    if (!_panelGroup) CreatePanelGroup();
    if (_panelGroup->IsActive()) return;
    _panelGroup->Show();
    _loadingHold = _waitForNetworkScreen->Hold("PanelLoad");
    // If this asset fails to load, the loader logs that, and the state goes on without it.
    if (!_navSpaceAsset.value.empty())
        _navSpaceLoader->LoadAsset(_navSpaceAsset.value, {this, [](ResourceHandle) {}});
    Subscribe<&UINavigationState::OnPanelInSight>(_panelService->PanelComesIntoSight, this);
}

// Hides the wait screen as soon as all panels are in sight, because it would cover their transitions. The
// transitions themselves block touches.
void UINavigationState::OnPanelInSight() {
    if (IsInSight()) StopWaiting();
}

bool UINavigationState::IsInSight() const {
    return _panelGroup && _panelGroup->AreAllPanelsInSight() && !_navSpaceLoader->IsLoadingAsset();
}

void UINavigationState::StopWaiting() {
    _loadingHold.Release();
    Unsubscribe<&UINavigationState::OnPanelInSight>(_panelService->PanelComesIntoSight, this);
}

bool UINavigationState::IsDoneLoading() const {
    return _panelGroup && _panelGroup->AreAllPanelsShown() && !_navSpaceLoader->IsLoadingAsset();
}

void UINavigationState::OnStateEnter() {
    StopWaiting();
    for (const Engine::AssetAddress& address : _assetsToPreload)
        Preload(address.value);
}

void UINavigationState::Preload(const std::string& assetId) {
    ResourceLoadRequest request =
        _assetManager->GetAsset(assetId, {this, &UINavigationState::OnPreloaded}, {}, false);
    _pendingPreloads.push_back(std::move(request));
}

void UINavigationState::OnPreloaded(ResourceHandle handle) {
    const bool isNew = _successfulPreloads.insert(handle.Name()).second;
    // An asset that is no scene object stays loaded only while it has a handle. So its first handle is kept,
    // and only further handles are released.
    if (!handle.GO()) {
        if (!isNew) handle.Release();
        return;
    }
    for (const IBoundAssetSource* source :
         handle.GO()->GetAllBelow<IBoundAssetSource>(Engine::Include::Inactive))
        if (std::string id = source->BoundAssetId(); !id.empty() && !_successfulPreloads.contains(id))
            Preload(id);
    handle.Release();
}

// ---- Hiding and unloading

void UINavigationState::OnStateStartUnloading() {
    StopWaiting();
    _unloadStartTimestamp = Engine::Time::Real();
    if (_panelGroup) _panelGroup->Hide(false);
}

void UINavigationState::Withdraw() {
    StopWaiting();
    _navSpaceLoader->CancelAndReleaseAll();
    _panelGroup->Hide(false);
}

bool UINavigationState::IsDoneUnloading() const {
    return !_panelGroup || _panelGroup->AreAllPanelsHidden() ||
           Engine::Time::Real() - _unloadStartTimestamp > UnloadTimeout;
}

void UINavigationState::OnStateLeave() {
    for (ResourceLoadRequest& request : std::exchange(_pendingPreloads, {}))
        request.Cancel();
    if (!_panelGroup) return;
    _navSpaceLoader->CancelAndReleaseAll();
    _panelGroup->TeardownDataProviders();
}

void UINavigationState::OnDestroyed() {
    StopWaiting();
    if (_panelGroup) _panelGroup->Hide(true);
    OnStateLeave();
    _panelGroup.reset();
}

bool UINavigationState::HandleStateEvent(int32_t eventId, ActionParams) {
    if (eventId != NavigationStateEventId::BackButtonPressed || _navigationService->IsInTransition())
        return false;
    if (_androidBackButtonResponse == AndroidBackButtonStateResponse::Suspend) {
        ExitUtil::Minimize();
        return true;
    }
    if (_androidBackButtonResponse == AndroidBackButtonStateResponse::GameStateTransition) {
        Larkhill::Injector::Instance()->Get<IGameStateTransitions>()->TransitionToWithoutLoadingScreen(
            _backButtonGameStateTransition);
        return true;
    }
    const auto response = static_cast<AndroidBackButtonPanelResponse>(_androidBackButtonResponse);
    return !LacksBackButtonAction(response, _backButtonAction, "Stately State (" + Name() + ")") &&
           AnswerBackButton(response, _backButtonAction);
}

}  // namespace Tallow
