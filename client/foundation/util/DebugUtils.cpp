#include "client/foundation/util/DebugUtils.h"

#include "client/foundation/log/TallowLog.h"

namespace Larkhill {

void DebugUtils::Assert(bool condition, const std::string& text) {
    if (!condition) Tallow::TallowLog::Error(Tallow::LogCategory::Assets, "Debug assert failed! " + text);
}

}  // namespace Larkhill
