#include "client/debug/menu/DebugMenuRegistry.h"

#include "client/foundation/injection/Generation.h"

namespace Brindle::DebugMenu {

DebugMenuRegistry& DebugMenuRegistry::Instance() {
    static DebugMenuRegistry& registry = *new DebugMenuRegistry;
    return registry;
}

void DebugMenuRegistry::Add(const Larkhill::Object& owner, const PathString& path,
                            DebugMenuCommand::Function handler, DebugMenuCommandOptions options) {
    const CommandPtr command = std::make_shared<const DebugMenuCommand>(DebugMenuCommand{
        path, std::move(handler), std::move(options), owner.Handle(), Larkhill::Generation::Number()});
    _entries[path] = command;
    OnDebugOptionAdded(command);
}

void DebugMenuRegistry::Unregister(const PathString& path) {
    if (auto entry = _entries.extract(path)) OnDebugOptionRemoved(entry.mapped());
}

void DebugMenuRegistry::UnregisterAll(const Larkhill::Object& owner) {
    UnregisterIf([handle = owner.Handle()](const auto& command) { return command.Owner == handle; });
}

void DebugMenuRegistry::DropEnded() { UnregisterIf(&DebugMenuCommand::HasEnded); }

void DebugMenuRegistry::UnregisterIf(const std::function<bool(const DebugMenuCommand&)>& isToGo) {
    std::vector<PathString> paths;
    for (const auto& [path, command] : _entries)
        if (isToGo(*command)) paths.push_back(path);
    for (const PathString& path : paths)
        Unregister(path);
}

CommandPtr DebugMenuRegistry::GetDebugMenuCommand(const PathString& path) const {
    const auto found = _entries.find(path);
    return found == _entries.end() || found->second->HasEnded() ? nullptr : found->second;
}

const std::map<PathString, CommandPtr>& DebugMenuRegistry::Entries() {
    DropEnded();
    return _entries;
}

void DebugMenuRegistry::InvokeSimpleCommand(const PathString& path) const {
    if (const CommandPtr command = GetDebugMenuCommand(path)) command->Run();
}

void DebugMenuRegistry::InvokeParameterizedCommand(const PathString& path, const DebugValue& value) const {
    if (const CommandPtr command = GetDebugMenuCommand(path)) command->Run(value);
}

int32_t DebugMenuRegistry::GetSortOrder(const PathString& path) const {
    const auto found = _sortOrders.find(path);
    return found == _sortOrders.end() ? UnassignedSortOrder : found->second;
}

}  // namespace Brindle::DebugMenu
