/*
 * Checks that signals from a battle reach the tutorial scripts under the expected names and in the
 * expected order. The fixture registers the listener, fills the combat model by hand and records
 * what the scripts are told; a test raises an event on the model and compares the text recorded
 * since the last look. The last test reads the player's counters instead. Steps within a test
 * share the model, so their order matters.
 */
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/tutorial/combat/TutorialCombatEventListener.h"
#include "client/meta/tutorial/telemetry/TutorialStatController.h"
#include "client/meta/tutorial/Tutorial_testing.h"

namespace Tallow {
namespace {

// Records the ids of triggers as they are, and the ids of events in brackets.
struct HearingScripts final : Larkhill::Object, ITutorialScriptManager {
    bool Trigger(std::string_view id, bool) override { return !heard.append(id).append(" ").empty(); }
    void HandleTutorialEvent(std::string_view id) override { heard.append("[").append(id).append("] "); }
    void NotifyNavigationStartToCancelTimers() override {}
    void Enable(bool) override {}
    bool TutorialsEnabled() const override { return true; }
    void KillActiveTutorial() override {}
    bool HandleBackButton() override { return false; }
    bool HasActiveTutorial() const override { return false; }
    bool IsActive() const override { return false; }

    std::string heard;
};

struct BattleEvents : TutorialTest {
    BattleEvents() {
        otherScripts = &scripts;
        Teach("");
        Get<TutorialCombatEventListener>().RegisterCombatEvents();
        // The listener follows these pointers without a null check, so the model needs a battle,
        // its properties and the GUI data before the first event.
        battle.BattleProperties = std::make_shared<StartCombatConfig>();
        Hud().CombatDef = &battle;
        Hud().CombatGuiData = std::make_shared<CombatSceneGuiData>();
    }

    ~BattleEvents() override { Stop(); }  // before the bound members are destroyed

    static CombatGuiModel& Hud() { return Get<CombatGuiModel>(); }
    // Empties the record as it returns it, so an expectation sees only what came after the
    // previous call.
    std::string Heard() { return std::exchange(scripts.heard, {}); }

