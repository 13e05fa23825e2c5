/*
 * Gives the simulation a log of its own by forwarding to the shared logger named LogName. Each
 * function for a level passes its arguments to Logger::Log, which does the filtering and finds the
 * category's name through ToString.
 */
#include "sim/logging/TallowSimLog.h"

namespace TallowSimCoreLib::Game {

using namespace Brindle::Logging;

// Stands in the namespace of SimLogCategory, where the template Logger::Log finds it by the type
// of its argument.
std::string_view ToString(SimLogCategory category) {
    switch (category) {
        case SimLogCategory::None:
            return "None";
        case SimLogCategory::System:
            return "System";
        case SimLogCategory::Messaging:
            return "Messaging";
        case SimLogCategory::GameSystems:
            return "GameSystems";
        case SimLogCategory::AI:
            return "AI";
        case SimLogCategory::All:
            return "All";
    }
    // Reached for combined values such as 6, which have no case above.
    return "";
}

Logger& TallowSimLog::Logger() {
    // Looks up the name once, and later calls skip the factory's mutex. A reset leaves this
    // reference valid. The type is written in full because Logger means this function here.
    static Brindle::Logging::Logger& logger = LogFactory::GetLogger(LogName);
    return logger;
}

void TallowSimLog::SetLevel(LogLevel level) { Logger().SetLogLevel(level); }

void TallowSimLog::SetCategories(SimLogCategory categories) {
    Logger().SetLogCategories(static_cast<int32_t>(categories));
}

void TallowSimLog::AddDefaultFormatters() { Logger().AddDefaultFormatters(); }

void TallowSimLog::Debug(SimLogCategory category, std::string_view message, std::string_view context) {
    Logger().Log(LogLevel::Debug, category, message, context);
}
void TallowSimLog::Info(SimLogCategory category, std::string_view message, std::string_view context) {
    Logger().Log(LogLevel::Info, category, message, context);
}
void TallowSimLog::Warn(SimLogCategory category, std::string_view message, std::string_view context) {
    Logger().Log(LogLevel::Warn, category, message, context);
}
void TallowSimLog::Error(SimLogCategory category, std::string_view message, std::string_view context) {
    Logger().Log(LogLevel::Error, category, message, context);
}

void TallowSimLog::Exception(SimLogCategory category, const std::exception& exception,
                             std::string_view context) {
    Logger().Log(LogLevel::Exception, category, exception.what(), context);
}

}  // namespace TallowSimCoreLib::Game
