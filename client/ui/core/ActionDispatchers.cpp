#include "client/ui/core/ActionDispatchers.h"

#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/core/UIActionRegistry.h"

namespace Tallow {

void IActionDispatcher::HookInto(ActionContextRef context) {
    if (context == _currentActionContext) return;
    ReleaseContext();
    _currentActionContext = context;
    if (!context || !_contextChangedDeferredCallback) return;
    Subscribe<&IActionDispatcher::OnContextChanged>(context->ContextChangedDeferred, this);
    OnContextChanged(*context);
}

void IActionDispatcher::ReleaseContext() {
    if (ActionContextRef context = std::exchange(_currentActionContext, nullptr))
        Unsubscribe<&IActionDispatcher::OnContextChanged>(context->ContextChangedDeferred, this);
}

void ActionDispatcher::TriggerAction(ActionParams actionParams) {
    _actionRegistry.TriggerAction(ActionName, actionParams);
}

void ActionDispatcher::FetchContext() { HookInto(_actionRegistry.GetActionContext(ActionName)); }

void DataActionDispatcher::TriggerAction(ActionParams actionParams) {
    _service.HandleDataAction(_dataKey.GetFullKey(), ActionName, actionParams);
}

void DataActionDispatcher::FetchContext() {
    if (!_dataKey.Empty()) HookInto(_service.TryGetActionContext(_dataKey.GetFullKey(), ActionName));
}

}  // namespace Tallow
