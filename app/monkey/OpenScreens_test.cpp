#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <random>
#include <regex>

#include "app/monkey/Drawn_testing.h"
#include "app/monkey/FromEnvironment_testing.h"
#include "app/monkey/Monkey_testing.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/store/catalog/StoreController.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/network/session/IBackendAuthenticationProvider.h"
#include "client/ui/root/UIRoot.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/Canvas.h"
#include "sdk/kestrel/ClubControl.h"
#include "server/LocalServer.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"

namespace Tallow {
namespace {

using Engine::Time::Real;
using Pick = std::function<int(int count)>;  // returns a random number from 0 to count - 1

// What must be given before a screen can be opened, or before something can happen. Club means that the
// player leads the club "club-1", on the full boot.
enum class Needs { Nothing, FullBoot, Club };

struct Screen {
    const char* name;
    Needs needs;
    std::vector<const char*> way;  // the buttons that lead there from home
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
    "/reportedName",  // is the author of the first chat line in sight, which may be another line by then
    "/seedsTab",      // its badge counts new requests for seeds only once the club is opened anew
};

bool MayDiffer(const Drawn& drawn) {
    const auto isIn = [&](const char* part) { return drawn.object.find(part) != std::string::npos; };
    if (std::ranges::any_of(kMayDiffer, isIn)) return true;
    // Ignore chat rows that are out of sight, because the list keeps only some of them.
    return isIn("/chatRows/") &&
           !Engine::Canvas::ScreenRectOf(Engine::Hand::Find("chatRows")).Contains(drawn.place.Center());
}

// Changes what the player owns on the server, and lets the game fetch it.
void ChangeOwned(Player& player, const std::function<void(GameServer::Owned&)>& change) {
    const std::string id = Player::Get<IBackendAuthenticationProvider>().UserId();
    player.Server().Change([&](GameServer::World& world) {
        GameServer::PlayerFile file = GameServer::PlayerStore::Load(world.dataFolder, id);
        GameServer::Owned owned(file);
        change(owned);
        GameServer::PlayerStore::Save(world.dataFolder, id, file);
    });
    Player::Get<StoreController>().FetchStoreOffers([](const TallowError&) {});
}

bool TapAnyOf(Player& player, std::vector<const char*> buttons, const Pick& pick) {
    std::erase_if(buttons, [&](const char* name) { return !player.TakesTap(name); });
    if (!buttons.empty()) player.Hand().Tap(buttons[pick(static_cast<int>(buttons.size()))]);
    return !buttons.empty();
}

std::string OwnId() { return Player::Get<IIdentityProvider>().CurrentPersonaId(); }
bool IsInClub(const char* personaId) { return !KestrelClubs::MembershipOf(personaId).clubId.empty(); }

struct Happening {
    const char* name;
    Needs needs;
    void (*happen)(Player& player, const Pick& pick);
};

const Happening kHappenings[] = {
    {"another player joins or leaves", Needs::Club,
     [](Player&, const Pick& pick) {
         // Choose players who need no seeds, because the game fetches new requests only once a minute.
         const char* const id = std::array{"7042", "7044"}[pick(2)];
         IsInClub(id) ? KestrelClubs::Leave("club-1", id) : KestrelClubs::Join("club-1", id);
     }},
    {"a member who needs seeds leaves", Needs::Club,
     [](Player&, const Pick&) {
         if (IsInClub("7004")) KestrelClubs::Leave("club-1", "7004");
     }},
    {"a request to join", Needs::Club,
     [](Player& player, const Pick&) {
         // On the page of the requests, 7041 asks, who never joins: an answered request keeps its row there.
         const char* const id = player.IsOn("joinRequests") ? "7041" : "7042";
         if (!IsInClub(id)) KestrelClubs::AskToJoin("club-1", id);
     }},
    {"a new role", Needs::Club,
     [](Player&, const Pick& pick) {
         KestrelClubs::SetRole("club-1", std::array{"7002", "7003", "7005", OwnId().c_str()}[pick(4)],
                               std::array{"Member", "Elder", "Co-Leader"}[pick(3)]);
     }},
    {"a line in the chat", Needs::Club,
     [](Player&, const Pick& pick) {
         KestrelClubs::Speak("club-1", std::array{"7001", "7002", "7003"}[pick(3)], "I love my garden");
         KestrelClubs::Deny("club-1", "nobody");  // saves the line, because Speak doesn't
     }},
    {"a new name", Needs::Club,
     [](Player& player, const Pick&) {
         if (!player.TakesTap("chooseName")) return;
         player.Tap("chooseName");
         player.Tap("aliasInput");
         player.Type("Holly");
         player.Tap("saveAlias");
     }},
    {"money", Needs::FullBoot,
     [](Player& player, const Pick& pick) {
         const char* const currency = std::array{"Gems", "Coins", "Beakers"}[pick(3)];
         ChangeOwned(player, [&](GameServer::Owned& owned) {
             owned.AddCurrency(currency, pick(3000) - owned.Balance(currency));
         });
     }},
    {"seeds", Needs::FullBoot,
     [](Player& player, const Pick& pick) {
         ChangeOwned(player, [&](GameServer::Owned& owned) { owned.AddItems("burrbow_seed", pick(40)); });
     }},
    {"coins", Needs::Nothing,
     [](Player&, const Pick& pick) { Player::Get<IPlayerInventoryDataManager>().AddCoins(pick(999), {}); }},
    {"a boost", Needs::Nothing,
     [](Player&, const Pick&) { Player::Get<IPlayerInventoryDataManager>().AddBoost(123, 1); }},
    {"one life less", Needs::Nothing,
     [](Player&, const Pick&) { Player::Get<IPlayerLivesDataManager>().ConsumeOneLife(); }},
    {"the page of a plant", Needs::Nothing,
     [](Player& player, const Pick&) {
         if (player.IsOn("plantDetails")) return;
         ShowUnitDetailsConfig{2, true}.Open(Player::Get<IGlobalDataTransfer>(),
                                             Player::Get<INavigationService>());
     }},
    {"a tap", Needs::Nothing,
     [](Player& player, const Pick& pick) {
         TapAnyOf(player,
                  {"buy", "levelUp", "upgradePlantFood", "refill", "freeCoins", "refreshDeals",
                   "watchForEnergy", "buyEnergy", "promote/_button", "demote/_button", "kick/_button",
                   "requestSeed", "confirmDonation", "usageSharing", "ownAds", "partnerAds", "sound"},
                  pick);
     }},
    {"hours", Needs::Nothing, [](Player& player, const Pick& pick) { player.Skip(3600 * pick(30)); }},
    {"the background", Needs::Nothing,
     [](Player& player, const Pick& pick) { player.StayInBackground(std::pow(10, pick(5))); }},
    {"a new size", Needs::Nothing,
     [](Player& player, const Pick& pick) {
         Engine::Screen::Resize(900 + pick(800), 600 + pick(300));
         player.Frame();  // moves the buttons to their new places, so that the next tap hits
     }},
    {"an error message", Needs::Nothing,
     [](Player&, const Pick&) {
         Player::Get<IErrorRouter>().OnError(TallowError::Builder(ClientErrorCode::RequestTimedOut)
                                                 .SetIgnorableObject(DoNothingIgnorableObject::Instance));
     }},
};

// ---- Comparing

using Film = std::vector<std::vector<Drawn>>;  // what a screen shows at some moments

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
std::string Compare(const Film& open, const Film& anew) {
    for (const float tolerance : {1e6f, 12.0f}) {  // in pixels
        const std::string before = ListMissing(open, anew, tolerance),
                          after = ListMissing(anew, open, tolerance);
        if (!before.empty() || !after.empty())
            return "Only the open screen showed\n" + before +
                   "Only the screen that was opened anew showed\n" + after;
    }
    return "";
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

    // Returns the differences. There are none if the screen has closed meanwhile, as after a purchase.
    std::string Visit() {
        Open();
        const std::string place = Place();
        for (int left = 1 + _pick(4); left > 0; --left) {
            _player.Wait(_pick(30) / 10.0);
            LetSomethingHappen();
        }
        _player.UseBadNetwork(0);  // ends DelayAnswers
        if (!ReturnTo(place)) return "";
        const Film open = Look();
        if (_pick(2)) {
            _story += ", a restart";
            _player.SoftReboot();
            _player.ReachHub();
        } else {
            LeaveScreen();
        }
        Open();
        if (Place() != place)
            throw std::runtime_error("The screen did not open again\n" + _player.Describe());
        return Compare(open, Look());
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
        KestrelClubs::Join("club-1", OwnId());
        KestrelClubs::SetRole("club-1", OwnId(), "Leader");
        Player::Get<GroupsController>().FetchCurrentGroups();
        _player.WaitUntil("the club",
                          [] { return Player::Get<CurrentGroupsDataManager>().CurrentClub() != nullptr; });
    }

    void Open() {
        _player.Navigate("enter_home");
        for (const char* button : _screen.way) {
            _player.Tap(button);
            _player.Wait(1);
        }
        _player.Rest();
    }

    // Half of the time, chooses only from what needs all that is given, such as a club. Otherwise, members of
    // a club would seldom meet what only they can meet.
    void LetSomethingHappen() {
        const Needs least = _pick(2) ? _has : Needs::Nothing;
        const Happening* happening;
        do {
            happening = &kHappenings[_pick(std::size(kHappenings))];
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
                TapAnyOf(_player, {"button1", "option1", "endPurchase"}, _pick)) {
                calmSeconds = 0;
            } else if (Place() != place) {
                if (_player.IsOn("home") && _player.IsOn("noPopup")) return false;
                if (!TapAnyOf(_player, {"confirm"}, _pick)) _player.Hand().PressKey(Engine::Key::Escape);
                calmSeconds = 0;
            }
        }
        return true;
    }

