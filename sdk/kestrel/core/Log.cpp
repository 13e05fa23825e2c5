#include "sdk/backend/files/CappedFile.h"
#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/core/StandIn.h"
#include "sdk/kestrel/core/Values.h"

namespace Kestrel {

namespace {

constexpr size_t kMaxLogBytes = 256 << 10;

struct LogState {
    int32_t threshold = kLogWarning;
    std::string path = Started().folder.empty() ? "" : Started().folder + "/kestrel.log";
    Backend::CappedFile file{path, kMaxLogBytes};
};

// The client's callback for log messages. Kestrel_Start does not reset it.
struct {
    KestrelLogCallback callback = nullptr;
    void* data = nullptr;
} logListener;

}  // namespace

void Log(int32_t level, const char* title, const std::string& message) {
    const auto log = Use<LogState>();
    if (level < log->threshold) return;
    if (!log->path.empty())
        log->file.Append(std::to_string(level) + " " + (title ? Text(title) + ": " : "") + message);
    if (!logListener.callback) return;
    Later([level, message, title = title ? std::optional<std::string>(title) : std::nullopt] {
        logListener.callback(level, title ? title->c_str() : nullptr, message.c_str(), logListener.data);
    });
}

std::vector<std::string> Control::LogLines() { return Use<LogState>()->file.Lines(); }

extern "C" {

void KestrelBridge_Log_writeWithTitle(int32_t level, const char* title, const char* message) {
    Log(level, title, Text(message));
}
void KestrelBridge_Log_setThreshold(int32_t level) { Use<LogState>()->threshold = level; }
int32_t KestrelBridge_Log_getThresholdLevel() { return Use<LogState>()->threshold; }
char* KestrelBridge_Log_getLogFilePath() { return NewText(Use<LogState>()->path); }

void KestrelBridge_Log_Set_Callback(KestrelLogCallback callback, void* data) {
    const auto lock = Lock();
    if (logListener.callback) DisposeRemovedListener(logListener.data);
    logListener = {callback, data};
}
}

}  // namespace Kestrel
