#include "client/combat/hud/model/CombatScoreData.h"

#include <fmt/format.h>

#include "client/foundation/time/DateTime.h"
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
    constexpr int64_t kTicksPerSecond = 10'000'000;
    const int64_t seconds = DateTime::UtcNow().Ticks / kTicksPerSecond;
    _logStatements.push_back(fmt::format("{:02}:{:02}:{:02} {} {:+}", seconds / 3600 % 24, seconds / 60 % 60,
                                         seconds % 60, Larkhill::EnumUtil::ToString(type), delta));
}

std::string CombatScoreData::GenerateLog() const {
    return _logStatements.empty() ? "[Empty]" : fmt::format("{}", fmt::join(_logStatements, "\n"));
}

}  // namespace Tallow
