#include <gmock/gmock.h>

#include "client/combat/definition/WaveStaticDataProvider.h"
#include "client/combat/hud/end/ScoreModels.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/model/CombatScoreData.h"
#include "client/combat/hud/providers/CombatBattleMessagesUtil.h"
#include "client/combat/hud/providers/HudModels.h"
#include "client/ui/core/UIData_testing.h"
#include "combat/schemas/shared/GameInitState.proto.h"

namespace Tallow {

namespace {

struct HudModel : UIDataTest {
    struct Ear : Larkhill::Object {
        void OnCount(int32_t count) {
            heard.push_back(std::to_string(count) + " over " +
                            std::to_string(model->CombatGuiData->SunGuiData.SunCount));
        }
        template <char Letter>
        void On() {
            heard.emplace_back(1, Letter);
        }

        CombatGuiModel* model = nullptr;
        std::vector<std::string> heard;
    };

    HudModel() {
        model.CombatGuiData = std::make_shared<CombatSceneGuiData>();
        ear.model = &model;
    }
    static PrimitiveModel& Child(ModelBase& parent, std::string_view name) {
        for (const auto& child : parent.GetAllModels(false))
            if (child->Name() == name) return *child->Cast<PrimitiveModel>();
        throw std::out_of_range(std::string(name));
    }

