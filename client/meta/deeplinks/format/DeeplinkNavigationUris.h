#pragma once

#include <string>

namespace Tallow {

// The ids of the screens in deeplinks. Some of these screens do not exist yet.
namespace DeeplinkNavigationStateIds {
inline constexpr const char* InboxStateId = "inbox";
inline constexpr const char* TeamManagerStateId = "teammanager";
inline constexpr const char* SettingsStateId = "settings";
inline constexpr const char* VantorLoginStateId = "vantorlogin";
inline constexpr const char* DailyTasksStateId = "dailytasks";
inline constexpr const char* DudiVevedorStateId = "dudivevedor";
inline constexpr const char* EventsStateId = "events";
inline constexpr const char* SocialStateId = "social";
inline constexpr const char* BossmawTowerStateId = "bossmawtower";
inline constexpr const char* StoreStateId = "store";
inline constexpr const char* MapStateId = "map";
inline constexpr const char* PreviewStateId = "preview";
inline constexpr const char* TownStateId = "town";
inline constexpr const char* LoginCalendarStateId = "logincalendar";
}  // namespace DeeplinkNavigationStateIds

// Builds deeplinks. A deeplink is the BaseNavigationString, followed by actions with an ActionSeparator
// between them. Values must not contain "&", "+" or "=".
namespace DeeplinkNavigationUris {

inline constexpr const char* BaseNavigationString = "grove3://open/nav?";
inline constexpr char ActionSeparator = '&';

inline std::string CreateNavigationAction(const std::string& type, const std::string& id,
                                          const std::string& param = {}) {
    return "type=" + type + "+id=" + id + (param.empty() ? "" : "+param=" + param);
}
inline std::string CreateStateNavigationAction(const std::string& id) {
    return CreateNavigationAction("state", id);
}
inline std::string CreateScrollNavigationAction(const std::string& id) {
    return CreateNavigationAction("scroll", id);
}
inline std::string CreateMapFocusNavigationAction(const std::string& id) {
    return CreateNavigationAction("mapfocus", id);
}
inline std::string CreateEventBroadcastNavigationAction(const std::string& id,
                                                        const std::string& param = {}) {
    return CreateNavigationAction("eventbroadcast", id, param);
}
inline std::string GoTo(const std::string& stateId) {
    return BaseNavigationString + CreateStateNavigationAction(stateId);
}

extern const std::string GoToInbox, GoToTeamManager, GoToSettings, GoToDailyTasks, GoToLoginCalendar,
    GoToDudiVevedor, GoToEvents, GoToSocial, GoToMap, GoToBossmawTower, GoToFirstBuildingStreetView;

}  // namespace DeeplinkNavigationUris

// Deeplinks to the blocks of the town's map.
namespace MapNavigationUris {

std::string CreateFocusOnBlockAndTapNavigationAction(const std::string& blockAlias);
std::string CreateEnterBlockAndLureZombiesNavigationAction(const std::string& blockAlias);
std::string CreateLureZombiesToCurrentBlockNavigationAction();
std::string CreateEnterBlockWhileInMap(const std::string& blockAlias);
std::string CreateChangeBlockWhileInStreetViewNavigationAction(const std::string& blockAlias);
std::string CreateChangeToLockedBlockWhileInStreetViewNavigationAction(const std::string& blockAlias);
std::string CreateChangeBlockWhileOutOfTownNavigationAction(const std::string& blockAlias);
std::string CreateChangeBlockAndLureZombiesNavigationAction(const std::string& blockAlias);
std::string CreateChangeToLockedBlockNavigationAction(const std::string& blockAlias);

}  // namespace MapNavigationUris
}  // namespace Tallow
