#include <fmt/format.h>
#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include <random>

#include "app/monkey/Drawn_testing.h"
#include "app/monkey/FromEnvironment_testing.h"
#include "app/Pupil.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatSceneGuiData.h"
#include "client/combat/session/CombatStateController.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/audio/Recording_testing.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Random.h"
#include "engine/platform/Screen.h"
#include "sim/core/battle/InputMessageAggregator.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "tools/battle/balance/Gardener.h"

namespace Tallow {
namespace {

using Engine::Hand;
using Engine::Time::Real;

void TapIfPossible(Player& player, const char* button) {
    if (Hand::CanTouch(button)) player.Hand().Tap(button);
}

// The test closes the windows that an interruption leaves open.
struct Interruption {
    const char* name;
    void (*happen)(Player& player, double seconds);
    double aftermath = 1;  // how many seconds later the battle must look as if nothing had happened
};

constexpr Interruption kInterruptions[] = {
    {"Pause",
     [](Player& player, double seconds) {
         TapIfPossible(player, "pause");
         player.Wait(seconds);
     }},
    {"OtherWindow",
     [](Player& player, double seconds) {
         Engine::Input::Post({Engine::InputEvent::Kind::FocusLost});
         player.Wait(seconds);
         Engine::Input::Post({Engine::InputEvent::Kind::FocusGained});
     }},
    {"Background", [](Player& player, double seconds) { player.StayInBackground(100 * seconds); }},
    {"Shop",
     [](Player& player, double seconds) {
         TapIfPossible(player, "buy");
         player.Wait(seconds);
     }},
    {"PlantPage",
     [](Player& player, double seconds) {
         TapIfPossible(player, "pause");
         player.Wait(0.5);
         TapIfPossible(player, "packet0/info");
         player.Wait(seconds);
     }},
    {"OtherSize",
     [](Player& player, double seconds) {
         Engine::Screen::Resize(1024, 768);
         player.Wait(seconds);
         Engine::Screen::Resize(1280, 720);
     }},
    // Selects a plant and puts it back, or shows a hint that it still recharges.
    {"TapOnAPacket",
     [](Player& player, double seconds) {
         TapIfPossible(player, "packet0/card");
         player.Wait(0.5 + seconds);
         if (LawnHand::Context().GuiData->LoadoutGuiData.SelectedLoadoutIndex >= 0)
             TapIfPossible(player, "packet0/card");
     },
     3},
    // Suns don't fall faster, and banners don't disappear sooner.
    {"DoubleSpeed",
     [](Player& player, double seconds) {
         const auto tap = [] { Player::Get<GameEventManager>().Broadcast(GameEvents::Combat::TurboTapped); };
         tap();
         player.Wait(1 + seconds);
         if (LawnHand::Scene().Speed() != 1) tap();
     },
     7},
};

// Parts of the names of objects that go on moving during a pause: the scenery, the name of the level, which
// soon disappears, and the host's mood.
constexpr const char* kRestless[] = {"/mist/",          "/sight",     "/levelName",   "/sunMeter/host/",
                                     "/sunMeter/dial/", "/vfx.Doze/", "OnBoardBoost_"};

// What the player sees and hears at one tick.
struct Moment {
    uint64_t hash = 0;  // of the simulation
    std::vector<Drawn> drawn;
    std::vector<std::string> sounds;  // since the moment before
};

struct PlainBattle {
    InputMessageCollection inputs;
    std::map<int32_t, Moment> moments;  // by tick
};

bool IsAlike(const Drawn& a, const Drawn& b) {
    const auto numbersOf = [](const Drawn& drawn) {
        const auto& [x, y, width, height] = drawn.place;
        return std::array{
            x, y, width, height, drawn.color.r, drawn.color.g, drawn.color.b, drawn.color.a, drawn.fill};
    };
    return std::ranges::equal(numbersOf(a), numbersOf(b),
                              [](float x, float y) { return std::abs(x - y) < 0.1f; });
}

std::string Describe(const char* change, const Drawn& drawn) {
    return fmt::format("{} {} \"{}\" at {:.1f} {:.1f}, size {:.1f} {:.1f}, alpha {:.1f}, fill {:.1f}", change,
                       drawn.object, drawn.content, drawn.place.x, drawn.place.y, drawn.place.width,
                       drawn.place.height, drawn.color.a, drawn.fill);
}

std::vector<std::string> FindDifferences(const Moment& plain, const Moment& other) {
    std::vector<std::string> differences;
    if (plain.hash != other.hash) differences.push_back("another state of the simulation");
    if (plain.sounds != other.sounds)
        differences.push_back(fmt::format("the sounds {} instead of {}", fmt::join(other.sounds, " "),
                                          fmt::join(plain.sounds, " ")));
    using Name = std::pair<std::string_view, std::string_view>;
    std::multimap<Name, const Drawn*> missing;
    for (const Drawn& drawn : plain.drawn)
        missing.emplace(Name(drawn.object, drawn.content), &drawn);
    for (const Drawn& drawn : other.drawn) {
        const auto [first, last] = missing.equal_range(Name(drawn.object, drawn.content));
        const auto found =
            std::find_if(first, last, [&](auto& entry) { return IsAlike(*entry.second, drawn); });
        if (found != last)
            missing.erase(found);
        else
            differences.push_back(Describe("new:", drawn));
    }
    for (const auto& [name, drawn] : missing)
        differences.push_back(Describe("missing:", *drawn));
    return differences;
}

// Plays a level on a new device. The same seed leads to the same battle.
class Battle : LawnHand {
  public:
    explicit Battle(int seed) : LawnHand(_player), _random(seed) {
        _player.SetString("FtueExclusions", "Greeting,FirstPlay");
        _player.ReachHub();
        auto& inventory = Player::Get<IPlayerInventoryDataManager>();
        for (const BoostOnHand& boost : inventory.BoostsOnHand())
            inventory.TryConsumeBoost(boost.BoostId, static_cast<int32_t>(boost.Quantity));
        _player.TurnClock(seed);
        EnterLevel(seed);
        // Each frame plays one tick, also at double speed, and its random numbers depend only on this tick.
        Player::Step = [this](float seconds) {
            Engine::Random::Seed(Simulation().CurrentTick());
            _step(seconds / Scene().Speed());
        };
    }
    ~Battle() { Player::Step = _step; }