    HearingScripts scripts;
    CombatDefinitionData battle;
};

TEST_F(BattleEvents, BecomeTriggersAndEventsWhileTutorialsAreEnabled) {
    // Unit 101 resolves to BURRBOW, while 201 gives UNKNOWN, the name for an id that is missing or
    // belongs to no plant.
    constexpr int32_t kBurrbow = 101, kNodder = 201;
    // The sun rows build on each other: 5 is set outside a break, 4 is a fall during one, and only
    // 6 is a rise during one.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[] { Hud().OnStageCombatStarted(); }, "CombatStart "},
        {[] { Hud().SetPlantIsUsed(kBurrbow); }, "[PLANT_USED_BURRBOW] [PLANT_USED] "},
        {[] { Hud().SetPlantIsDead(kBurrbow); }, "[PLANT_DIED_BURRBOW] "},
        {[] { Hud().SetPlantIsPromoted(kNodder); },
         "PlantPromoted [PLANT_PROMOTED] [PLANT_PROMOTED_UNKNOWN] "},
        {[] { Hud().SetPlantFoodUsedOn(kBurrbow, false); }, "PlantFoodUsed [PLANT_FOOD_USED] "},
        {[] { Hud().SetHasStartedMovingPlant(); }, "PlantMoved [PLANT_MOVED] "},
        {[] { Hud().SetSunCollectedSourceLocation({}); }, "[SUN_COLLECTED] "},
        {[] { Hud().SetPlantIsReclaimed(kBurrbow); }, "[SHOVEL_USED] "},
        {[] { Hud().SetSunCount(5); }, ""},
        {[] { Hud().SetIsWaveBreakActive(true), Hud().SetSunCount(4); }, ""},
        {[] { Hud().SetSunCount(6); }, "PlantPromoted [PLANT_PROMOTED] "},
        {[this] { battle.BattleProperties->SetStageIndex(1), Hud().OnStageCombatStarted(); },
         "CombatStart TacoTimeFinished [TACO_TIME_FINISHED] "},
    };
    for (const auto& [happen, expected] : cases) {
        happen();
        EXPECT_EQ(Heard(), expected);
    }
    Get<TutorialCombatEventListener>().UnregisterCombatEvents();
    for (const auto& [happen, expected] : cases)
        happen();
    EXPECT_EQ(Heard(), "");
}

TEST_F(BattleEvents, FireATriggerForEachPlantFoodThatIsEarnedAndVisible) {
    // The results fit one use per 100 points: 100 gives a first use, 150 adds none, 200 a second,
    // 50 drops without a trigger, and 100 earns one again.
    for (const auto& [meter, isEarned] :
         {std::pair{100, true}, {150, false}, {200, true}, {50, false}, {100, true}}) {
        Hud().SetPlantFoodMeterValue(meter);
        EXPECT_EQ(Heard(), isEarned ? "PlantFoodEarned " : "") << meter;
    }
    // While the display is hidden the listener keeps its old count, so showing it again reports
    // the rise to 300 points, with a single trigger for several uses.
    Hud().ToggleFtueHidePlantFood();
    Hud().SetPlantFoodMeterValue(300);
    EXPECT_EQ(Heard(), "");
    Hud().ToggleFtueHidePlantFood();
    EXPECT_EQ(Heard(), "PlantFoodEarned ");
}

TEST_F(BattleEvents, FireATriggerForTheEndOfAStageAndUnlockTheExitButtons) {
    using enum EndCombatCause;
    for (const auto& [cause, trigger] :
         {std::pair{Unknown, ""}, {Won, "StageWon "}, {Lost, "StageLost "}, {Quit, "StageQuit "}}) {
        Get<BattleDataController>().EndCombatConfig.emplace().Cause = cause;
        // Added anew for each cause, since the end of a stage lifts two of the three entries even
        // when the cause is Unknown.
        for (const char* id : {"COMBAT_PAUSE_QUIT", "COMBAT_TOWN", "TURBO"})
            Services().Lists->AddTutorialIdToDenyList(id, "");
        Hud().SetStageEnded();
        EXPECT_EQ(Heard(), trigger);
        EXPECT_TRUE(!HasMark("COMBAT_PAUSE_QUIT") && !HasMark("COMBAT_TOWN") && HasMark("TURBO"));
    }
}

TEST_F(BattleEvents, StatsCountHowOftenInARowThePlayerMissedAnAction) {
    Initialize<TutorialStatController>();
    auto& events = Get<GameEventManager>();
    // Plays one stage and returns the four counters as digits in the order of the keys. They carry
    // over from call to call.
    const auto playStage = [&](int32_t index, const std::function<void()>& play) {
        battle.BattleProperties->SetStageIndex(index);
        Hud().OnStageCombatStarted();
        play();
        Hud().SetStageEnded();
        events.Broadcast(GameEvents::Combat::StartTapped);
        std::string counts;
        for (const char* key : {"Stages_NoPlantFoodUsed", "TacoTime_NoPlantMoved", "TacoTime_NoPlantPromoted",
                                "TacoTime_NoEnterPlantDetails"})
            counts += std::to_string(playerData.stats[key]);
        return counts;
    };
    EXPECT_EQ(playStage(1, [] {}), "1111");
    EXPECT_EQ(playStage(2, [] {}), "2111");
    // An action sets its own counter to 0, and the two that are missed go on from 1 to 2.
    EXPECT_EQ(playStage(1, [] { Hud().SetPlantFoodUsedOn(1, false), Hud().SetHasStartedMovingPlant(); }),
              "0022");
    EXPECT_EQ(playStage(1,
                        [&] {
                            Hud().SetPlantIsPromoted(1),
                                events.Broadcast(GameEvents::Combat::PlantDetailsTapped, 1);
                        }),
              "1102");

    events.Broadcast(GameEvents::Store::StoreEntry);
    EXPECT_EQ(playerData.stats["TIMES_ENTERED_STORE"], 1);
}

}  // namespace
}  // namespace Tallow
