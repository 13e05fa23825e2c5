#pragma once

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/deeplinks/actions/NavigationActionProcessor.h"
#include "client/meta/deeplinks/hooks/DeeplinkUiDataManager.h"

namespace Tallow {

// Waits for the hook of a UI element (see DeeplinkUiHooks.cpp), and then has the element brought into view.
// Subscribes to the hooks' events as soon as it is created, because an earlier action of the deeplink opens
// the element's screen.
template <class Info>
class UiNavigationAction final : public NavigationAction {
    INJECTABLE(NavigationAction, _gameEvents, _dataManager, _routines, _namedValues);

  public:
    explicit UiNavigationAction(NavigationActionData item) : _item(std::move(item)) {}

  private:
    void PostConstruct() override {
        Subscribe<&UiNavigationAction::OnHooksActivated>(_gameEvents, Info::ActivatedEvent, this);
        Subscribe<&UiNavigationAction::OnHooksReady>(_gameEvents, Info::ReadyEvent, this);
    }

    void Process() override {
        if (_isHookReady) return DeeplinkToHook();
        _isWaiting = true;
        if (_hookData) return WatchHook();
        _wait = _routines->DelayAction(
            {this, &UiNavigationAction::GiveUp},
            _namedValues->FloatValue(NamedFloats::DeeplinkActionWaitForUiToLoadInSeconds));
    }

    void OnHooksActivated(const Info& hookData) {
        if (hookData.Id != _item.Id) return;
        if (!_isHookReady) _hookData = hookData;
        if (_isWaiting) WatchHook();
    }

    void OnHooksReady(const Info& hookData) {
        if (hookData.Id != _item.Id) return;
        _hookData = hookData;
        _isHookReady = true;
        if (_isWaiting) DeeplinkToHook();
    }

    // Waits until the hook is ready, however long that takes. Gives up only if the hook is destroyed or
    // inactive.
    void WatchHook() {
        _wait.Stop();
        if (!_hookData->Hook || !_hookData->Hook->IsActive()) return GiveUp();
        _wait = _routines->DelayActionOneFrame({this, &UiNavigationAction::WatchHook});
    }

    void GiveUp() {
        StopWaiting();
        OnActionCompleted(false, "No " + KindName() + " event fired is enabled with Id: " + _item.Id +
                                     ", Type: " + _item.Type);
    }

    void DeeplinkToHook() {
        StopWaiting();
        _dataManager->DeeplinkToHook(*_hookData, {this, &UiNavigationAction::OnHookActionComplete});
    }

    void OnHookActionComplete(bool status) {
        if (status) _gameEvents->Broadcast(Info::InvokedEvent, *_hookData);
        OnActionCompleted(status, KindName() + (status ? " Action Completed" : " Failed"));
    }

    void StopWaiting() {
        _isWaiting = false;
        _wait.Stop();
    }

    static std::string KindName() { return Larkhill::EnumUtil::ToString(Info::Type); }

    GameEventManager* _gameEvents = nullptr;
    DeeplinkUiDataManager<Info>* _dataManager = nullptr;
    RoutineCreator* _routines = nullptr;
    const INamedValueService* _namedValues = nullptr;

    const NavigationActionData _item;
    std::optional<Info> _hookData;
    bool _isHookReady = false;
    bool _isWaiting = false;
    Engine::RoutineHandle _wait;
};

using UiScrollNavigationAction = UiNavigationAction<DeeplinkUiScrollInfo>;
using UiPositionNavigationAction = UiNavigationAction<RoamlyMapsUiNavigationInfo>;

}  // namespace Tallow