    CombatGuiModel model;
    Ear ear;
};

TEST_F(HudModel, RaisesAnEventBeforeAndAfterItStoresTheSunCount) {
    Subscribe<&Ear::OnCount>(model.OnSunCountChanged, &ear);
    Subscribe<&Ear::On<'d'>>(model.OnSunDataChanged, &ear);
    model.SetSunCount(4);
    model.SetSunCount(5);
    EXPECT_THAT(ear.heard, testing::ElementsAre("4 over 0", "d", "5 over 4", "d"));
}

TEST_F(HudModel, RaisesEventsForEqualValuesExceptForTheCelebration) {
    Subscribe<&Ear::On<'c'>>(model.OnCelebrationMomentStart, &ear);
    Subscribe<&Ear::On<'b'>>(model.OnWaveBreakStart, &ear);
    for (int time = 0; time < 2; ++time) {
        model.SetIsCelebrationMoment(true);
        model.SetIsWaveBreakActive(true);
    }
    EXPECT_THAT(ear.heard, testing::ElementsAre("c", "b", "b"));
}

TEST_F(HudModel, HandlesTheBackKeyOnlyIfThereIsASubscriber) {
    EXPECT_FALSE(model.HandleBackButton());
    Subscribe<&Ear::On<'k'>>(model.OnBackButtonPressed, &ear);
    EXPECT_TRUE(model.HandleBackButton());
    EXPECT_EQ(ear.heard.size(), 1u);
}

TEST_F(HudModel, NeverDividesByZero) {
    EXPECT_EQ(SunGuiData{}.CalculateSunProgress(), 0);
    EXPECT_EQ(WaveGuiData{}.CalculateStageProgress(0), 1);
    EXPECT_EQ(Child(*NewModel<StageProgressMarkerModel>(0, 0), "Position").AsFloat(), 0);
}

TEST_F(HudModel, CountsDownToTheNextTrickAndKeepsTheLastValues) {
    const TrickInfo tricks[] = {{1, "gust", 2000, 0, 0}, {2, "surge", 6000, 1, 0}};
    WaveGuiData waves;
    auto indicator = NewModel<CombatEventIndicatorModel>();
    for (auto [time, seconds, fill, alias, isAhead] : {std::tuple{500, 2, 0.25f, "gust", true},
                                                       {2000, 4, 0.0f, "surge", true},
                                                       {5000, 1, 0.75f, "surge", true},
                                                       {6000, 1, 0.75f, "surge", false}}) {
        waves.CurrentWaveTimeInMs = time;
        indicator->Update(tricks, waves, TimeConversion::UnixEpoch);
        EXPECT_EQ(Child(*indicator, "SecondsToNextEvent").AsInt(), seconds) << time;
        EXPECT_FLOAT_EQ(Child(*indicator, "EventTimerFillValue").AsFloat(), fill) << time;
        EXPECT_EQ(Child(*indicator, "CombatEventType").AsString(), alias) << time;
        EXPECT_EQ(Child(*indicator, "HasEventsRemaining").AsBool(), isAhead) << time;
    }
}

TEST_F(HudModel, CountsDownWhileTheNextWaveWaitsIfTheTrickIsOnItsWay) {
    constexpr int32_t kWait = 45;  // in ticks: one and a half seconds
    const TrickInfo tricks[] = {{1, "gust", 9000, 1, 5000}};
    auto indicator = NewModel<CombatEventIndicatorModel>();
    WaveGuiData waves{.CurrentWaveTimeInMs = 4000};
    const auto secondsAfterWaiting = [&] {
        for (int tick = 0; tick < kWait; ++tick)
            waves.BeginTick();
        indicator->Update(tricks, waves, TimeConversion::UnixEpoch);
        return Child(*indicator, "SecondsToNextEvent").AsInt();
    };
    EXPECT_EQ(secondsAfterWaiting(), 5) << "its wave still waits";
    waves.SetWave(1);
    EXPECT_EQ(secondsAfterWaiting(), 5 - 1);
    waves.DelayTicks = kWait;
    EXPECT_EQ(secondsAfterWaiting(), 5 - 1) << "the delay holds for the trick, too";
}

TEST_F(HudModel, AddsOnlyTheBonusesThatTheBattleShowsToTheScore) {
    ScoreGuiData score;
    score.TotalScore = 100;
    score.ScoreBonusGuiDataMap.SetIncludeScoreBonuses(
        {ScoreBonusTypeHerding, ScoreBonusTypeSymmetry, ScoreBonusTypeClose});
    for (auto [type, points] : {std::pair{ScoreBonusTypeClose, 5},
                                {ScoreBonusTypeHerding, 20},
                                {ScoreBonusTypeClose, 3},
                                {ScoreBonusTypeQuickWin, 50}})
        score.ScoreBonusGuiDataMap.AddScoreBonusByType(type, "BONUS", points);
    auto bar = NewModel<EndOfBattleScoreBonusProgressBarModel>("", score);
    for (int32_t expected : {72, 92, 100, 100}) {
        EXPECT_EQ(Child(*bar, "Score").AsInt(), expected);
        bar->MoveToNextScore();
    }

    auto breakdown = NewModel<EndBattleScoreBreakdownModel>("", score);
    const auto* rows = breakdown->TryGetModel<ListModelCollection>(UIDataKeyRoot("Scores"));
    std::vector<int32_t> scores;
    for (int row = 0; row < rows->Count(); ++row)
        scores.push_back(Child(*rows->Item(row), "Score").AsInt());
    EXPECT_EQ(scores, (std::vector{72, 20, 8}));
}

TEST(CombatScoreData, TheStageScoreIsWhatTheStageAddedToTheTotal) {
    CombatScoreData score;
    ScoringRecords records;
    records.SetTotalScore(1200);
    score.StoreInitialScoreRecords(records);
    records.SetTotalScore(1500);
    records.SetQuickWinScoreBonus(40);
    score.StoreCombatEndedScoreRecords(records);
    EXPECT_EQ(score.StageScore, 300);
    EXPECT_EQ(score.GetScoreBonusBreakdownByType(ScoreBonusTypeQuickWin), 40);
    EXPECT_EQ(score.GetScoreBonusBreakdownByType(ScoreBonusTypeLaneDefense), 0);
}

TEST(CombatBattleMessages, VaryOnlyForExperiencedPlayersAndSeldom) {
    std::map<std::string, int> novice, veteran;
    for (int roll = 0; roll < 5000; ++roll) {
        ++novice[CombatBattleMessagesUtil::Intro.GetMessageKey(5)];
        ++veteran[CombatBattleMessagesUtil::Intro.GetMessageKey(6)];
    }
    EXPECT_EQ(novice.size(), 1u);
    EXPECT_EQ(veteran.size(), 5u);
    EXPECT_GT(veteran["COMBAT_INTRO_OPTION_1"], 4600);
}

TEST(ScoreLog, HasALineForEachBonus) {
    CombatScoreData score;
    EXPECT_EQ(score.GenerateLog(), "[Empty]");
    score.AddToLog(ScoreBonusTypeHerding, 30);
    score.AddToLog(ScoreBonusTypeQuickWin, 5);
    EXPECT_THAT(score.GenerateLog(),
                testing::MatchesRegex("[0-9:]{8} .*Herding .30\n[0-9:]{8} .*QuickWin .5"));
}

}  // namespace

}  // namespace Tallow