    void LeaveScreen() {
        if (_screen.way.empty()) _player.Tap("openCollection");
        _player.WaitUntil("home", [this] {
            _player.PressBack();
            _player.Wait(0.7);
            return Engine::Hand::CanTouch("openSettings");
        });
    }

    Film Look() {
        _player.Wait(2);
        Film film(8);
        for (std::vector<Drawn>& moment : film) {
            moment = ListDrawn(Player::Get<UIRootBehaviour>().Object());
            std::erase_if(moment, MayDiffer);
            for (Drawn& drawn : moment)
                if (drawn.object.find("/featured/") != std::string::npos)
                    drawn.place = {};  // the store's carousel turns by itself
            _player.Wait(0.5);
        }
        return film;
    }

    const Screen& _screen;
    const Needs _has;  // what is given on this device
    std::mt19937 _random;
    const Pick _pick = [this](int count) { return static_cast<int>(_random() % count); };
    Player _player;
    std::string _story;
};

using OpenScreens = testing::TestWithParam<Screen>;

// Begins again with the next seed until MONKEY_SECONDS of game time have passed.
TEST_P(OpenScreens, ShowWhatTheyShowWhenTheyAreOpenedAnew) {
    const double start = Real(), end = start + FromEnvironment("MONKEY_SECONDS", 30);
    int seed = FromEnvironment("MONKEY_SEED", 5);
    for (; Real() < end; ++seed) {
        Visitor visitor(GetParam(), seed);
        std::string fault;
        try {
            fault = visitor.Visit();
            fault += visitor.GetPlayer().UnexpectedErrors();
        } catch (const std::exception& failure) {
            fault = failure.what();
        }
        if (fault.empty()) continue;
        ADD_FAILURE() << "MONKEY_SEED=" << seed << visitor.Story() << ": " << fault;
        if (visitor.GetPlayer().IsRunning())
            visitor.GetPlayer().SavePicture(fmt::format("open-{}-{}", GetParam().name, seed));
    }
    fmt::print("The seeds up to {} took {:.0f} minutes of game time\n", seed - 1, (Real() - start) / 60);
}

INSTANTIATE_TEST_SUITE_P(, OpenScreens, testing::ValuesIn(kScreens),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
}  // namespace Tallow
