#pragma once

#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

struct ScoreGuiData;

class ScoreTypeAndValueModel final : public TallowModelBase {
  public:
    ScoreTypeAndValueModel(std::string_view locKey, int32_t score);
};

// The list "Scores": the score without bonuses, and then each bonus that the battle shows.
class EndBattleScoreBreakdownModel final : public TallowModelBase {
  public:
    EndBattleScoreBreakdownModel(std::string_view name, const ScoreGuiData& score);
};

// The progress bar of the final score. Its value "Score" starts without the bonuses, and then grows by one
// bonus at a time.
class EndOfBattleScoreBonusProgressBarModel final : public TallowModelBase {
  public:
    EndOfBattleScoreBonusProgressBarModel(std::string_view name, const ScoreGuiData& score);

    void MoveToNextScore() { Show(_step + 1); }
    void SkipToFinalScore() { Show(_runningScores.size()); }

  private:
    void Show(size_t step);

    std::vector<int32_t> _runningScores;
    size_t _step = 0;
    ModelRef<IntModel> _score = AddModel(IntModel::Create("Score"));
};

}  // namespace Tallow
