#include "client/meta/progression/TrackController.h"

#include <google/protobuf/text_format.h>

#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/meta/progression/ProgressionModule.h"
#include "client/meta/progression/TrackDataManager.h"
#include "client/persistence/records/Records_testing.h"
#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/Range.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "sim/database/Databases_testing.h"

namespace Tallow {
namespace {

constexpr const char* kTracks = R"(
    DefaultTrackId: 4 SkipLevelOnLossPromptEnabled: true
    Tracks {
        TrackId: 4
        Levels { BattleId: 11 Narrative { NonLocalizedText: "once" } }
        Levels { BattleId: 12 ProgressOnFailure: true ShouldOverrideLevelNumber: true OverrideLevelNumber: 40 }
        Levels { BattleId: 13 Narrative { NonLocalizedText: "always" ShowEveryTimeLevelIsPlayed: true } }
    }
    Tracks { TrackId: 5 }
    Tracks { TrackId: 6 HasPlayerAbilityRatingOverride: true PlayerAbilityRatingOverride: 1400 Levels { BattleId: 21 } })";

// Records the battles that are started and the events that are raised.
struct Witness final : Larkhill::Object, ICombatStarter {
    void EnterCombat(int32_t battleId, const TrackDefinition*,
                     const TrackLevelIntroNarrative* narrative) override {
        heard += std::to_string(battleId) + (narrative ? narrative->NonLocalizedText() : "") + " ";
    }
    void OnLevel(int32_t index) { heard += "level" + std::to_string(index) + " "; }
    void OnTrack() { heard += "track "; }
    void OnProgress(const ActiveTrackState&) { heard += "progress "; }

    std::string heard;
};

struct Tracks : RecordsTest {
    Tracks() { Begin(); }
    ~Tracks() override { Stop(); }

    // Starts the game. A second call restarts it, as after a kill.
    void Begin() {
        TrackDataManager::ActiveTrackId = 0;
        Start([&](Larkhill::TestModule& module) {
            module.Install<ProgressionModule>();
            module.Install<DynamicDifficultyModule>();
            module.BindConcreteType<GameDataModelProvider>().AndShareBindingWith<INewPlayerValues>();
            module.BindInterfaceToInstance<ICombatStarter>(witness);
        });
        Preferences::Reload();
        CombatDatabase database = TallowSimCoreLib::Game::MakeSoundDatabase();
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(kTracks, database.MutableTrackDatabase()));
        database.MutableDynamicDifficultyConfig()->MutableEloFormulaConfig()->MutableEloRange();
        GameDataModel model;
        TallowSimCoreLib::Game::DataFaults faults;
        model.CombatData = TallowSimCoreLib::Game::CombatData::Load(database.SerializeAsString(), faults);
        Get<GameDataModelProvider>().Publish(model);
        Get<DynamicDifficultyController>().Initialize({});
        track = &Get<TrackController>();
        Subscribe<&Witness::OnLevel>(track->CompletedLevel, &witness);
        Subscribe<&Witness::OnTrack>(track->CompletedTrack, &witness);
        Subscribe<&Witness::OnProgress>(track->ProgressChanged, &witness);
    }
    std::string Heard() { return std::exchange(witness.heard, ""); }

    Witness witness;
    TrackController* track = nullptr;
};

TEST_F(Tracks, TheLastWinCompletesTheTrackAndAFurtherWinChangesNothing) {
    track->RegisterLevelComplete(EndCombatCause::Won);
    EXPECT_EQ(track->GetCurrentLevelNumber(), 40);
    track->RegisterLevelComplete(EndCombatCause::Won);
    EXPECT_EQ(Heard(), "level0 progress level1 progress ");
    EXPECT_FALSE(TrackController::IsWon(*track->GetTrackById(4)));
    track->RegisterLevelComplete(EndCombatCause::Won);
    EXPECT_EQ(Heard(), "level2 track progress ");
    EXPECT_TRUE(TrackController::IsWon(*track->GetTrackById(4)));

    track->RegisterLevelComplete(EndCombatCause::Won);
    track->EnterCurrentLevel();
    EXPECT_EQ(Heard(), "");
    Begin();
    EXPECT_TRUE(track->IsTrackComplete());
    EXPECT_EQ(track->GetCurrentLevelNumber(), 3);
    EXPECT_EQ(track->GetCurrentLevelBattleIdString(), "13");
}

TEST_F(Tracks, ALossSkipsALevelWithProgressOnFailureUnlessThePromptIsEnabled) {
    const struct {
        int32_t level;
        bool isPromptEnabled, asks, advances;
    } cases[] = {
        {1, true, false, false}, {1, false, false, false}, {2, true, true, false}, {2, false, false, true}};
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        track->SwitchLevel(each.level);
        Get<TrackDataManager>().OverrideSkipLevelOnLossPromptEnabled(each.isPromptEnabled);
        EXPECT_EQ(track->ShowSkipCurrentLevelOnLossPrompt(), each.asks);
        track->RegisterLevelComplete(EndCombatCause::Lost);
        EXPECT_EQ(track->ActiveTrack().CompletedLevels, each.level - 1 + each.advances);
        EXPECT_EQ(track->ActiveTrack().AttemptsAtCurrentLevelThisSession, each.advances ? 0 : 1);
        track->RegisterLevelComplete(EndCombatCause::Won);
        EXPECT_EQ(track->ActiveTrack().AttemptsAtCurrentLevelThisSession, 0);
    }
}

TEST_F(Tracks, ANarrativeIsShownAtTheFirstStartOfItsLevelOrAtEveryStartIfConfigured) {
    track->EnterCurrentLevel();
    Begin();
    track->EnterCurrentLevel();
    EXPECT_EQ(Heard(), "11once 11 ");

    track->SwitchLevel(2);
    track->EnterCurrentLevel();
    EXPECT_EQ(Heard(), "progress 12 ");

    track->SwitchLevel(3);
    track->EnterCurrentLevel();
    track->EnterCurrentLevel();
    track->ResetProgress();
    track->EnterCurrentLevel();
    EXPECT_EQ(Heard(), "progress 13always 13always progress 11once ");
}

TEST_F(Tracks, AReplayedBattleIsAsHardAsOnItsOwnTrackWhicheverTrackIsActive) {
    const auto& difficulty = Get<DynamicDifficultyController>();
    for (int32_t active : {4, 6}) {
        track->SwitchTrack(active);
        for (auto [battle, isForced] : {std::pair{21, true}, {11, false}}) {
            track->Replay(battle);
            EXPECT_EQ(difficulty.HasPlayerAbilityRatingOverride(), isForced) << active << ", " << battle;
        }
    }
    track->EnterCurrentLevel();
    EXPECT_TRUE(difficulty.HasPlayerAbilityRatingOverride()) << "the active track overrides the rating again";
}

TEST_F(Tracks, AnImpossibleStoredNumberOfCompletedLevelsDoesNoHarm) {
    const auto startWith = [&](int32_t count) {
        ActiveTrackState{.TrackId = 4, .CompletedLevels = count}.SaveCompletedLevels();
        Begin();
    };
    startWith(-2);
    EXPECT_EQ(track->GetCurrentLevelBattleIdString(), "11");

    startWith(7);
    EXPECT_EQ(track->GetCurrentTrackLevel(), nullptr);
    EXPECT_EQ(std::exchange(errors, {}).size(), 1u);
    track->EnterCurrentLevel();
    track->RegisterLevelComplete(EndCombatCause::Won);
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(track->ActiveTrack().CompletedLevels, 7);
}

}  // namespace
}  // namespace Tallow
