#include "client/combat/hud/model/CombatScoreData.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/foundation/time/DateTimeExtension.h"
#include "client/foundation/util/EnumUtil.h"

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

void CombatScoreData::AddToLog(ScoreBonusType type, int32_t delta) {
    const std::string time = Brindle::DateTimeExtension::To24HourShortString(DateTime::UtcNow());
    _logStatements.push_back(fmt::format("{} {} {:+}", time, Larkhill::EnumUtil::ToString(type), delta));
}

std::string CombatScoreData::GenerateLog() const {
    return _logStatements.empty() ? "[Empty]" : fmt::format("{}", fmt::join(_logStatements, "\n"));
}

}  // namespace Tallow
