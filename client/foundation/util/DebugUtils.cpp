/*
 * Reports through the error log in the Assets category and returns to the caller. Callers build
 * the text even if the condition holds.
 */
#include "client/foundation/util/DebugUtils.h"

#include "client/foundation/log/TallowLog.h"

namespace Larkhill {

void DebugUtils::Assert(bool condition, const std::string& text) {
    if (!condition) Tallow::TallowLog::Error(Tallow::LogCategory::Assets, "Debug assert failed! " + text);
}

void DebugUtils::Break(const std::string& text) {
    Tallow::TallowLog::Error(Tallow::LogCategory::Assets, "Debug break: " + text);
}

}  // namespace Larkhill
