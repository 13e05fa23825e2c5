#include "client/ui/widgets/ActionSources.h"

#include <algorithm>

#include "client/foundation/injection/Injector.h"
#include "client/ui/containers/RelativeBindingContainer.h"
#include "client/ui/core/ActionDispatchers.h"
#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

void SendAction(std::string_view actionName, ActionParams actionParams) {
    if (actionName.empty()) return;
    if (auto* registry = Larkhill::FindService<IUIActionRegistry>())
        ActionDispatcher(*registry, actionName).TriggerAction(actionParams);
}

void MoveClickListener(Engine::Ref<Engine::Button>& button, Engine::Button* newButton,
                       const Engine::LiveObject& owner, std::function<void()> onClick) {
    if (button) button->Clicked.StopListening(owner);
    button = newButton;
    if (button) button->Clicked.Listen(owner, std::move(onClick));
}

INJECT_FIELDS(GatedActionSource, GameComponent, _allowDenyList)

// False if a tutorial locks the target id of this object. An object without a target id is always allowed, so
// that error dialogs can be closed during a tutorial.
bool GatedActionSource::IsAllowed() const {
    return !_allowDenyList || _allowDenyList->IsObjectAllowed(Object()) ||
           std::ranges::all_of(Object().GetAll<TutorialTargetId>(),
                               [](const TutorialTargetId* target) { return target->ID().empty(); });
}

AUTHORED(ActionSource);
AUTHORED(ActionButton);

void ActionSource::FireAction() {
    OnInteractAttempted(nullptr);
    if (!IsAllowed()) return;
    const Engine::Ref<ActionSource> self(this);
    SendAction(_actionName);
    if (self) OnInteractSucceeded(nullptr);
}

void ActionButton::SetButton(Engine::Button* button) {
    MoveClickListener(_button, button, *this, [this] { OnClick(); });
}

AUTHORED(DataActionSource);
AUTHORED(DataActionButton);
INJECT_FIELDS(DataActionSource, GatedActionSource, _dataProvidingService)

void DataActionSource::SetValues(Engine::Component* binder, std::string actionName) {
    _binder = binder;
    _actionName = std::move(actionName);
}

const UIDataKeyRoot* DataActionSource::GetDataKey() const { return RelativeBindingUtils::DataKeyOf(_binder); }

void DataActionSource::FireAction() {
    if (!_dataProvidingService || _actionName.empty()) return;
    OnInteractAttempted(nullptr);
    const UIDataKeyRoot* key = GetDataKey();
    if (!key || !IsAllowed()) return;
    const Engine::Ref<DataActionSource> self(this);
    DataActionDispatcher(*_dataProvidingService, _actionName, *key).TriggerAction(GetActionParams());
    if (self) OnInteractSucceeded(nullptr);
}

void DataActionButton::SetButton(Engine::Button* button) {
    MoveClickListener(_button, button, *this, [this] { FireAction(); });
}

}  // namespace Tallow
