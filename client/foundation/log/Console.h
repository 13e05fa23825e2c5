#pragma once

#include <fmt/core.h>

#include "engine/core/Log.h"
#include "engine/math/Color.h"

// Writes lines to a developer's console, independent of the client's log and its levels. Does nothing unless
// LOG is defined.
namespace Brindle::Dev::Console {

#ifdef LOG
constexpr bool kIsCompiledIn = true;
#else
constexpr bool kIsCompiledIn = false;
#endif

inline std::string Colored(Engine::Color color, std::string_view text) {
    const auto byte = [](float share) { return static_cast<int>(share * 255 + 0.5f); };
    return fmt::format("<color=#{:02X}{:02X}{:02X}{:02X}>{}</color>", byte(color.r), byte(color.g),
                       byte(color.b), byte(color.a), text);
}

template <class... Arguments>
void Log(fmt::format_string<Arguments...> format, Arguments&&... arguments) {
    if constexpr (kIsCompiledIn)
        Engine::Log::Info(fmt::format(format, std::forward<Arguments>(arguments)...));
}

template <class... Arguments>
void Log(Engine::Color color, fmt::format_string<Arguments...> format, Arguments&&... arguments) {
    if constexpr (kIsCompiledIn)
        Engine::Log::Info(Colored(color, fmt::format(format, std::forward<Arguments>(arguments)...)));
}

template <class... Arguments>
void LogError(fmt::format_string<Arguments...> format, Arguments&&... arguments) {
    if constexpr (kIsCompiledIn)
        Engine::Log::Error(fmt::format(format, std::forward<Arguments>(arguments)...));
}

}  // namespace Brindle::Dev::Console
