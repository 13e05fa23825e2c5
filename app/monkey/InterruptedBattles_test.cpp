#include <fmt/format.h>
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

// The test resumes the battle if an interruption leaves it paused.
struct Interruption {
    const char* name;
    void (*happen)(Player& player, double seconds);
    double aftermath = 1;  // in seconds; a difference that lasts longer is a fault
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
    // Selects a plant and deselects it, or shows a hint that the plant still recharges.
    {"TapOnAPacket",
     [](Player& player, double seconds) {
         TapIfPossible(player, "packet0/card");
         player.Wait(0.5 + seconds);
         if (LawnHand::Context().GuiData->LoadoutGuiData.SelectedLoadoutIndex >= 0)
             TapIfPossible(player, "packet0/card");
     },
     3},
    // The aftermath is long, because falling suns and banners keep their normal speed.
    {"DoubleSpeed",
     [](Player& player, double seconds) {
         // A real tap would change the speed within a frame, and so shift all later ticks by half a frame.
         const auto tap = [] { Player::Get<GameEventManager>().Broadcast(GameEvents::Combat::TurboTapped); };
         tap();
         player.Wait(1 + seconds);
         if (LawnHand::Scene().Speed() != 1) tap();
     },
     7},
};

// Parts of the names of objects that are not compared, because they also change during a pause.
constexpr const char* kOrnaments[] = {
    "/mist/",                 // drifts over the lawn
    "/sight",                 // the scenery of the level
    "/levelName",             // disappears soon after the start
    "/sunMeter/host/",        // shows each mood for some seconds
    "/sunMeter/dial/",        // pulses before the last sun
    "/prefab.OnBoardBoost_",  // bobs up and down
    "/vfx.Doze/",             // the snores of sleepers
};

// What the player sees, hears and can do at one tick.
struct Moment {
    std::vector<Drawn> drawn;
    std::string sounds;     // that have begun since the last look
    bool isSilent = false;  // true after three seconds without a sound; the pauses of the music are shorter
    std::string controls;   // that can be touched
    uint64_t hash = 0;      // of the simulation
};

bool IsOrnament(const Drawn& drawn) {
    return std::ranges::any_of(
        kOrnaments, [&](const char* name) { return drawn.object.find(name) != std::string::npos; });
}

bool IsAlike(const Drawn& a, const Drawn& b) {
    const auto numbersOf = [](const Drawn& drawn) {
        const auto& [x, y, width, height] = drawn.place;
        const auto& [red, green, blue, alpha] = drawn.color;
        return std::array{x, y, width, height, red, green, blue, alpha, drawn.fill};
    };
    return std::ranges::equal(numbersOf(a), numbersOf(b),
                              [](float x, float y) { return std::abs(x - y) < 0.2f; });
}

std::string FindDifferences(const Moment& plain, const Moment& other) {
    std::string differences;
    const auto compare = [&](const char* what, const auto& before, const auto& now) {
        if (before != now) differences += fmt::format("{}: {} instead of {}\n", what, now, before);
    };
    compare("sounds", plain.sounds, other.sounds);
    compare("silence", plain.isSilent, other.isSilent);
    compare("controls", plain.controls, other.controls);
    compare("simulation", plain.hash, other.hash);

    const auto add = [&](const char* change, const Drawn& drawn) {
        const auto& [x, y, width, height] = drawn.place;
        differences +=
            fmt::format("{}: {} \"{}\" at {:.1f} {:.1f}, size {:.1f} {:.1f}, alpha {:.1f}, fill {:.1f}\n",
                        change, drawn.object, drawn.content, x, y, width, height, drawn.color.a, drawn.fill);
    };
    using Name = std::pair<std::string_view, std::string_view>;
    std::multimap<Name, const Drawn*> missing;
    for (const Drawn& drawn : plain.drawn)
        missing.emplace(Name(drawn.object, drawn.content), &drawn);
    for (const Drawn& drawn : other.drawn) {
        const auto [first, last] = missing.equal_range(Name(drawn.object, drawn.content));
        const auto found =
            std::find_if(first, last, [&](const auto& entry) { return IsAlike(*entry.second, drawn); });
        if (found == last)
            add("new", drawn);
        else
            missing.erase(found);
    }
    for (const auto& [name, drawn] : missing)
        add("missing", *drawn);
    return differences;
}

struct PlainBattle {
    InputMessageCollection inputs;
    std::map<int32_t, Moment> moments;  // by tick
};

