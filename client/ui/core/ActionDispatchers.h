#pragma once

#include <functional>

#include "client/ui/core/ActionContext.h"
#include "client/ui/core/ActionParams.h"
#include "client/ui/core/UIDataKey.h"

namespace Tallow {

class IUIActionRegistry;
class IUIDataProvidingService;

// Sends one action for a control, and between FetchContext and ReleaseContext tells it whether that can be
// used. To send an action once: ActionDispatcher(*_registry, "Buy").TriggerAction({5}).
class IActionDispatcher : public Larkhill::Object {
  public:
    using ActionContextChangeDelegate = std::function<void(ActionContext&)>;

    virtual void TriggerAction(ActionParams actionParams = {}) = 0;
    virtual void FetchContext() = 0;  // the callback hears the present state at once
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

// For an action that is known by its name alone.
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

// For an action on the model at a key. The key stays its owner's, so a new prefix counts at once.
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
