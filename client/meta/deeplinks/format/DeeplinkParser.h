#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

enum class DeeplinkType : int32_t { None, AppLaunch, Navigation, Rewarded };
enum class DeeplinkFormat : int32_t { Invalid, External, Internal };  // from outside the game, or from within
enum class NavigationActionType : int32_t { Invalid, State, Scroll, EventBroadcast, MapFocus };
ENUM_NAMES(NavigationActionType, Invalid, State, Scroll, EventBroadcast, MapFocus)

// One action of a link, as it is written there.
struct NavigationActionData {
    std::string Type, Id, Param;

    NavigationActionType ActionType() const;  // Invalid for all but the four names in lower case
    bool operator==(const NavigationActionData&) const = default;
};

// Reads links such as "grove3://open/nav?type=state+id=store&type=scroll+id=deals". Nothing in them is
// escaped.
namespace DeeplinkParser {

using Actions = std::vector<NavigationActionData>;

DeeplinkType GetDeeplinkType(std::string_view uri);
std::string GetBody(std::string_view uri);
std::optional<Actions> ParseActionsFromBody(std::string_view body);  // none if one of them is malformed
std::optional<Actions> GetNavigationActionDataObjects(const std::string& link);

// For the log, errors and telemetry: without the code that a link from an e-mail carries, also if the link is
// malformed.
std::string WithoutSecrets(std::string link);

}  // namespace DeeplinkParser
}  // namespace Tallow
