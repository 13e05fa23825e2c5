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

// One action of a deeplink, as it is written in the link.
struct NavigationActionData {
    std::string Type, Id, Param;

    // Returns Invalid unless Type is "state", "scroll", "eventbroadcast" or "mapfocus".
    NavigationActionType ActionType() const;
    bool operator==(const NavigationActionData&) const = default;
};

// Reads links such as "grove3://open/nav?type=state+id=store&type=scroll+id=deals". There are no escape
// sequences.
namespace DeeplinkParser {

using Actions = std::vector<NavigationActionData>;

DeeplinkType GetDeeplinkType(std::string_view uri);
std::string GetBody(std::string_view uri);
std::optional<Actions> ParseActionsFromBody(std::string_view body);  // nullopt if any action is malformed
std::optional<Actions> GetNavigationActionDataObjects(const std::string& link);

// Hides the code that a link from an e-mail contains, even if the link is malformed. Use this for logs,
// errors and telemetry.
std::string WithoutSecrets(std::string link);

}  // namespace DeeplinkParser
}  // namespace Tallow
