/*
 * Hands lines to the SDK's log and reads or changes its threshold. The writers that take a source
 * ask it for its title and end in WriteWithTitle, which makes the one SDK call that writes. The
 * functions that touch the threshold share a mutex, while ordinary writes take no lock.
 */
#include "client/sdkbridge/log/KestrelBridge_Log.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow::KestrelBridge_Log {

namespace {
// Locked while the SDK's log threshold is lowered to write one line, so that no other thread reads or changes
// the threshold meanwhile.
std::mutex thresholdMutex;
}  // namespace

void WriteWithTitle(Level level, const OptionalText& title, const std::string& message) {
    sdk.Log_writeWithTitle(int32_t(level), title.c_str(), message.c_str());
}

void WriteWithSource(Level level, Source source, const std::string& message) {
    WriteWithTitle(level, source.GetLogSourceTitle(), message);
}

void WriteWhateverTheThreshold(Level level, Source source, const std::string& message) {
    // The mutex isn't recursive, so the SDK is asked directly below instead of through
    // GetThreshold and SetThreshold. The source's GetLogSourceTitle runs under this lock too and
    // mustn't call them either.
    const std::lock_guard lock(thresholdMutex);
    const int32_t threshold = sdk.Log_getThresholdLevel();
    // With a threshold of 400, a line of level 300 lowers it to 300 for one write and then puts
    // back 400. A threshold of 200 is left alone.
    const bool isInTheWay = threshold > int32_t(level);
    if (isInTheWay) sdk.Log_setThreshold(int32_t(level));
    WriteWithSource(level, source, message);
    if (isInTheWay) sdk.Log_setThreshold(threshold);
}

Level GetThreshold() {
    const std::lock_guard lock(thresholdMutex);
    return Level(sdk.Log_getThresholdLevel());
}

void SetThreshold(Level level) {
    const std::lock_guard lock(thresholdMutex);
    sdk.Log_setThreshold(int32_t(level));
}

std::string GetLogFilePath() { return MarshalUtility::ReadText(sdk.Log_getLogFilePath()); }

void SetCallback(LogCallback callback) {
    sdk.Log_Set_Callback(Receive<LogCallback>,
                         Keep(callback, KestrelBridge_CallbackHelper::Lifetime::Process));
}

}  // namespace Tallow::KestrelBridge_Log
