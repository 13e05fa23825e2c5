#include "client/diagnostics/logging/LoggingPrefs.h"

#include <algorithm>
#include <stdexcept>

#include "client/foundation/preferences/Preferences.h"
#include "client/foundation/text/Unicode.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "engine/core/Log.h"

namespace Tallow {

namespace {

constexpr const char* kLogLevelKey = "LogLevel";

constexpr std::pair<LogLevel, Engine::Log::Level> kEngineLevels[] = {
    {LogLevel::Debug, Engine::Log::Level::Info},   {LogLevel::Info, Engine::Log::Level::Info},
    {LogLevel::Warn, Engine::Log::Level::Warning}, {LogLevel::Error, Engine::Log::Level::Error},
    {LogLevel::Super, Engine::Log::Level::Error},  {LogLevel::Exception, Engine::Log::Level::Exception},
};

std::string LevelKeyOf(LogCategory category) {
    return std::string(kLogLevelKey) + "_" + std::string(ToString(category));
}

std::optional<LogLevel> StoredLevel(const std::string& key) {
    return LoggingPrefs::FindLogLevel(Preferences::GetText(key));
}

void UpdateEngineLogFilter() {
    LogLevel lowest = TallowLog::GetLevel();
    for (LogCategory category : AllLogCategories())
        lowest = std::min(lowest, StoredLevel(LevelKeyOf(category)).value_or(lowest));
    Engine::Log::SetConsoleLevel(kEngineLevels[static_cast<int>(lowest)].second);
}

}  // namespace

void LoggingPrefs::Initialize() {
    SetLogLevel(StoredLevel(kLogLevelKey).value_or(AppSettingsModel::Instance().DefaultLogLevel));
    for (LogCategory category : AllLogCategories())
        if (const std::optional<LogLevel> level = StoredLevel(LevelKeyOf(category)))
            TallowLog::SetLevel(category, *level);
    UpdateEngineLogFilter();
}

void LoggingPrefs::SaveNewLogLevel(LogLevel level) {
    SetLogLevel(level);
    Preferences::SetText(kLogLevelKey, std::string(ToString(level)));
    UpdateEngineLogFilter();
}

void LoggingPrefs::SaveNewLogLevel(std::string_view levelName) {
    using Vantor::Text::Unicode::ToUpper;
    for (const auto& [level, engineLevel] : kEngineLevels)
        if (ToUpper(ToString(level)) == ToUpper(levelName)) return SaveNewLogLevel(level);
    throw std::invalid_argument("'" + std::string(levelName) + "' is no log level");
}

void LoggingPrefs::SaveNewLogLevel(LogCategory category, std::optional<LogLevel> level) {
    if (level) {
        TallowLog::SetLevel(category, *level);
        Preferences::SetText(LevelKeyOf(category), std::string(ToString(*level)));
    } else {
        TallowLog::UnsetLevel(category);
        Preferences::Delete(LevelKeyOf(category));
    }
    UpdateEngineLogFilter();
}

void LoggingPrefs::SetLogLevel(LogLevel level) {
    TallowLog::Super(LogCategory::System, "Setting log level: " + std::string(ToString(level)));
    TallowLog::SetLevel(level);
}

std::vector<std::string_view> LoggingPrefs::LogLevelDataProvider() {
    std::vector<std::string_view> names;
    for (const auto& [level, engineLevel] : kEngineLevels)
        names.push_back(ToString(level));
    return names;
}

std::optional<LogLevel> LoggingPrefs::FindLogLevel(std::string_view exactName) {
    for (const auto& [level, engineLevel] : kEngineLevels)
        if (ToString(level) == exactName) return level;
    return std::nullopt;
}

void LoggingPrefs::LogTallowLogs() {
    TallowLog::Error(LogCategory::All, "Tallow Log at Error Level");
    TallowLog::Exception(LogCategory::All, std::runtime_error("Tallow Exception at Exception Level"));
}

}  // namespace Tallow
