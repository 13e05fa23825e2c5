#include <fmt/format.h>

#include <cmath>
#include <random>

#include "app/monkey/FromEnvironment_testing.h"
#include "app/Player_testing.h"
#include "app/Pupil.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "engine/core/Time.h"
#include "engine/platform/Screen.h"
#include "server/LocalServer.h"
#include "server/OfferFile.proto.h"

namespace Tallow {
namespace {

using Engine::Hand;
using Engine::Time::Real;
using Roll = std::function<float(float low, float high)>;  // returns a random number between the two

struct Disturbance {
    const char* name;
    void (*happen)(Player& player, const Roll& roll);
};

constexpr Disturbance kDisturbances[] = {
    {"an error message",
     [](Player&, const Roll&) {
         Player::Get<IErrorRouter>().OnError(TallowError::Builder(ClientErrorCode::RequestTimedOut)
                                                 .SetIgnorableObject(DoNothingIgnorableObject::Instance));
     }},
    {"the background",
     [](Player& player, const Roll& roll) { player.StayInBackground(std::pow(10, roll(0, 4))); }},
    {"another window",
     [](Player& player, const Roll& roll) {
         Engine::Input::Post({Engine::InputEvent::Kind::FocusLost});
         player.Wait(roll(0, 2));
         Engine::Input::Post({Engine::InputEvent::Kind::FocusGained});
     }},
    {"a new size",
     [](Player&, const Roll& roll) {
         Engine::Screen::Resize(static_cast<int>(roll(900, 1700)), static_cast<int>(roll(600, 900)));
     }},
    {"the next day", [](Player& player, const Roll&) { player.TurnClock(86400); }},
    {"the day before", [](Player& player, const Roll&) { player.TurnClock(-86400); }},
    {"the escape key", [](Player& player, const Roll&) { player.Hand().PressKey(Engine::Key::Escape); }},
    {"the enter key", [](Player& player, const Roll&) { player.Hand().PressKey(Engine::Key::Enter); }},
    {"another finger",
     [](Player& player, const Roll& roll) {
         const Engine::Rect screen = Engine::Screen::SafeArea();
         Hand([&player] { player.Frame(); }, 1).Tap(screen.At({roll(0, 1), roll(0, 1)}));
     }},
};

bool IsFighting(Player&) {
    return LawnHand::IsInBattle() && LawnHand::Scene().IsRunning() &&
           !Player::Get<ITutorialScriptManager>().IsActive();
}

struct Play {
    const char* name;
    std::vector<const char*> way;  // the buttons that lead to the goal, the last one first
    bool (*isAtGoal)(Player& player);
    const char* exit;  // the button that the test taps to leave the goal
    bool hasLessons = false, needsFullBoot = false;
};

const Play kPlays[] = {
    {.name = "Lessons",
     .way = {"play", "openPreview"},
     .isAtGoal = IsFighting,
     .exit = "pause",
     .hasLessons = true},
    {.name = "TheWayIntoABattle", .way = {"play", "openPreview"}, .isAtGoal = IsFighting, .exit = "pause"},
    {.name = "APurchase",
     .way = {"endPurchase", "confirm", "quickOffers/buy", "storeGems", "openStore"},
     .isAtGoal =
         [](Player& player) {
             // Each purchase must count exactly once. A pack adds 100 gems, and a Harvest crate costs 250.
             const auto count = [&](const char* purchase) {
                 return static_cast<int64_t>(player.Server().Requests(purchase).size());
             };
             const int64_t packs = count("store/v2/purchaseMTXOffer");
             const int64_t crates = count("store/v2/purchaseOffer");
             const int64_t gems = Player::Get<CurrencyDataManager>().GetCurrencyBalance("Gems");
             return packs > 0 && gems == 100 + 100 * packs - 250 * crates && player.IsOn("noPurchase");
         },
     .exit = "closeStore",
     .needsFullBoot = true},
    {.name = "JoiningAClub",
     .way = {"joinClub", "askToJoin", "showClub", "openClubs"},
     .isAtGoal = [](Player& player) { return player.IsOn("inClub"); },
     .exit = "closeClubs",
     .needsFullBoot = true},
};

// Plays to the goal of a Play, while a few disturbances happen at random moments.
class DisturbedPlayer {
  public:
    DisturbedPlayer(const Play& play, uint32_t seed) : _play(play), _random(seed) {
        _player.ExpectError("RequestTimedOut");
        _player.UseFullBoot(play.needsFullBoot || seed % 2 == 0);
        if (play.hasLessons) _pupil.emplace(_player);
        // Sell only the pack of 100 gems, because the disturbance "another finger" may buy anything. A
        // live-ops action adds the Harvest crate to the offers.
        for (GameServer::OfferEntry& offer : *_player.Content().storeOffers->MutableOffers())
            offer.SetOnlyWhenGranted(offer.Alias() != "gems_100");
        _player.ReachHub();
        if (play.hasLessons) Player::Get<TrackController>().SwitchLevel(static_cast<int32_t>(1 + seed % 5));
        AwaitDisturbance();
    }

