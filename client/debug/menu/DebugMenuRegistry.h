#pragma once

#include <map>
#include <memory>

#include "client/debug/menu/DebugMenuCommand.h"
#include "client/foundation/events/Event.h"

namespace Brindle::DebugMenu {

// Keep this pointer while you run a command, because the command may replace or remove itself.
using CommandPtr = std::shared_ptr<const DebugMenuCommand>;

// Holds all commands of the debug menu, by their paths. The process has one registry, which survives soft
// reboots.
class DebugMenuRegistry {
  public:
    static constexpr int32_t UnassignedSortOrder = 10000;

    static DebugMenuRegistry& Instance();

    // Adds a command to the menu, or replaces the command that has the same path.
    void Add(const Larkhill::Object& owner, const PathString& path, DebugMenuCommand::Function handler,
             DebugMenuCommandOptions options);
    void Unregister(const PathString& path);
    void UnregisterAll(const Larkhill::Object& owner);
    void DropEnded();

    CommandPtr GetDebugMenuCommand(const PathString& path) const;  // null if no command has the path
    const std::map<PathString, CommandPtr>& Entries();

    // Runs a command as if it was chosen in the menu. Does nothing if no command has the path.
    void InvokeSimpleCommand(const PathString& path) const;
    void InvokeParameterizedCommand(const PathString& path, const DebugValue& value) const;

    // Within a level of the menu, entries with a lower order come first.
    void SetSortOrder(const PathString& path, int32_t order) { _sortOrders[path] = order; }
    int32_t GetSortOrder(const PathString& path) const;

    Larkhill::Event<const CommandPtr&> OnDebugOptionAdded;
    Larkhill::Event<const CommandPtr&> OnDebugOptionRemoved;

  private:
    void UnregisterIf(const std::function<bool(const DebugMenuCommand&)>& isToGo);

    std::map<PathString, CommandPtr> _entries;
    std::map<PathString, int32_t> _sortOrders;
};

template <class Result, class... Parameters>
struct HandlerOf {
    using Type = std::function<Result(std::remove_cvref_t<Parameters>...)>;
};
template <class Result, class... Parameters>
HandlerOf<Result, Parameters...> DeduceHandler(std::function<Result(Parameters...)>);

template <class Function>
DebugMenuCommand::Function ToHandler(Function function) {
    using Handler = typename decltype(DeduceHandler(std::function(function)))::Type;
    return DebugMenuCommand::Function(std::in_place_type<Handler>, std::move(function));
}

// Puts a function or a method of the owner into the menu, until the owner or this boot ends:
//
//     void()                                          a button
//     void(int32_t | float | bool | std::string)      an input with "Apply"; with a DataProvider, a choice
//     std::string()                                   a text that refreshes itself
template <class Function>
    requires(!std::is_member_function_pointer_v<Function>)
void Register(const Larkhill::Object* owner, const PathString& path, Function function,
              DebugMenuCommandOptions options = {}) {
    DebugMenuRegistry::Instance().Add(*owner, path, ToHandler(std::move(function)), std::move(options));
}

template <class Owner, class Class, class Result, class... Parameters>
void Register(Owner* owner, const PathString& path, Result (Class::*method)(Parameters...),
              DebugMenuCommandOptions options = {}) {
    Register(
        owner, path, [=](Parameters... values) { return (owner->*method)(values...); }, std::move(options));
}

template <class Owner, class Class, class Result, class... Parameters>
void Register(Owner* owner, const PathString& path, Result (Class::*method)(Parameters...) const,
              DebugMenuCommandOptions options = {}) {
    Register(
        owner, path, [=](Parameters... values) { return (owner->*method)(values...); }, std::move(options));
}

}  // namespace Brindle::DebugMenu
