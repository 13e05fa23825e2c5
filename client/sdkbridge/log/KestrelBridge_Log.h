#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "client/sdkbridge/core/KestrelValue.h"

namespace Tallow {

// Numbers between these levels are valid, too.
enum class KestrelBridge_Log_Level : int32_t {
    LEVEL_ALL = 0,
    LEVEL_VERBOSE = 100,
    LEVEL_DEBUG = 200,
    LEVEL_INFO = 300,
    LEVEL_WARN = 400,
    LEVEL_ERROR = 500,
    LEVEL_FATAL = 600,
};

// A source of lines for the SDK's log. Each line is written together with the title of its source.
class KestrelBridge_LogSource {
  public:
    virtual std::string GetLogSourceTitle() const = 0;
};

// Functions for the SDK's own log. All but SetCallback can be called on any thread.
namespace KestrelBridge_Log {

using Level = KestrelBridge_Log_Level;
using Source = const KestrelBridge_LogSource&;

void WriteWithTitle(Level level, const OptionalText& title, const std::string& message);
void WriteWithSource(Level level, Source source, const std::string& message);
void WriteWhateverTheThreshold(Level level, Source source, const std::string& message);

Level GetThreshold();
void SetThreshold(Level level);
std::string GetLogFilePath();

// Called on the main thread with each line of the SDK's log. The callback stays set after a soft reboot.
using LogCallback = std::function<void(Level level, const OptionalText& title, const std::string& message)>;
void SetCallback(LogCallback callback);

inline void LOG(Level level, const std::string& message) { WriteWithTitle(level, {}, message); }
inline void LOGV(Source source, const std::string& text) {
    WriteWithSource(Level::LEVEL_VERBOSE, source, text);
}
inline void LOGD(Source source, const std::string& text) {
    WriteWithSource(Level::LEVEL_DEBUG, source, text);
}
inline void LOGI(Source source, const std::string& text) { WriteWithSource(Level::LEVEL_INFO, source, text); }
inline void LOGW(Source source, const std::string& text) { WriteWithSource(Level::LEVEL_WARN, source, text); }
inline void LOGE(Source source, const std::string& text) {
    WriteWithSource(Level::LEVEL_ERROR, source, text);
}
inline void LOGF(Source source, const std::string& text) {
    WriteWithSource(Level::LEVEL_FATAL, source, text);
}
inline void LOGVS(const char* title, const std::string& text) {
    WriteWithTitle(Level::LEVEL_VERBOSE, title, text);
}
inline void LOGDS(const char* title, const std::string& text) {
    WriteWithTitle(Level::LEVEL_DEBUG, title, text);
}
inline void LOGIS(const char* title, const std::string& text) {
    WriteWithTitle(Level::LEVEL_INFO, title, text);
}
inline void LOGWS(const char* title, const std::string& text) {
    WriteWithTitle(Level::LEVEL_WARN, title, text);
}
inline void LOGES(const char* title, const std::string& text) {
    WriteWithTitle(Level::LEVEL_ERROR, title, text);
}
inline void LOGFS(const char* title, const std::string& text) {
    WriteWithTitle(Level::LEVEL_FATAL, title, text);
}

}  // namespace KestrelBridge_Log

}  // namespace Tallow
