#pragma once

#include <map>
#include <string>
#include <vector>

#include "combat/schemas/shared/ScoringDefinition.proto.h"

namespace Tallow {

// For each star, the score that earns it, as a fraction of ScoreGuiData::CombinedNominalTotalScore.
struct StarGuiData {
    static constexpr int MaxStars = 5;

    // Returns the fraction for the last star, or 0 if there are fewer than MaxStars fractions.
    float GetMaxPercentage() const;
    // Returns PercentageOfNtsNeededForStars, scaled so that the last value is 1. Returns an empty list if
    // GetMaxPercentage is 0.
    std::vector<float> GetNormalizedPercentageList() const;

    std::vector<float> PercentageOfNtsNeededForStars;
};

struct ScoreBonusGuiData {
    ::ScoreBonusType ScoreBonusType;
    std::string LocKey;
    int32_t Score = 0;
};

// The score of each bonus, and which bonuses the battle shows.
class ScoreBonusGuiDataMap {
  public:
    void SetIncludeScoreBonuses(const std::vector<ScoreBonusType>& includedBonuses);
    void AddScoreBonusByType(ScoreBonusType type, const std::string& locKey, int32_t score);
    void SetScoreBonus(ScoreBonusType type, int32_t score);

    const ScoreBonusGuiData* TryGetFilteredBonus(ScoreBonusType type) const;
    std::vector<ScoreBonusGuiData> GetFilteredValues() const;
    const std::map<ScoreBonusType, ScoreBonusGuiData>& Values() const { return _scoreBonuses; }

  private:
    std::map<ScoreBonusType, ScoreBonusGuiData> _scoreBonuses;
    std::vector<ScoreBonusType> _includedScoreBonuses;
};

struct ScoreGuiData {
    int32_t TotalScore = 0;
    int32_t CombinedNominalTotalScore = 0;  // the score that counts as 100% in StarData
    Tallow::ScoreBonusGuiDataMap ScoreBonusGuiDataMap;
    StarGuiData StarData;
};

}  // namespace Tallow
