#pragma once

#include <array>
#include <string>
#include <string_view>

#include "sim/core/runtime/Namespaces.h"

#define INPUT(name, ...) class name##Message;
#include "sim/core/messaging/Inputs.inc"
#undef INPUT

namespace TallowSimCoreLib::Messaging {

#define EVENT(name, ...) struct name##EventArgs;
#include "sim/core/messaging/Events.inc"
#undef EVENT

struct EventInfo {
    int Number;  // counted from 1
    std::string_view Name;
    std::string (*TextOf)(const void* argument);
};

// The indices of all events. First come the inputs that a battle accepts, with their message as the argument.
// Then come the events that the battle raises itself.
namespace Events {

enum : int {
#define INPUT(name, ...) k##name,
#include "sim/core/messaging/Inputs.inc"
#undef INPUT
    InputCount,
    LastInput = InputCount - 1,
#define EVENT(name, ...) k##name,
#include "sim/core/messaging/Events.inc"
#undef EVENT
    Count
};

// The index of the event that has this type of argument, or -1 if there is none.
template <class Argument>
inline constexpr int IndexOf = -1;
#define INPUT(name, ...) \
    template <>          \
    inline constexpr int IndexOf<name##Message> = k##name;
#include "sim/core/messaging/Inputs.inc"
#undef INPUT
#define EVENT(name, ...) \
    template <>          \
    inline constexpr int IndexOf<name##EventArgs> = k##name;
#include "sim/core/messaging/Events.inc"
#undef EVENT

const std::array<EventInfo, Count>& All();

}  // namespace Events

}  // namespace TallowSimCoreLib::Messaging