    PlainBattle Play() {
        PlainBattle battle;
        GameInitMessage start;
        *start.MutableGameDefinition() = *Context().DefinitionData.GameDefinition;
        *start.MutableGameState() = Context().DefinitionData.InitState();
        Balance::Gardener gardener(Simulation(), start, Balance::kGood, 1);
        while (!IsDecided()) {
            if (!IsFighting()) {
                GoOn();
                continue;
            }
            const Sim::InputMessageAggregator recorder(Simulation());
            gardener.Act();
            battle.inputs.MergeFrom(recorder.ToMessageCollection());
            PlayFrame([&](int32_t tick) { battle.moments[tick] = Look(); });
        }
        return battle;
    }

    // Repeats the battle, but interrupts it again and again. Throws at the first difference.
    void Repeat(PlainBattle& battle, const Interruption& interruption) {
        Simulation().QueueMessages(battle.inputs);
        _pupil.FollowUntil("the countdown", [] { return Hand::CanTouch("packet0/card"); });
        double next = Real() + Between(0, 3);
        while (!IsDecided()) {
            if (Real() > next && !IsBeingTaught()) {
                _interruptedAt = Simulation().CurrentTick();
                interruption.happen(_player, Between(0, 3));
                _calmSince = Real();
                next = Real() + interruption.aftermath + Between(1, 5);
            } else if (!IsFighting()) {
                GoOn();
            } else {
                PlayFrame([&](int32_t tick) {
                    const Moment moment = Look();
                    if (Real() < _calmSince + interruption.aftermath) return;
                    const auto differences = FindDifferences(battle.moments[tick], moment);
                    if (!differences.empty())
                        throw std::runtime_error(fmt::format("{}", fmt::join(differences, "\n")));
                });
            }
        }
    }

