#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <random>
#include <regex>
#include <set>

#include "app/monkey/Drawn_testing.h"
#include "app/monkey/FromEnvironment_testing.h"
#include "app/monkey/Happenings_testing.h"
#include "app/monkey/Monkey_testing.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/ui/root/UIRoot.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/controls/Selectable.h"
#include "engine/core/Scene.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/pointer/Hand.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/Canvas.h"
#include "sdk/kestrel/ClubControl.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

using Engine::Time::Real;

struct Screen {
    const char* name;
    Needs needs;
    std::vector<const char*> way;  // the buttons that lead there from home; a number opens that plant's page
};

const Screen kScreens[] = {
    {"Home", Needs::Nothing, {}},
    {"Preview", Needs::Nothing, {"openPreview"}},
    {"Lives", Needs::Nothing, {"purse/lives"}},
    {"Collection", Needs::Nothing, {"openCollection"}},
    {"Plant", Needs::Nothing, {"openCollection", "plantCard"}},
    {"Settings", Needs::Nothing, {"openSettings"}},
    {"Languages", Needs::Nothing, {"openSettings", "language"}},
    {"Profile", Needs::Nothing, {"openSettings", "openProfile"}},
    {"Avatars", Needs::Nothing, {"openSettings", "openProfile", "editAvatar"}},
    {"Privacy", Needs::Nothing, {"openSettings", "openPrivacy"}},
    {"Accounts", Needs::FullBoot, {"openSettings", "openAccounts"}},
    {"Login", Needs::FullBoot, {"openSettings", "openAccounts", "email"}},
    {"Energy", Needs::FullBoot, {"purse/energy"}},
    {"Store", Needs::FullBoot, {"openStore"}},
    {"QuickStore", Needs::FullBoot, {"openStore", "storeAcorns"}},
    {"ClubSearch", Needs::FullBoot, {"openClubs"}},
    {"ClubDetails", Needs::FullBoot, {"openClubs", "showClub"}},
    {"ClubFounding", Needs::FullBoot, {"openClubs", "foundClub"}},
    {"HomeOfAMember", Needs::Club, {}},
    {"Chat", Needs::Club, {"openClubs"}},
    {"Report", Needs::Club, {"openClubs", "reportLine"}},
    {"Seeds", Needs::Club, {"openClubs", "seedsTab"}},
    {"AskForSeeds", Needs::Club, {"openClubs", "seedsTab", "openAsk"}},
    {"PlantToAskFor", Needs::Club, {"openClubs", "seedsTab", "openAsk", "108"}},
    {"Sleepwalker", Needs::Club, {"openClubs", "seedsTab", "openAsk", "108", "beaten"}},
    {"Threat", Needs::FullBoot, {"openCollection", "110", "threatButton"}},
    {"DamageType", Needs::FullBoot, {"openCollection", "108", "damageType"}},
    {"Donation", Needs::Club, {"openClubs", "seedsTab", "give"}},
    {"DonationInfo", Needs::Club, {"openClubs", "seedsTab", "openDonationInfo"}},
    {"Members", Needs::Club, {"openClubs", "membersTab"}},
    {"MembersByLevel", Needs::Club, {"openClubs", "membersTab", "sortMembers", "sortMembers"}},
    {"PublicProfile", Needs::Club, {"openClubs", "membersTab", "memberMenu", "memberProfile/_button"}},
    {"JoinRequests", Needs::Club, {"openClubs", "openJoinRequests"}},
    {"ClubForm", Needs::Club, {"openClubs", "editClub"}},
    {"Friends", Needs::Club, {"openClubs", "openFriends"}},
};

// Objects that may look different when their screen is opened anew, each with the reason.
constexpr const char* kMayDiffer[] = {
    "/new",           // marks what the player sees for the first time
    "/writtenAgo",    // is the age that the line had when it appeared
    "/lastSeen",      // is the time that had passed when the row appeared
    "/copyOwnId",     // moves with the width of the player's id, which is random
    "/reportedName",  // is the author of the first chat line in sight, which may be another line by then
    "/seedsTab",      // its badge counts new requests for seeds only once the club is opened anew
    "/openClubs/_face/prefab.hub.MenuBadge",  // includes the count of the Seeds tab
};

bool MayDiffer(const Drawn& drawn) {
    const auto isIn = [&](const char* part) { return drawn.object.find(part) != std::string::npos; };
    if (std::ranges::any_of(kMayDiffer, isIn)) return true;
    // Ignore chat rows that are out of sight, because the list keeps only some of them.
    return isIn("/chatRows/") &&
           !Engine::Canvas::ScreenRectOf(Engine::Hand::Find("chatRows")).Contains(drawn.place.Center());
}

