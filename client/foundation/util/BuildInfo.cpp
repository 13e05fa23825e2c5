/*
 * Formats the build's constants as a text of several lines, without the source stream and the
 * automation flag.
 */
#include "client/foundation/util/BuildInfo.h"

#include <fmt/format.h>

namespace Tallow {

std::string BuildInfo::ToString() {
    return fmt::format(
        "Build Info:\n  BuildProfile: {}\n  BuildId: {}\n  Major.Minor Version: {}\n  BuildVersion: {}",
        BuildProfile, BuildId, MajorMinorVersion, BuildVersion);
}

}  // namespace Tallow
