#pragma once

#include <string_view>

namespace Tallow::UIDataProvidingConstants {

// The names of the children that lists, proxies and bounded numbers publish.
constexpr std::string_view ALL = "All", NAME = "Name", MIN = "Min", MAX = "Max", CURRENT = "Current",
                           COUNT = "Count", LIST = "List", RATIO = "Ratio", SELECTED_ITEM = "SelectedItem",
                           SOFT_MIN = "SoftMin", SOFT_MAX = "SoftMax", SOFT_MAX_RATIO = "SoftMaxRatio",
                           SOFT_MIN_RATIO = "SoftMinRatio";

// The names of the data actions that controls send.
constexpr std::string_view CLEAR_RANGE = "ClearRange", CONSUME = "Consume", DECREMENT = "Decrement",
                           INCREMENT = "Increment", SET = "Set", MODIFY = "Modify", SET_RANGE = "SetRange",
                           TOGGLE = "Toggle", RETRY = "Retry";

}  // namespace Tallow::UIDataProvidingConstants