// ---- Comparing

using Film = std::vector<std::vector<Drawn>>;  // what a screen shows at some moments

struct Sight {
    std::string place;  // the open screen and the windows on it, from TallowNavigationManager
    Film film;
};

// Returns the minutes of a time such as "6h 23m".
int MinutesIn(const std::string& text) {
    static const std::regex kTime("\\b(\\d{1,3})([dhm])\\b");
    int minutes = 0;
    for (std::sregex_iterator time(text.begin(), text.end(), kTime), end; time != end; ++time)
        minutes += std::stoi((*time)[1]) * ((*time)[2] == "d" ? 1440 : (*time)[2] == "h" ? 60 : 1);
    return minutes;
}

// Times may differ a little, because they go on while the screen is opened anew. If a time shows days, its
// smallest unit is an hour.
bool IsSameText(const std::string& a, const std::string& b) {
    const int minutes = MinutesIn(a);
    return a == b || (minutes > 0 && std::abs(minutes - MinutesIn(b)) <= 2 + minutes / 24);
}

// It is enough if either the corners or the centres are at the same place: pictures that turn move their
// corners, and a text moves its centre when its neighbour gets wider.
bool IsSame(const Drawn& a, const Drawn& b, float tolerance) {
    const auto isNear = [](float x, float y) { return std::abs(x - y) < 0.02f; };
    const float distance = std::min(Engine::Distance(a.place.At({0, 0}), b.place.At({0, 0})),
                                    Engine::Distance(a.place.Center(), b.place.Center()));
    return a.object == b.object && distance <= tolerance && isNear(a.fill, b.fill) &&
           isNear(a.color.r, b.color.r) && isNear(a.color.g, b.color.g) && isNear(a.color.b, b.color.b) &&
           isNear(a.color.a, b.color.a) && IsSameText(a.content, b.content);
}

// Lists what `film` shows at every moment, and `other` at none. This leaves out what moves.
std::string ListMissing(const Film& film, const Film& other, float tolerance) {
    std::string missing;
    for (const Drawn& drawn : film.front()) {
        const auto isShown = [&](const std::vector<Drawn>& all) {
            return std::ranges::any_of(all, [&](const Drawn& one) { return IsSame(drawn, one, tolerance); });
        };
        if (std::ranges::all_of(film, isShown) && std::ranges::none_of(other, isShown))
            missing += fmt::format("    {} \"{}\" at {:.0f}, {:.0f}\n", drawn.object, drawn.content,
                                   drawn.place.x, drawn.place.y);
    }
    return missing;
}

// Compares places only if both films show the same texts and pictures. Otherwise, one new row would make all
// rows below it differ.
std::string Compare(const Film& first, const Film& second) {
    for (const float tolerance : {1e6f, 20.0f}) {  // in pixels
        const std::string before = ListMissing(first, second, tolerance),
                          after = ListMissing(second, first, tolerance);
        if (!before.empty() || !after.empty())
            return "Only the first one showed\n" + before + "Only the second one showed\n" + after;
    }
    return "";
}

// Compares the steps of two visits: one of a screen that stayed open, and one of a screen that was opened anew.
std::string CompareVisits(const std::vector<Sight>& open, const std::vector<Sight>& anew) {
    for (size_t i = 0; i < std::max(open.size(), anew.size()); ++i) {
        if (i == open.size() || i == anew.size() || open[i].place != anew[i].place)
            return fmt::format("Step {} led to different places", i);
        const std::string difference = Compare(open[i].film, anew[i].film);
        if (!difference.empty()) return fmt::format("After step {}, the screens differed. {}", i, difference);
    }
    // If the control has opened a window, the screen must look the same after this window has closed.
    if (open.size() < 3 || open[0].place == open[1].place) return "";
    const std::string difference = Compare(open[0].film, open[2].film);
    return difference.empty() ? ""
                              : "The screen was different after a window on it had closed. " + difference;
}

std::set<std::string> ListControls(std::string_view beginning) {
    std::set<std::string> names;
    for (const Engine::Selectable* control : Engine::Scene::GetAll<Engine::Selectable>())
        if (control->Object().Name().starts_with(beginning)) names.insert(control->Object().Name());
    return names;
}

