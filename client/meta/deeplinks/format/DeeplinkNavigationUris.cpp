#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"

namespace Tallow {

namespace {

namespace Uris = DeeplinkNavigationUris;
namespace StateIds = DeeplinkNavigationStateIds;

std::string LinkOf(std::initializer_list<std::string> actions) {
    std::string link = Uris::BaseNavigationString;
    for (const std::string& action : actions)
        link += action + Uris::ActionSeparator;
    link.pop_back();
    return link;
}

std::string ToMap() { return Uris::CreateStateNavigationAction(StateIds::MapStateId); }
std::string ToTown() { return Uris::CreateStateNavigationAction(StateIds::TownStateId); }
std::string FocusOn(const std::string& block) { return Uris::CreateMapFocusNavigationAction(block); }
std::string EnterBlock(const std::string& block) {
    return Uris::CreateEventBroadcastNavigationAction("enter_block", block);
}
std::string ChangeBlock(const std::string& block) {
    return Uris::CreateEventBroadcastNavigationAction("change_block", block);
}
std::string LureZombies() { return Uris::CreateEventBroadcastNavigationAction("show_buy_breakout"); }
std::string ExitStreetView() { return Uris::CreateEventBroadcastNavigationAction("exit_street_view"); }

}  // namespace

namespace DeeplinkNavigationUris {

const std::string GoToInbox = GoTo(StateIds::InboxStateId);
const std::string GoToTeamManager = GoTo(StateIds::TeamManagerStateId);
const std::string GoToSettings = GoTo(StateIds::SettingsStateId);
const std::string GoToDailyTasks = GoTo(StateIds::DailyTasksStateId);
const std::string GoToLoginCalendar = GoTo(StateIds::LoginCalendarStateId);
const std::string GoToDudiVevedor = GoTo("startracker");
const std::string GoToEvents = GoTo(StateIds::EventsStateId);
const std::string GoToSocial = GoTo(StateIds::SocialStateId);
const std::string GoToMap = GoTo(StateIds::MapStateId);
const std::string GoToBossmawTower =
    LinkOf({ToMap(), CreateEventBroadcastNavigationAction("set_bossmaw_tower_block"),
            CreateStateNavigationAction(StateIds::BossmawTowerStateId)});
const std::string GoToFirstBuildingStreetView = LinkOf({ToMap(), EnterBlock("FanStreet")});

}  // namespace DeeplinkNavigationUris

namespace MapNavigationUris {

std::string CreateFocusOnBlockAndTapNavigationAction(const std::string& blockAlias) {
    return LinkOf({ToMap(), FocusOn(blockAlias), EnterBlock(blockAlias)});
}
std::string CreateEnterBlockAndLureZombiesNavigationAction(const std::string& blockAlias) {
    return LinkOf({ToMap(), FocusOn(blockAlias), EnterBlock(blockAlias), LureZombies()});
}
std::string CreateLureZombiesToCurrentBlockNavigationAction() { return LinkOf({ToTown(), LureZombies()}); }
std::string CreateEnterBlockWhileInMap(const std::string& blockAlias) {
    return LinkOf({EnterBlock(blockAlias)});
}
std::string CreateChangeBlockWhileInStreetViewNavigationAction(const std::string& blockAlias) {
    return LinkOf({ChangeBlock(blockAlias)});
}
std::string CreateChangeToLockedBlockWhileInStreetViewNavigationAction(const std::string& blockAlias) {
    return LinkOf({ExitStreetView(), EnterBlock(blockAlias)});
}
std::string CreateChangeBlockWhileOutOfTownNavigationAction(const std::string& blockAlias) {
    return LinkOf({ToTown(), ChangeBlock(blockAlias)});
}
std::string CreateChangeBlockAndLureZombiesNavigationAction(const std::string& blockAlias) {
    return LinkOf({ToTown(), ChangeBlock(blockAlias), LureZombies()});
}
std::string CreateChangeToLockedBlockNavigationAction(const std::string& blockAlias) {
    return LinkOf({ToTown(), ExitStreetView(), FocusOn(blockAlias), EnterBlock(blockAlias)});
}

}  // namespace MapNavigationUris
}  // namespace Tallow
