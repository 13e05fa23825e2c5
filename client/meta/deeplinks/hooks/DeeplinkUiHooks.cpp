// Hooks are components that announce UI elements, and their positions, to deeplinks.

#include <set>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/deeplinks/hooks/DeeplinkUiInfo.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/panels/IUIPanelService.h"
#include "client/ui/screens/UIPanel.h"
#include "client/ui/scrolling/ScrollRectExtensions.h"
#include "client/ui/scrolling/TallowScrollRect.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

class IDeeplinkUiHookIdentifier {
  public:
    virtual void OverrideDeeplinkElementId(const std::string& id) = 0;
};

// Announces a UI element to deeplinks, with two events. The activated event says that the element exists, and
// the ready event says where it is. Both are broadcast when the element appears or gets another id, and again
// when a deeplink asks for them. An element without an id or a domain is not announced.
template <class Info>
class BaseDeeplinkUiHook : public Larkhill::GameComponent, public IDeeplinkUiHookIdentifier {
    INJECTABLE(GameComponent, _gameEvents);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_hookData", &T::_hookData)("_hookInvokedEvent", &T::_hookInvokedEvent);
    }

    void OnEnabled() override {
        _hookData.Hook = this;
        Subscribe<&BaseDeeplinkUiHook::OnHooksReactivated>(
            _gameEvents, GameEvents::Deeplink::ReactivateDeeplinkUiHooks, this);
        Subscribe<&BaseDeeplinkUiHook::OnHookInvoked>(_gameEvents, Info::InvokedEvent, this);
        TriggerHookActivatedEvent(false);
        StartReadyBehavior();
    }

    void OnDisabled() override {
        _gameEvents->Unsubscribe(this);
        _activatedEventIds.clear();
        _readyEventIds.clear();
    }

    void OverrideDeeplinkElementId(const std::string& id) override {
        if (id == _hookData.Id) return;
        const bool wasReady = _readyEventIds.contains(_hookData.Id);
        _hookData.Id = id;
        if (!IsActive()) return;
        TriggerHookActivatedEvent(true);
        // If the hook was ready under its old id, the element's position is known. Otherwise find the
        // position first, because the element's row may just have been created.
        if (wasReady)
            TriggerHookReadyEvent(_hookData.Data);
        else
            StartReadyBehavior();
    }

  protected:
    virtual void StartReadyBehavior() = 0;  // finds the element's position, and triggers the ready event

    void TriggerHookReadyEvent(decltype(Info::Data) position) {
        if (!IsValid()) return;
        _hookData.Data = position;
        if (_readyEventIds.contains(_hookData.Id)) return;
        TriggerHookActivatedEvent(false);
        _readyEventIds.insert(_hookData.Id);
        _gameEvents->Broadcast(Info::ReadyEvent, _hookData);
    }

  private:
    bool IsValid() const {
        return !StringExtensions::IsNullOrWhiteSpace(_hookData.Id) &&
               _hookData.Domain != DeeplinkDomain::Invalid;
    }

    void TriggerHookActivatedEvent(bool allowRebroadcast) {
        if (!IsValid()) return;
        if (!_activatedEventIds.insert(_hookData.Id).second && !allowRebroadcast) return;
        _readyEventIds.erase(_hookData.Id);
        _gameEvents->Broadcast(Info::ActivatedEvent, _hookData);
    }

    void OnHooksReactivated(NavigationActionType actionType) {
        if (actionType != Info::Type) return;
        TriggerHookActivatedEvent(true);
        StartReadyBehavior();
    }

    void OnHookInvoked(const Info& invoked) {
        if (invoked.Id == _hookData.Id && invoked.Domain == _hookData.Domain) _hookInvokedEvent.Raise();
    }

    GameEventManager* _gameEvents = nullptr;
    Info _hookData;
    Engine::EventList<> _hookInvokedEvent;
    std::set<std::string> _activatedEventIds, _readyEventIds;
};

// Announces the position of its object on the town's map, so that a deeplink can move the camera there.
class RoamlyMapsUiNavigationHook final : public BaseDeeplinkUiHook<RoamlyMapsUiNavigationInfo> {
    void StartReadyBehavior() override { TriggerHookReadyEvent(Object().Position()); }
};
AUTHORED(RoamlyMapsUiNavigationHook);

// Announces an element of a scrolling list, so that a deeplink can scroll to it. The ready event is broadcast
// when the element's panel has finished its animation and the list's layout has settled.
class PanelScrollUiHook final : public BaseDeeplinkUiHook<DeeplinkUiScrollInfo> {
    INJECTABLE(BaseDeeplinkUiHook, _panelService);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        BaseDeeplinkUiHook::Fields(f);
        f("_scrollRect", &T::_scrollRect)("_waitForScrollStabilization", &T::_waitForScrollStabilization);
        f("_waitForPanelToAnimate", &T::_waitForPanelToAnimate)("_uiPanel", &T::_uiPanel);
    }

    void OnEnabled() override {
        if (_waitForPanelToAnimate && !_uiPanel) {
            TallowLog::Exception(
                LogCategory::Ui,
                std::runtime_error("PanelScrollUiHook Missing UIPanel Reference on " + Object().Name() +
                                   "! Please disable _waitForPanelToAnimate to use without panel."));
        }
        BaseDeeplinkUiHook::OnEnabled();
    }

    void OnDisabled() override {
        _settling.Stop();
        BaseDeeplinkUiHook::OnDisabled();
    }

  private:
    void StartReadyBehavior() override {
        if (!_scrollRect) {
            return TallowLog::Error(LogCategory::Ui,
                                    "PanelScrollUiHook cannot report Normalized Scroll Position! Missing "
                                    "TallowScrollRect reference!");
        }
        _settling.Stop();
        _settling = StartRoutine(ReportWhenSettled());
    }

    Engine::Routine ReportWhenSettled() {
        while (_waitForPanelToAnimate && _uiPanel &&
               !_panelService->IsPanelDisplayedAndNotAnimating(_uiPanel->GetStringId()))
            co_await Engine::NextFrame();
        if (_waitForScrollStabilization) co_await ScrollRectExtensions::WaitForStabilization();
        TriggerHookReadyEvent(
            ScrollRectExtensions::GetNormalizedPositionForChildInUsedAxis(*_scrollRect, &Object()));
    }

    const IUIPanelService* _panelService = nullptr;
    Engine::Ref<TallowScrollRect> _scrollRect;
    Engine::Ref<UIPanel> _uiPanel;
    bool _waitForScrollStabilization = true;
    bool _waitForPanelToAnimate = true;
    Engine::RoutineHandle _settling;
};
AUTHORED(PanelScrollUiHook);

// Sets the id of the deeplink hook on the same object to the text of the model.
class DeeplinkIdBinder final : public UIBinderBase<PrimitiveModel> {
    void Refresh() override {
        if (auto* hook = Object().Get<IDeeplinkUiHookIdentifier>())
            hook->OverrideDeeplinkElementId(DataContext() ? DataContext()->AsString() : "");
    }
};
AUTHORED(DeeplinkIdBinder);

}  // namespace Tallow
