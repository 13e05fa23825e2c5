#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <variant>

#include "client/debug/menu/PathString.h"
#include "client/foundation/injection/Object.h"

namespace Brindle::DebugMenu {

enum class DebugMenuCommandType { SimpleAction, ParamAction, ToggleGroup, Label };

using DebugValue = std::variant<int32_t, float, bool, std::string>;

// How a command is shown. Name only what differs: {.Min = 1, .Max = 9, .DefaultValue = 3}.
struct DebugMenuCommandOptions {
    std::optional<double> Min = {}, Max = {};        // of a number; a whole one with both gets a slider
    std::optional<DebugValue> DefaultValue = {};     // what the input shows first
    std::function<std::string()> DynamicLabel = {};  // stands behind the name on its button
    std::function<std::vector<std::string>()> DataProvider = {};  // makes a text parameter a choice of these
    std::function<std::string()> DynamicValue = {};               // the choice that is in force
    float RefreshInterval = 1;                                    // seconds between two readings of a label
    bool IsRenderedOnScreen = true;                               // else it can only be run by its path
};

// A function in the menu. Its signature says what kind of entry it gets.
struct DebugMenuCommand {
    using Action = std::function<void()>;
    template <class Value>
    using ParamAction = std::function<void(Value)>;
    using Label = std::function<std::string()>;
    using Function = std::variant<Action, ParamAction<int32_t>, ParamAction<float>, ParamAction<bool>,
                                  ParamAction<std::string>, Label>;

    PathString Path;
    Function Handler;
    DebugMenuCommandOptions Options;
    Larkhill::ObjectHandle Owner;
    uint32_t Generation;

    DebugMenuCommandType CommandType() const;
    bool HasEnded() const;  // with its owner, or with the boot in which it was registered

    // The value that its input shows first, of the parameter's type and within its bounds. None without a
    // parameter.
    std::optional<DebugValue> InitialValue() const;

    // Both throw std::invalid_argument if it is a command of another kind.
    void Run(const std::optional<DebugValue>& value = {}) const;
    std::string Read() const;
};

std::string ToText(const DebugValue& value);  // truth values as "True" and "False"

}  // namespace Brindle::DebugMenu
