#pragma once

#include "client/ui/models/EnumModel.h"

namespace Tallow {

// Tells whether a list has been fetched. If the list has no rows, prefab.clubs.Empty shows a loading sign, an
// error, or a text that there is nothing.
enum class ClubListState { Loading, Failed, Known };
ENUM_NAMES(ClubListState, Loading, Failed, Known)

}  // namespace Tallow
