/*
 * Keeps one entry for each action name, with its context and its listeners. Asking for a context,
 * setting it or adding a listener creates the entry, while the other methods leave unknown names
 * alone. A changed context enters the dirty list through MarkDirty, and waits there until Update
 * notifies its listeners.
 */
#include "client/ui/core/UIActionRegistry.h"

namespace Tallow {

UIActionRegistry::UIActionRegistryEntry& UIActionRegistry::GetEntry(std::string_view actionName) {
    auto [place, isNew] = _entries.try_emplace(std::string(actionName));
    UIActionRegistryEntry& entry = place->second;
    if (isNew) {
        entry.context = std::make_shared<ActionContext>();
        Subscribe<&UIActionRegistry::MarkDirty>(entry.context->ContextChanged, this);
    }
    return entry;
}

ActionContextRef UIActionRegistry::GetActionContext(std::string_view actionName) {
    return GetEntry(actionName).context;
}

void UIActionRegistry::SetActionContext(std::string_view actionName, ActionContextValue value) {
    GetEntry(actionName).context->SetContext(value);
}

void UIActionRegistry::AddActionListener(std::string_view actionName, const Larkhill::Delegate& listener) {
    UIActionListeners& listeners = GetEntry(actionName).listeners;
    if (!listeners.Contains(listener)) listeners.Add(listener);
}

void UIActionRegistry::RemoveActionListener(std::string_view actionName, const Larkhill::Delegate& listener) {
    if (auto entry = _entries.find(actionName); entry != _entries.end())
        entry->second.listeners.Remove(listener);
}

bool UIActionRegistry::HasActionListener(std::string_view actionName) const {
    const auto entry = _entries.find(actionName);
    return entry != _entries.end() && !entry->second.listeners.IsEmpty();
}

void UIActionRegistry::TriggerAction(std::string_view actionName, ActionParams actionParams) {
    // Listeners get the name stored in the map, which doesn't depend on the caller's text.
    if (auto entry = _entries.find(actionName); entry != _entries.end())
        entry->second.listeners.RaiseForEach(entry->first, actionParams);
}

void UIActionRegistry::Update() {
    // The list is emptied first, so a context that changes during this loop waits for the next
    // Update.
    for (ActionContext* context : std::exchange(_dirtyContexts, {}))
        context->DispatchDeferredChangeEvents();
}

}  // namespace Tallow
