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
    std::optional<double> Min = {}, Max = {};        // for numbers; an integer with both bounds gets a slider
    std::optional<DebugValue> DefaultValue = {};     // the input's initial value
    std::function<std::string()> DynamicLabel = {};  // shown after the name on the button
    std::function<std::vector<std::string>()> DataProvider = {};  // returns the choices for a text parameter
    std::function<std::string()> DynamicValue = {};               // returns the current choice
    float RefreshInterval = 1;                                    // seconds between two updates of a label
    bool IsRenderedOnScreen = true;                               // false: can only be run by its path
};

// A command in the menu. The type of its Handler decides whether it is shown as a button, an input or a
// label. If the Handler takes a text and there is a DataProvider, the command is shown as a choice.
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
    // True once the command's owner has ended, or once the boot in which the command was registered has
    // ended.
    bool HasEnded() const;

    // Returns the input's initial value, which has the parameter's type and lies within its bounds. Returns
    // nullopt if the command has no parameter.
    std::optional<DebugValue> InitialValue() const;

    // Run executes a command, and Read returns the text of a label. Run throws std::invalid_argument for a
    // label, or if `value` has the wrong type. Read throws std::invalid_argument for any command that is not
    // a label.
    void Run(const std::optional<DebugValue>& value = {}) const;
    std::string Read() const;
};

std::string ToText(const DebugValue& value);  // a bool becomes "True" or "False"

}  // namespace Brindle::DebugMenu
