#pragma once

#include <exception>

#include "sim/logging/Logger.h"

namespace TallowSimCoreLib::Game {

enum class SimLogCategory : int32_t {
    None = 0,
    System = 2,
    Messaging = 4,
    GameSystems = 8,
    AI = 16,
    All = 0x7FFFFFFF,
};

std::string_view ToString(SimLogCategory category);

// The simulation's own log. Battles do not depend on it. To see it, add an output handler to Logger().
namespace TallowSimLog {

inline constexpr std::string_view LogName = "TallowSim";

Brindle::Logging::Logger& Logger();

void SetLevel(Brindle::Logging::LogLevel level);
void SetCategories(SimLogCategory categories);
void AddDefaultFormatters();

// `context` is the name of the type that logs. Leave it out if it would not help the reader.
void Debug(SimLogCategory category, std::string_view message, std::string_view context = {});
void Info(SimLogCategory category, std::string_view message, std::string_view context = {});
void Warn(SimLogCategory category, std::string_view message, std::string_view context = {});
void Error(SimLogCategory category, std::string_view message, std::string_view context = {});
void Exception(SimLogCategory category, const std::exception& exception, std::string_view context = {});

}  // namespace TallowSimLog

}  // namespace TallowSimCoreLib::Game