// Plays a level on a new device. The same seed leads to the same battle.
class Battle : LawnHand {
  public:
    explicit Battle(int seed) : LawnHand(_player), _random(seed) {
        _player.SetString("FtueExclusions", "Greeting,FirstPlay");  // the lessons before the first battle
        _player.ReachHub();
        // Use up all boosts, because the shop sells only those that the player lacks.
        auto& inventory = Player::Get<IPlayerInventoryDataManager>();
        for (const BoostOnHand& boost : inventory.BoostsOnHand())
            inventory.TryConsumeBoost(boost.BoostId, static_cast<int32_t>(boost.Quantity));
        _player.TurnClock(seed);  // the waves depend on the time
        EnterLevel(seed);
        // Play one tick in each frame, also at double speed, and let random effects depend only on that tick.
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
            if (PlayTick()) battle.moments[Simulation().CurrentTick()] = Look();
        }
        return battle;
    }

    // Plays the battle again, but interrupts it every few seconds. Throws if a difference outlasts the aftermath.
    void Repeat(PlainBattle& battle, const Interruption& interruption) {
        Simulation().QueueMessages(battle.inputs);
        _pupil.FollowUntil("the countdown", [] { return Hand::CanTouch("packet0/card"); });
        double next = Real() + Between(0, 3);
        while (!IsDecided()) {
            if (Real() > next) {
                _tickOfInterruption = Simulation().CurrentTick();
                interruption.happen(_player, Between(0, 3));
                _calmSince = Real();
                next = Real() + interruption.aftermath + Between(1, 5);
            } else if (!IsFighting()) {
                GoOn();
            } else if (PlayTick()) {
                const Moment moment = Look();
                if (Real() < _calmSince + interruption.aftermath) continue;
                const std::string differences =
                    FindDifferences(battle.moments[Simulation().CurrentTick()], moment);
                if (!differences.empty()) throw std::runtime_error(differences);
            }
        }
        if (!_player.UnexpectedErrors().empty()) throw std::runtime_error(_player.UnexpectedErrors());
    }

    std::string Describe() const {
        return fmt::format("level {}, tick {}, interrupted at {}",
                           Player::Get<TrackController>().GetCurrentLevelBattleIdString(),
                           Simulation().CurrentTick(), _tickOfInterruption);
    }
    void SavePicture(const std::string& name) { _player.SavePicture(name); }

  private:
    static Sim::ITallowSimContext& Simulation() {
        return Scene().CoreSim().ContextOnlyForCheatingAndAutomation();
    }
    static bool IsBeingTaught() { return Player::Get<ITutorialScriptManager>().HasActiveTutorial(); }
    static bool IsFighting() { return IsInBattle() && Scene().IsRunning() && !IsBeingTaught(); }

    void EnterLevel(int seed) {
        auto& controller = Player::Get<TrackController>();
        std::vector<std::pair<int32_t, int32_t>> levels;
        for (const TrackDefinition& track : controller.Tracks().Tracks())
            for (int32_t level = 1; level <= track.Levels().size(); ++level)
                levels.emplace_back(track.TrackId(), level);
        const auto [track, level] = levels[seed % levels.size()];
        controller.SwitchTrack(track);
        controller.SwitchLevel(level);
        controller.EnterCurrentLevel();
        _player.WaitUntil("the loaded battle", [] { return Player::Get<CombatStateController>().Scene(); });
    }

    // Closes what an interruption has opened, or does what a lesson asks for.
    void GoOn() {
        if (Real() > _lastTick + 120) throw std::runtime_error("No way on\n" + _player.Describe());
        _calmSince = Real();
        for (const char* button : {"closeBoost", "closeDetails", "resume"})
            if (_player.TakesTap(button)) return _player.Hand().Tap(button);
        if (const auto step = _pupil.Look()) return _pupil.Do(*step);
        _player.Frame();
    }

    // Plays one tick of the battle. Returns true twice a second, when it is time to call Look.
    bool PlayTick() {
        _player.Frame();
        _lastTick = Real();
        return Simulation().CurrentTick() % 15 == 0;
    }

    Moment Look() {
        if (_speakers.TakePeak() > 0) _lastSound = Real();
        Moment moment{.isSilent = Real() > _lastSound + 3, .hash = Simulation().GetStateHash()};
        for (const Engine::SceneObject* root : Engine::SceneObject::Roots())
            std::ranges::remove_copy_if(ListDrawn(*root), std::back_inserter(moment.drawn), IsOrnament);
        for (const std::string& sound : std::exchange(_speakers.events, {}))
            moment.sounds += sound + " ";
        for (const std::string control : {"pause", "turbo", "packet0/card", "shovel"})
            if (Hand::CanTouch(control)) moment.controls += control + " ";
        return moment;
    }

    double Between(double low, double high) { return low + (high - low) * _random() / _random.max(); }

    const std::function<void(float)> _step = Player::Step;
    Engine::Audio::RecordingDevice _speakers;
    Player _player;
    Pupil _pupil{_player};
    std::mt19937 _random;
    double _lastTick = Real(), _lastSound = 0, _calmSince = 0;
    int32_t _tickOfInterruption = 0;
};

using InterruptedBattles = testing::TestWithParam<Interruption>;

// Begins again with the next seed until MONKEY_SECONDS of game time have passed. The default seed is 20,
// because it opens the shop just before a lesson.
TEST_P(InterruptedBattles, GoOnLikeTheSameBattleWithoutInterruptions) {
    const double end = Real() + FromEnvironment("MONKEY_SECONDS", 60);
    for (int seed = FromEnvironment("MONKEY_SEED", 20); Real() < end; ++seed) {
        PlainBattle plain = Battle(seed).Play();
        Battle battle(seed);
        try {
            battle.Repeat(plain, GetParam());
        } catch (const std::exception& failure) {
            ADD_FAILURE() << "MONKEY_SEED=" << seed << ", " << battle.Describe() << ":\n" << failure.what();
            battle.SavePicture(fmt::format("interrupted-{}-{}", GetParam().name, seed));
        }
    }
}

INSTANTIATE_TEST_SUITE_P(By, InterruptedBattles, testing::ValuesIn(kInterruptions),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
}  // namespace Tallow
