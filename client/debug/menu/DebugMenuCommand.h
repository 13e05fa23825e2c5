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

// The options of a command. Set only what differs from the defaults: {.Min = 1, .Max = 9, .DefaultValue = 3}.
struct DebugMenuCommandOptions {
    std::optional<double> Min = {}, Max = {};        // of a number; an integer with both gets a slider
    std::optional<DebugValue> DefaultValue = {};     // the input's initial value
    std::function<std::string()> DynamicLabel = {};  // shown after the name on the button
    std::function<std::vector<std::string>()> DataProvider = {};  // offers these texts for a text parameter
    std::function<std::string()> DynamicValue = {};               // the current choice
    float RefreshInterval = 1;                                    // seconds between two readings of a label
    bool IsRenderedOnScreen = true;                               // false: can only be run by its path
};

// A command in the menu. The signature of its function decides what kind of entry it gets.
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

    // The input's initial value, of the parameter's type and within its bounds. Nullopt without a parameter.
    std::optional<DebugValue> InitialValue() const;

    // Run and Read throw std::invalid_argument if the command is of another kind.
    void Run(const std::optional<DebugValue>& value = {}) const;
    std::string Read() const;
};

std::string ToText(const DebugValue& value);  // a bool becomes "True" or "False"

}  // namespace Brindle::DebugMenu
