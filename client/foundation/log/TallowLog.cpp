#include "client/foundation/log/TallowLog.h"

#include <cstdio>
#include <map>
#include <mutex>

#include "client/foundation/injection/Object.h"
#include "engine/core/TypeName.h"

namespace Tallow {

namespace {

constexpr std::pair<LogCategory, std::string_view> kLogCategoryNames[] = {
    {LogCategory::None, "None"},
    {LogCategory::System, "System"},
    {LogCategory::Boot, "Boot"},
    {LogCategory::Network, "Network"},
    {LogCategory::GameService, "GameService"},
    {LogCategory::Assets, "Assets"},
    {LogCategory::Audio, "Audio"},
    {LogCategory::Gameplay, "Gameplay"},
    {LogCategory::Localization, "Localization"},
    {LogCategory::Ui, "Ui"},
    {LogCategory::Social, "Social"},
    {LogCategory::Mtx, "Mtx"},
    {LogCategory::Kestrel, "Kestrel"},
    {LogCategory::Notifications, "Notifications"},
    {LogCategory::Telemetry, "Telemetry"},
    {LogCategory::Automation, "Automation"},
    {LogCategory::Editor, "Editor"},
    {LogCategory::Navigation, "Navigation"},
    {LogCategory::Pvp, "Pvp"},
    {LogCategory::Deeplink, "Deeplink"},
    {LogCategory::Store, "Store"},
    {LogCategory::Initializer, "Initializer"},
    {LogCategory::Performance, "Performance"},
    {LogCategory::All, "All"},
};

// The listeners that TallowLog::Listen has added. A Reset does not remove these listeners.
struct LogReaders {
    std::recursive_mutex mutex;  // recursive, because a listener may log
    std::map<int, Brindle::Logging::Logger::OutputHandler> listeners;
    int lastNumber = 0;
};

LogReaders& TheLogReaders() {
    static LogReaders& readers = *new LogReaders;  // never destroyed: threads log while the program ends
    return readers;
}

void TellLogReaders(const Brindle::Logging::LogEntry& entry, const std::string& line) {
    LogReaders& readers = TheLogReaders();
    const std::lock_guard lock(readers.mutex);
    std::fprintf(stderr, "%s\n", line.c_str());
    for (const auto& [number, listener] : readers.listeners)
        listener(entry, line);
}

Brindle::Logging::Logger& SetUpLogger(Brindle::Logging::Logger& logger) {
    return logger.AddDefaultFormatters().AddOutputHandler(TellLogReaders);
}

}  // namespace

std::string_view ToString(LogCategory category) {
    for (const auto& [value, name] : kLogCategoryNames)
        if (value == category) return name;
    return {};
}

std::vector<LogCategory> AllLogCategories() {
    std::vector<LogCategory> categories;
    for (const auto& [value, name] : kLogCategoryNames)
        categories.push_back(value);
    return categories;
}

void TallowLog::Log(LogLevel level, LogCategory category, std::string_view message, Context context) {
    if (Logger().IsEnabled(level, static_cast<int32_t>(category)))
        Logger().Log(level, category, message, context ? context->TypeName() : std::string());
}

void TallowLog::Warn(LogCategory category, std::string_view message, Context context) {
    Log(LogLevel::Warn, category, message, context);
}

void TallowLog::Error(LogCategory category, std::string_view message, Context context) {
    Log(LogLevel::Error, category, message, context);
}

void TallowLog::Super(LogCategory category, std::string_view message, Context context) {
    Log(LogLevel::Super, category, message, context);
}

void TallowLog::Super(LogCategory category, std::string_view message, const LogFields& fields) {
    Logger().Log(LogLevel::Super, category, message, {}, &fields);
}

void TallowLog::Exception(LogCategory category, const std::exception& exception, Context context) {
    Log(LogLevel::Exception, category, DescribeException(exception), context);
}

void TallowLog::Exception(LogCategory category, const std::exception_ptr& exception, Context context) {
    Log(LogLevel::Exception, category, DescribeException(exception), context);
}

void TallowLog::SetLevel(LogLevel level) { Logger().SetLogLevel(level); }

void TallowLog::SetLevel(LogCategory category, LogLevel level) {
    Logger().SetCategorySpecificLogLevel(static_cast<int32_t>(category), level);
}

void TallowLog::UnsetLevel(LogCategory category) {
    Logger().UnsetCategorySpecificLogLevel(static_cast<int32_t>(category));
}

LogLevel TallowLog::GetLevel() { return Logger().GetLogLevel(); }

Brindle::Logging::Logger& TallowLog::Logger() {
    static Brindle::Logging::Logger& logger = SetUpLogger(Brindle::Logging::LogFactory::GetLogger(LogName));
    return logger;
}

void TallowLog::Reset() {
    Brindle::Logging::Logger& logger = Logger();
    Brindle::Logging::LogFactory::ResetLogger(LogName);
    SetUpLogger(logger);
}

int TallowLog::Listen(Brindle::Logging::Logger::OutputHandler listener) {
    LogReaders& readers = TheLogReaders();
    const std::lock_guard lock(readers.mutex);
    readers.listeners.emplace(++readers.lastNumber, std::move(listener));
    return readers.lastNumber;
}

void TallowLog::StopListening(int number) {
    LogReaders& readers = TheLogReaders();
    const std::lock_guard lock(readers.mutex);
    readers.listeners.erase(number);
}

std::string DescribeException(const std::exception& exception) {
    return Engine::TypeName(typeid(exception)) + ": " + exception.what();
}

std::string DescribeException(const std::exception_ptr& exception) {
    try {
        std::rethrow_exception(exception);
    } catch (const std::exception& known) {
        return DescribeException(known);
    } catch (...) {
        return "unknown: not a std::exception";
    }
}

}  // namespace Tallow
