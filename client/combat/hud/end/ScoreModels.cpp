#include "client/combat/hud/end/ScoreModels.h"

#include "client/combat/hud/model/ScoreGuiData.h"

namespace Tallow {

namespace {

int32_t ScoreWithoutBonuses(const ScoreGuiData& score) {
    int32_t rest = score.TotalScore;
    for (const ScoreBonusGuiData& bonus : score.ScoreBonusGuiDataMap.GetFilteredValues())
        rest -= bonus.Score;
    return rest;
}

}  // namespace

ScoreTypeAndValueModel::ScoreTypeAndValueModel(std::string_view locKey, int32_t score) {
    AddModel(StringModel::Create("Name", locKey, true));
    AddModel(IntModel::Create("Score", score));
}

EndBattleScoreBreakdownModel::EndBattleScoreBreakdownModel(std::string_view name, const ScoreGuiData& score)
    : TallowModelBase(name) {
    auto rows = AddModel(ListModelCollection::Create("Scores"));
    rows->Add(NewModel<ScoreTypeAndValueModel>("COMBAT_SCORE", ScoreWithoutBonuses(score)));
    for (const ScoreBonusGuiData& bonus : score.ScoreBonusGuiDataMap.GetFilteredValues())
        rows->Add(NewModel<ScoreTypeAndValueModel>(bonus.LocKey, bonus.Score));
}

EndOfBattleScoreBonusProgressBarModel::EndOfBattleScoreBonusProgressBarModel(std::string_view name,
                                                                             const ScoreGuiData& score)
    : TallowModelBase(name), _runningScores{ScoreWithoutBonuses(score)} {
    for (const ScoreBonusGuiData& bonus : score.ScoreBonusGuiDataMap.GetFilteredValues())
        _runningScores.push_back(_runningScores.back() + bonus.Score);
    Show(0);
}

void EndOfBattleScoreBonusProgressBarModel::Show(size_t step) {
    _step = std::min(step, _runningScores.size() - 1);
    _score->SetValue(_runningScores[_step]);
}

}  // namespace Tallow
