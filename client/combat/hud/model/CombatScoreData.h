#pragma once

#include <map>
#include <string>
#include <vector>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"

namespace Tallow {

// The score of a stage, calculated from the simulation's records at the start and at the end of the stage.
class CombatScoreData {
  public:
    void StoreInitialScoreRecords(const ScoringRecords& records) { InitialScoringRecords = records; }
    void StoreCombatEndedScoreRecords(const ScoringRecords& records);
    int32_t GetScoreBonusBreakdownByType(ScoreBonusType type) const;

    // The log that the scoring cheat shows. It has a line for each bonus, with the time of day.
    void AddToLog(ScoreBonusType type, int32_t delta);
    std::string GenerateLog() const;

    int32_t StageScore = 0, TotalScore = 0, NominalTotalScore = 0;
    ScoringRecords InitialScoringRecords;

  private:
    std::map<ScoreBonusType, int32_t> _scoreBonusBreakdowns;
    std::vector<std::string> _logStatements;
};

}  // namespace Tallow
