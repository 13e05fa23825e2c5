#include "client/ui/popups/PopupBase.h"

#include "client/foundation/lifecycle/ExitUtil.h"
#include "engine/anim/Animator.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

AUTHORED(DataBoundPopupBase);

bool PopupBase::Initialize(const PopupInitializationDetails& details) {
    Larkhill::Inject(*this);
    if (!std::exchange(_wasInitialized, true)) OnFirstInitialize();
    DefaultAction = details.DefaultAction;
    CloseAction = details.CloseAction;
    return true;
}

void PopupBase::CleanUp() {
    ++_showing;
    _isClosing = _areActionsComplete = false;
    DefaultAction = CloseAction = {};
}

void PopupBase::CloseAfter(Larkhill::Action<> action, bool skipAnimation) {
    const Engine::Lifecycle::Scope scope;
    // An action may withdraw the popup. By the time that the action returns, the object may be showing the
    // next request.
    const int showing = _showing;
    _isClosing = true;
    // The popup closes even if an action throws. If it stayed, it would never make way for an urgent popup.
    auto run = [this](Larkhill::Action<> each) {
        try {
            each();
        } catch (...) {
            Engine::Log::CurrentException("an action of the popup " + GetStringId());
        }
    };
    run(std::move(action));
    if (showing == _showing) run(std::exchange(CloseAction, {}));
    if (showing != _showing) return;
    _areActionsComplete = true;
    if (CurrentAnimationState() == UIAnimationStateBasic::Hidden) return PopupClosed(*this);
    Hide(skipAnimation);
}

void PopupBase::OnHideComplete() {
    if (CurrentAnimationState() != UIAnimationStateBasic::AnimatingOut) return;
    const bool isClosed = _areActionsComplete;
    PanelBase::OnHideComplete();
    if (isClosed) PopupClosed(*this);
}

// A closing popup still takes the back key, or else an impatient second press would go to what lies below.
bool PopupBase::CanHandleLayerEvent() const { return _isClosing || PanelBase::CanHandleLayerEvent(); }

bool PopupBase::HandleLayerEvent(int32_t eventId, ActionParams) {
    if (_isClosing) return true;
    using Response = AndroidBackButtonPopupResponse;
    const Response response = _androidBackButtonResponse;
    if (eventId != LayerEventId::BackButtonPressed) return false;
    if (response == Response::CloseWithDefaultAction) CloseWithDefaultAction();
    if (response == Response::Suspend) ExitUtil::Minimize();
    return response != Response::None;
}

BindingContainerImpl& DataBoundPopupBase::GetBindingContainerImplementation() {
    if (!_bindingContainer) _bindingContainer.emplace(Object(), false, false);
    return *_bindingContainer;
}

void DataBoundPopupBase::Show(bool skipAnimation) {
    GetBindingContainerImplementation().SetBindingEnabled(true);
    PopupBase::Show(skipAnimation);
}

void DataBoundPopupBase::OnHideComplete() {
    if (CurrentAnimationState() != UIAnimationStateBasic::AnimatingOut) return;
    GetBindingContainerImplementation().SetBindingEnabled(false);
    PopupBase::OnHideComplete();
}

}  // namespace Tallow
