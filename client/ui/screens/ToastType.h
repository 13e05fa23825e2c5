#pragma once

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

enum class ToastType { Invalid, SeedsDonated, VideoAdWatched, ClubJoined, ClubLost };
ENUM_NAMES(ToastType, Invalid, SeedsDonated, VideoAdWatched, ClubJoined, ClubLost)

}  // namespace Tallow