// Counts the windows on top of the screen. After its first line, `place` has a line for each kind of window,
// such as "popups/noPopup" if no popup is open.
int CountWindows(const std::string& place) {
    static const std::regex kWindow("\n[A-Za-z]+/(?!no)");
    return std::distance(std::sregex_iterator(place.begin(), place.end(), kWindow), {});
}

// ---- Playing

// Opens a screen, lets some things happen, and compares it with the same screen opened anew.
class Visitor {
  public:
    Visitor(const Screen& screen, uint32_t seed)
        : _screen(screen),
          _has(screen.needs == Needs::Nothing && seed % 2 ? Needs::Nothing
                                                          : std::max(screen.needs, Needs::FullBoot)),
          _random(seed) {
        for (const char* trouble : kServerTrouble)
            _player.ExpectError(trouble);
        _player.ExpectError("RequestTimedOut");
        _player.UseFullBoot(_has != Needs::Nothing);
        _player.ReachHub();
        Player::Get<TrackController>().SwitchLevel(1 + _pick(15));
        if (_pick(2)) DelayAnswers();
        if (_has == Needs::Club) LeadClub();
    }

    // Opens the screen, lets some things happen, and opens it again if `isOpenedAnew`. Then uses a control,
    // closes all windows, and returns what the player sees before and after each of these steps.
    std::vector<Sight> Visit(bool isOpenedAnew) {
        Open();
        const std::string place = Place();
        for (int left = 1 + _pick(4); left > 0; --left) {
            _player.Wait(_pick(30) / 10.0);
            LetSomethingHappen();
        }
        _player.UseBadNetwork(0);         // ends DelayAnswers
        if (!ReturnTo(place)) return {};  // the screen has closed, as after a purchase
        const bool isRestarted = _pick(2);
        if (isOpenedAnew) {
            isRestarted ? Restart() : LeaveScreen();
            Open();
            if (Place() != place)
                throw std::runtime_error("The screen did not open again\n" + _player.Describe());
        }
        std::vector<Sight> sights = {Look()};
        UseAnyControl();
        sights.push_back(Look());
        if (CountWindows(Place()) > CountWindows(place)) {
            _places.push_back(Place());
        } else if (Place() != place) {
            return sights;  // the control has closed the window or led to another screen
        }
        while (CountWindows(Place()) > 0) {
            CloseWindow(isOpenedAnew);
            sights.push_back(Look());
            _places.pop_back();
            if (Place() != _places.back())
                throw std::runtime_error("Closing a window did not lead back to\n" + _places.back() +
                                         _player.Describe());
        }
        return sights;
    }

    const std::string& Story() const { return _story; }
    Player& GetPlayer() { return _player; }

  private:
    static std::string Place() { return Player::Get<TallowNavigationManager>().GetStatelyInfo(); }

    // From now on, the server answers every third kind of call only after 10 seconds.
    void DelayAnswers() {
        _story += ", late answers";
        _player.Server().SetNetwork([seed = std::to_string(_random())](const std::string& path) {
            const bool isLate = std::hash<std::string>()(path + seed) % 3 == 0;
            return GameServer::LocalServer::Scripted{.delay = isLate ? 300 : 0};
        });
    }

    void LeadClub() {
        const std::string id = Player::Get<IIdentityProvider>().CurrentPersonaId();
        KestrelClubs::Join("club-1", id);
        KestrelClubs::SetRole("club-1", id, "Leader");
        Player::Get<GroupsController>().FetchCurrentGroups();
        WaitForClub();
    }

    void WaitForClub() {
        _player.WaitUntil("the club",
                          [] { return Player::Get<CurrentGroupsDataManager>().CurrentClub() != nullptr; });
    }

    void Open() {
        _player.Navigate("enter_home");
        _places = {Place()};
        for (const char* button : _screen.way) {
            std::isdigit(*button) ? OpenPlant(std::atoi(button)) : _player.Tap(button);
            _player.Wait(1);
            if (Place() != _places.back()) _places.push_back(Place());
        }
        _player.Rest();
    }

    // Half of the time, chooses only from what needs all that is given, such as a club. Otherwise, members of
    // a club would seldom meet what only they can meet.
    void LetSomethingHappen() {
        const Needs least = _pick(2) ? _has : Needs::Nothing;
        const std::span<const Happening> all = AllHappenings();
        const Happening* happening;
        do {
            happening = &all[_pick(static_cast<int>(all.size()))];
        } while (happening->needs < least || happening->needs > _has);
        _story += std::string(", ") + happening->name;
        happening->happen(_player, _pick);
    }

