#pragma once

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

enum class ToastType { Invalid, SeedsDonated, VideoAdWatched };
ENUM_NAMES(ToastType, Invalid, SeedsDonated, VideoAdWatched)

}  // namespace Tallow
