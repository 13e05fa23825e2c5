#include "client/debug/menu/DebugMenuCommand.h"

#include <fmt/format.h>

#include <stdexcept>

#include "client/foundation/injection/Generation.h"

namespace Brindle::DebugMenu {

namespace {

double NumberOf(const DebugValue& value) {
    if (auto* whole = std::get_if<int32_t>(&value)) return *whole;
    if (auto* fraction = std::get_if<float>(&value)) return *fraction;
    return std::get<bool>(value);
}

template <class Value>
bool Takes(const DebugMenuCommand& command) {
    return std::holds_alternative<DebugMenuCommand::ParamAction<Value>>(command.Handler);
}

}  // namespace

DebugMenuCommandType DebugMenuCommand::CommandType() const {
    if (std::holds_alternative<Action>(Handler)) return DebugMenuCommandType::SimpleAction;
    if (std::holds_alternative<Label>(Handler)) return DebugMenuCommandType::Label;
    return Takes<std::string>(*this) && Options.DataProvider ? DebugMenuCommandType::ToggleGroup
                                                             : DebugMenuCommandType::ParamAction;
}

bool DebugMenuCommand::HasEnded() const {
    return Generation != Larkhill::Generation::Number() || !Owner.Get();
}

std::optional<DebugValue> DebugMenuCommand::InitialValue() const {
    if (Takes<std::string>(*this)) return Options.DefaultValue ? ToText(*Options.DefaultValue) : "";
    double number = NumberOf(Options.DefaultValue.value_or(0));
    number = std::min(number, Options.Max.value_or(number));
    number = std::max(number, Options.Min.value_or(number));
    if (Takes<int32_t>(*this)) return int32_t(number);
    if (Takes<float>(*this)) return float(number);
    if (Takes<bool>(*this)) return number != 0;
    return std::nullopt;
}

void DebugMenuCommand::Run(const std::optional<DebugValue>& value) const {
    auto runWith = [this]<class Value>(const Value& argument) {
        if (Takes<Value>(*this)) return std::get<ParamAction<Value>>(Handler)(argument);
        throw std::invalid_argument(Path.StringValue() + " does not take the value " + ToText(argument));
    };
    if (value) return std::visit(runWith, *value);
    if (auto* action = std::get_if<Action>(&Handler)) return (*action)();
    throw std::invalid_argument(Path.StringValue() + " is no simple action");
}

std::string DebugMenuCommand::Read() const {
    if (auto* label = std::get_if<Label>(&Handler)) return (*label)();
    throw std::invalid_argument(Path.StringValue() + " is no label");
}

std::string ToText(const DebugValue& value) {
    if (auto* truth = std::get_if<bool>(&value)) return *truth ? "True" : "False";
    return std::visit([](const auto& held) { return fmt::format("{}", held); }, value);
}

}  // namespace Brindle::DebugMenu