    // Closes what has opened over the screen. Returns false if the screen itself has closed.
    bool ReturnTo(const std::string& place) {
        const double start = Real();
        for (int calmSeconds = 0; calmSeconds < 3; ++calmSeconds) {
            if (Real() > start + 300) throw std::runtime_error("No way back\n" + _player.Describe());
            _player.Wait(1);
            if (_player.Server().WaitingCount() > 0 || _player.Sees("testAd") ||
                !TapAnyOf(_player, {"button1", "option1", "endPurchase"}, _pick).empty()) {
                calmSeconds = 0;
            } else if (Place() != place) {
                if (_player.IsOn("home") && _player.IsOn("noPopup")) return false;
                if (TapAnyOf(_player, {"confirm"}, _pick).empty())
                    _player.Hand().PressKey(Engine::Key::Escape);
                calmSeconds = 0;
            }
        }
        return true;
    }

    void Restart() {
        _story += ", a restart";
        _player.SoftReboot();
        _player.ReachHub();
        if (_has == Needs::Club) WaitForClub();
    }

    void LeaveScreen() {
        if (_screen.way.empty()) _player.Tap("openCollection");
        _player.WaitUntil("home", [this] {
            _player.PressBack();
            _player.Wait(0.7);
            return Engine::Hand::CanTouch("openSettings");
        });
    }

    // Taps a control, and types a letter in case it is a text field.
    void UseAnyControl() {
        std::set<std::string> names = ListControls("");
        for (const char* name : {
                 "play",          // leads to a battle
                 "refreshDeals",  // brings new deals, so the store looks different afterwards
                 "buy",           // may be on the store's carousel, which turns by itself
                 "sortMembers",   // may sort by the last login, which a restart changes
             })
            names.erase(name);
        _story += ", " + TapAnyOf(_player, {names.begin(), names.end()}, _pick);
        if (Engine::Pointers::Selected()) _player.Type("y");
    }

    void CloseWindow(bool byKey) {
        const std::set<std::string> names = ListControls("close");
        if (byKey || TapAnyOf(_player, {names.begin(), names.end()}, _pick).empty())
            _player.Hand().PressKey(Engine::Key::Escape);
    }

    Sight Look() {
        _player.Wait(2);
        Film film(8);
        for (std::vector<Drawn>& moment : film) {
            moment = ListDrawn(Player::Get<UIRootBehaviour>().Object());
            std::erase_if(moment, MayDiffer);
            for (Drawn& drawn : moment) {
                if (drawn.object.find("/featured/") != std::string::npos)
                    drawn.place = {};  // the store's carousel turns by itself
                static const std::regex kOwnId("Gardener [0-9a-f]{4}|[0-9a-f]{28}");
                drawn.content = std::regex_replace(drawn.content, kOwnId, "the player");
            }
            _player.Wait(0.5);
        }
        return {Place(), film};
    }

    const Screen& _screen;
    const Needs _has;  // what is given on this device
    std::mt19937 _random;
    const Pick _pick = [this](int count) { return static_cast<int>(_random() % count); };
    Player _player;
    std::vector<std::string> _places;  // the places on the way from home
    std::string _story;
};

using OpenScreens = testing::TestWithParam<Screen>;

// Begins again with the next seed until MONKEY_SECONDS of game time have passed.
TEST_P(OpenScreens, ShowWhatTheyShowWhenTheyAreOpenedAnew) {
    const double start = Real(), end = start + FromEnvironment("MONKEY_SECONDS", 30);
    int seed = FromEnvironment("MONKEY_SEED", 5);
    for (; Real() < end; ++seed) {
        std::vector<Sight> sights[2];
        std::string fault, story;
        for (const bool isOpenedAnew : {false, true}) {
            Visitor visitor(GetParam(), seed);
            try {
                sights[isOpenedAnew] = visitor.Visit(isOpenedAnew);
                fault += visitor.GetPlayer().UnexpectedErrors();
            } catch (const std::exception& failure) {
                fault += failure.what();
            }
            story = visitor.Story();
        }
        if (fault.empty()) fault = CompareVisits(sights[0], sights[1]);
        if (!fault.empty()) ADD_FAILURE() << "MONKEY_SEED=" << seed << story << ": " << fault;
    }
    fmt::print("The seeds up to {} took {:.0f} minutes of game time\n", seed - 1, (Real() - start) / 60);
}

INSTANTIATE_TEST_SUITE_P(, OpenScreens, testing::ValuesIn(kScreens),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
}  // namespace Tallow
