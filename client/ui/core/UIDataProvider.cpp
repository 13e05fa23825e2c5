/*
 * Connects a provider's methods with actions. Listeners for plain actions are stored here and also
 * added to the shared registry, which calls them. Handlers for data actions are stored only here,
 * and HandleOwnModelDataAction looks them up by name. OnDispose takes back both kinds.
 */
#include "client/ui/core/UIDataProvider.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "client/foundation/log/TallowLog.h"
#include "engine/core/TypeName.h"

namespace Tallow {

// The registry is still null in the constructor, so add listeners later, such as in Initialize.
INJECT_FIELDS(UIDataProvider, UIDataProviderBase, _actionRegistry)

void UIDataProvider::AddActionListener(std::string_view actionName, const Larkhill::Delegate& listener) {
    // Checked before anything is stored, so a refused listener changes neither this list nor the
    // registry.
    if (std::ranges::count(_actionHandlers, actionName, &ActionHandler::actionName))
        throw std::logic_error(fmt::format("{} already listens to the action {}", TypeName(), actionName));
    _actionHandlers.push_back({std::string(actionName), listener});
    _actionRegistry->AddActionListener(actionName, listener);
}

void UIDataProvider::RemoveActionListener(std::string_view actionName) {
    auto handler = std::ranges::find(_actionHandlers, actionName, &ActionHandler::actionName);
    if (handler == _actionHandlers.end()) return;
    // The registry needs the stored listener, so it comes before the erase.
    _actionRegistry->RemoveActionListener(actionName, handler->listener);
    _actionHandlers.erase(handler);
}

void UIDataProvider::SetActionContext(std::string_view actionName, ActionContextValue value) {
    _actionRegistry->SetActionContext(actionName, value);
}

void UIDataProvider::AddDataActionHandler(DataActionHandler handler) {
    if (std::ranges::count(_dataActionHandlers, handler.actionName, &DataActionHandler::actionName))
        throw std::logic_error(
            fmt::format("{} already handles the data action {}", TypeName(), handler.actionName));
    _dataActionHandlers.push_back(std::move(handler));
}

void UIDataProvider::RemoveDataActionListener(std::string_view actionName) {
    std::erase_if(_dataActionHandlers,
                  [&](const DataActionHandler& handler) { return handler.actionName == actionName; });
}

bool UIDataProvider::HandleOwnModelDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                                              ActionParams actionParams) {
    auto found = std::ranges::find(_dataActionHandlers, actionName, &DataActionHandler::actionName);
    // Names without a handler here are left to the base class.
    if (found == _dataActionHandlers.end())
        return UIDataProviderBase::HandleOwnModelDataAction(key, model, actionName, actionParams);

    const DataActionHandler handler = *found;  // a copy, since the handler may remove itself
    const FoundModel target = model.Resolve(handler.cast, nullptr);
    // Keeps the target in memory until the handler returns, even if the handler drops the other
    // references to it.
    const ModelRef<ModelBase> kept(target.model);
    if (target.typed)
        handler.call(key, target.typed, actionParams);
    else
        TallowLog::Error(LogCategory::Gameplay,
                         fmt::format("Action {} passed model of {}. Expected {}", actionName,
                                     model.TypeName(), Engine::TypeName(*handler.expected)),
                         this);
    // A model of the wrong class also counts as handled, so the base class isn't asked.
    return true;
}

void UIDataProvider::OnDispose() {
    // The registry outlives this provider's interest in it, so each listener is removed there by
    // name before the base class disposes the rest.
    for (const ActionHandler& handler : std::exchange(_actionHandlers, {}))
        _actionRegistry->RemoveActionListener(handler.actionName, handler.listener);
    _dataActionHandlers.clear();
    UIDataProviderBase::OnDispose();
}

}  // namespace Tallow