    std::string Where() {
        return fmt::format("level {}, tick {}, interrupted at {}",
                           Player::Get<TrackController>().GetCurrentLevelBattleIdString(),
                           Simulation().CurrentTick(), _interruptedAt);
    }
    void SavePicture(const std::string& name) { _player.SavePicture(name); }

  private:
    static Sim::ITallowSimContext& Simulation() {
        return Scene().CoreSim().ContextOnlyForCheatingAndAutomation();
    }
    static bool IsBeingTaught() { return Player::Get<ITutorialScriptManager>().HasActiveTutorial(); }
    static bool IsFighting() { return IsInBattle() && Scene().IsRunning() && !IsBeingTaught(); }

    void EnterLevel(int number) {
        auto& controller = Player::Get<TrackController>();
        std::vector<std::pair<int32_t, int32_t>> levels;
        for (const TrackDefinition& track : controller.Tracks().Tracks())
            for (int32_t level = 1; level <= track.Levels().size(); ++level)
                levels.emplace_back(track.TrackId(), level);
        const auto [track, level] = levels[number % levels.size()];
        controller.SwitchTrack(track);
        controller.SwitchLevel(level);
        controller.EnterCurrentLevel();
        _player.WaitUntil("the loaded battle", [] { return Player::Get<CombatStateController>().Scene(); });
    }

    // Closes what an interruption has opened, or does what a lesson asks for.
    void GoOn() {
        if (Real() > _lastFight + 120) throw std::runtime_error("No way on\n" + _player.Describe());
        _calmSince = Real();
        for (const char* button : {"closeBoost", "closeDetails", "resume"})
            if (_player.TakesTap(button)) return _player.Hand().Tap(button);
        if (const auto step = _pupil.Look()) return _pupil.Do(*step);
        _player.Frame();
    }

    void PlayFrame(const std::function<void(int32_t tick)>& look) {
        constexpr int32_t kTicksBetweenLooks = 15;
        _player.Frame();
        _lastFight = Real();
        if (const int32_t tick = Simulation().CurrentTick(); tick % kTicksBetweenLooks == 0) look(tick);
    }

    Moment Look() {
        Moment moment{Simulation().GetStateHash(), {}, std::exchange(_speakers.events, {})};
        for (const Engine::SceneObject* root : Engine::SceneObject::Roots())
            for (Drawn& drawn : ListDrawn(*root))
                if (std::ranges::none_of(kRestless, [&](const char* name) {
                        return drawn.object.find(name) != std::string::npos;
                    }))
                    moment.drawn.push_back(std::move(drawn));
        return moment;
    }

    double Between(double low, double high) { return low + (high - low) * _random() / _random.max(); }

    const std::function<void(float)> _step = Player::Step;
    Engine::Audio::RecordingDevice _speakers;
    Player _player;
    Pupil _pupil{_player};
    std::mt19937 _random;
    double _lastFight = Real(), _calmSince = 0;
    int32_t _interruptedAt = 0;
};

using InterruptedBattles = testing::TestWithParam<Interruption>;

// Begins again with the next seed until MONKEY_SECONDS of game time have passed.
TEST_P(InterruptedBattles, GoOnLikeTheSameBattleWithoutInterruptions) {
    const double end = FromEnvironment("MONKEY_SECONDS", 60);
    int seed = FromEnvironment("MONKEY_SEED", 5);
    double played = 0;
    for (; played < end; ++seed) {
        PlainBattle plain = Battle(seed).Play();
        Battle battle(seed);
        try {
            battle.Repeat(plain, GetParam());
        } catch (const std::exception& failure) {
            ADD_FAILURE() << "MONKEY_SEED=" << seed << ", " << battle.Where() << ":\n" << failure.what();
            battle.SavePicture(fmt::format("interrupted-{}-{}", GetParam().name, seed));
        }
        played += plain.moments.size() / 2.0;
    }
    fmt::print("The seeds up to {} took {:.0f} minutes of game time\n", seed - 1, played / 60);
}

INSTANTIATE_TEST_SUITE_P(By, InterruptedBattles, testing::ValuesIn(kInterruptions),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
}  // namespace Tallow
