#include "client/combat/hud/model/CombatScoreData.h"

namespace Tallow {

void CombatScoreData::StoreCombatEndedScoreRecords(const ScoringRecords& records) {
    StageScore = records.TotalScore() - InitialScoringRecords.TotalScore();
    TotalScore = records.TotalScore();
    NominalTotalScore = records.NominalTotalScore();
    _scoreBonusBreakdowns = {
        {ScoreBonusTypeQuickWin, records.QuickWinScoreBonus()},
        {ScoreBonusTypeHerding, records.HerdingScoreBonus()},
        {ScoreBonusTypeElemental, records.ElementalScoreBonus()},
        {ScoreBonusTypeEndurance, records.EnduranceScoreBonus()},
        {ScoreBonusTypeSymmetry, records.TotalSymmetryScoreBonus()},
        {ScoreBonusTypeEveryLoadoutUnitUsed, records.EveryLoadoutUnitUsedScoreBonus()},
        {ScoreBonusTypePlantInEveryColumn, records.PlantInEveryColumnScoreBonus()},
        {ScoreBonusTypeFirstStrike, records.FirstStrikeBonus()},
    };
}

int32_t CombatScoreData::GetScoreBonusBreakdownByType(ScoreBonusType type) const {
    return _scoreBonusBreakdowns.contains(type) ? _scoreBonusBreakdowns.at(type) : 0;
}

}  // namespace Tallow
