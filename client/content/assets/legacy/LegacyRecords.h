/*
 * Holds plain data for the older bundle system: the texture formats with a parser for their names,
 * and records of when downloads started and completed. The blocking kinds of record extend the
 * background kinds with a UniqueId, which is present in both the started and the completed record.
 */
#pragma once

#include <string>

#include "client/foundation/time/DateTime.h"
#include "client/foundation/util/EnumUtil.h"

// Data of the older bundle system about its bundles and their downloads.
namespace Larkhill {

// The numbering starts at -1, so WILDCARD is 0 and Generic is 1. A value-initialized TexFormat is
// therefore WILDCARD, not UNKNOWN.
enum class TexFormat : int32_t { UNKNOWN = -1, WILDCARD, Generic, DXT, PVRTC, ATC, ETC, ETC2 };
ENUM_NAMES(TexFormat, UNKNOWN, WILDCARD, Generic, DXT, PVRTC, ATC, ETC, ETC2)

namespace TexFormatUtil {

inline TexFormat ParseToTexFormat(std::string_view text, TexFormat fallback) {
    return EnumUtil::Parse(text, fallback);
}

}  // namespace TexFormatUtil

namespace ApplicationTelemetry {

struct BackgroundDownloadStarted {
    Tallow::DateTime TimeStamp;
    int32_t NumAssetsTotal = 0, NumAssetsAlreadyCached = 0, BytesToDownload = 0;
};

struct BackgroundDownloadComplete {
    Tallow::DateTime TimeStamp;
};

struct BlockingDownloadStarted : BackgroundDownloadStarted {
    std::string UniqueId, DownloadDescriptor;
};

struct BlockingDownloadComplete : BackgroundDownloadComplete {
    std::string UniqueId;
};

}  // namespace ApplicationTelemetry
}  // namespace Larkhill