    void ReachGoal() {
        constexpr double kPatience = 120;
        // The player has arrived if nothing happens at the goal for two seconds.
        for (const double start = Real(); _disturbancesLeft > 0 || !IsAtGoal() || Real() < _calmSince + 2;) {
            if (IsAtGoal()) {
                _player.Wait(Player::kFrameTime);
                continue;
            }
            if (Real() > start + kPatience) throw std::runtime_error("No way on\n" + _player.Describe());
            GoOn();
            _calmSince = Real();
        }
        _player.Tap(_play.exit);
        _player.WaitUntil("the exit", [this] { return !IsAtGoal(); });
        _player.Quit();
        if (!_player.UnexpectedErrors().empty()) throw std::runtime_error(_player.UnexpectedErrors());
    }

    const std::string& Story() const { return _story; }
    void SavePicture(const std::string& name) {
        if (_player.IsRunning()) _player.SavePicture(name);
    }

  private:
    void AwaitDisturbance() {
        _player.Interrupt(Between(0, 8), [this] {
            const auto kind = static_cast<size_t>(Between(0, std::size(kDisturbances) - 0.01f));
            _story += std::string(", ") + kDisturbances[kind].name;
            kDisturbances[kind].happen(_player, [this](float low, float high) { return Between(low, high); });
            _calmSince = Real();
            if (--_disturbancesLeft > 0) AwaitDisturbance();
        });
    }

    bool IsAtGoal() { return _play.isAtGoal(_player) && Hand::CanTouch(_play.exit); }

    // Closes what is in the way, or does the next thing that leads to the goal.
    void GoOn() {
        const std::optional<Pupil::Step> step = _pupil ? _pupil->Look() : std::nullopt;
        if (TapAnyOf({"button1", "option2", "option1", "resume"})) return;
        if (step) return _pupil->Do(*step);
        if (TapAnyOf(_play.way)) return;
        // A disturbance may have opened another page. Close it.
        if (Real() > _lastTap + 5) {
            _player.Hand().PressKey(Engine::Key::Escape);
            _lastTap = Real();
        }
        _player.Wait(Player::kFrameTime);
    }

    bool TapAnyOf(const std::vector<const char*>& buttons) {
        const auto button =
            std::ranges::find_if(buttons, [](const char* name) { return Hand::CanTouch(name); });
        if (button == buttons.end()) return false;
        _player.Hand().Tap(*button);
        _player.Wait(0.7);
        _lastTap = Real();
        return true;
    }

    float Between(float low, float high) {
        return low + (high - low) * static_cast<float>(_random()) / static_cast<float>(_random.max());
    }

    const Play& _play;
    std::mt19937 _random;
    Player _player;
    std::optional<Pupil> _pupil;
    std::string _story;
    int _disturbancesLeft = 4;
    double _calmSince = 0, _lastTap = Real();
};

using Disturbances = testing::TestWithParam<Play>;

// Begins again with the next seed until MONKEY_SECONDS of game time have passed.
TEST_P(Disturbances, LetThePlayerGoOn) {
    const double start = Real(), end = start + FromEnvironment("MONKEY_SECONDS", 60);
    int seed = FromEnvironment("MONKEY_SEED", 5);
    for (; Real() < end; ++seed) {
        DisturbedPlayer player(GetParam(), seed);
        try {
            player.ReachGoal();
        } catch (const std::exception& failure) {
            ADD_FAILURE() << "MONKEY_SEED=" << seed << player.Story() << ": " << failure.what();
            player.SavePicture(fmt::format("disturbed-{}-{}", GetParam().name, seed));
        }
    }
    fmt::print("The seeds up to {} took {:.0f} minutes of game time\n", seed - 1, (Real() - start) / 60);
}

INSTANTIATE_TEST_SUITE_P(During, Disturbances, testing::ValuesIn(kPlays),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
}  // namespace Tallow
