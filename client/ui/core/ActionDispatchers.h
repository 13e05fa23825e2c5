#pragma once

#include <functional>

#include "client/ui/core/ActionContext.h"
#include "client/ui/core/ActionParams.h"
#include "client/ui/core/UIDataKey.h"

namespace Tallow {

class IUIActionRegistry;
class IUIDataProvidingService;

// Sends an action for a control. Between FetchContext and ReleaseContext it also tells the control, through
// the callback, whether the action can be used. To send an action just once, write
// ActionDispatcher(*_registry, "Buy").TriggerAction({5}).
class IActionDispatcher : public Larkhill::Object {
  public:
    using ActionContextChangeDelegate = std::function<void(ActionContext&)>;

    virtual void TriggerAction(ActionParams actionParams = {}) = 0;
    // Tells the control at once whether the action can be used, and again after each change, until
    // ReleaseContext is called.
    virtual void FetchContext() = 0;
    void ReleaseContext();
    ActionContext* CurrentActionContext() const { return _currentActionContext.get(); }

    std::string ActionName;

  protected:
    IActionDispatcher(std::string_view actionName, ActionContextChangeDelegate onContextChanged)
        : ActionName(actionName), _contextChangedDeferredCallback(std::move(onContextChanged)) {}
    void HookInto(ActionContextRef context);

  private:
    void OnContextChanged(ActionContext& context) { _contextChangedDeferredCallback(context); }

    ActionContextRef _currentActionContext;
    ActionContextChangeDelegate _contextChangedDeferredCallback;
};

// Sends an action to the listeners that the IUIActionRegistry has under its name.
class ActionDispatcher final : public IActionDispatcher {
  public:
    ActionDispatcher(IUIActionRegistry& registry, std::string_view actionName,
                     ActionContextChangeDelegate onContextChanged = {})
        : IActionDispatcher(actionName, std::move(onContextChanged)), _actionRegistry(registry) {}

    void TriggerAction(ActionParams actionParams = {}) override;
    void FetchContext() override;

  private:
    IUIActionRegistry& _actionRegistry;
};

// Sends a data action to the model at a key. It keeps a reference to its owner's key, so it follows the
// changes of the key's prefix.
class DataActionDispatcher final : public IActionDispatcher {
  public:
    DataActionDispatcher(IUIDataProvidingService& service, std::string_view actionName,
                         const UIDataKeyRoot& dataKey, ActionContextChangeDelegate onContextChanged = {})
        : IActionDispatcher(actionName, std::move(onContextChanged)), _service(service), _dataKey(dataKey) {}

    void TriggerAction(ActionParams actionParams = {}) override;
    void FetchContext() override;

  private:
    IUIDataProvidingService& _service;
    const UIDataKeyRoot& _dataKey;
};

}  // namespace Tallow
