#include "client/combat/hud/model/ScoreGuiData.h"

#include <algorithm>

namespace Tallow {

float StarGuiData::GetMaxPercentage() const {
    return std::ssize(PercentageOfNtsNeededForStars) < MaxStars ? 0
                                                                : PercentageOfNtsNeededForStars[MaxStars - 1];
}

std::vector<float> StarGuiData::GetNormalizedPercentageList() const {
    std::vector<float> normalized;
    if (GetMaxPercentage() == 0) return normalized;
    for (int star = 0; star < MaxStars; ++star)
        normalized.push_back(PercentageOfNtsNeededForStars[star] / GetMaxPercentage());
    return normalized;
}

void ScoreBonusGuiDataMap::SetIncludeScoreBonuses(const std::vector<ScoreBonusType>& includedBonuses) {
    _includedScoreBonuses.clear();
    for (ScoreBonusType type : includedBonuses)
        if (std::ranges::count(_includedScoreBonuses, type) == 0) _includedScoreBonuses.push_back(type);
}

void ScoreBonusGuiDataMap::AddScoreBonusByType(ScoreBonusType type, const std::string& locKey,
                                               int32_t score) {
    _scoreBonuses.try_emplace(type, ScoreBonusGuiData{type, locKey}).first->second.Score += score;
}

void ScoreBonusGuiDataMap::SetScoreBonus(ScoreBonusType type, int32_t score) {
    if (_scoreBonuses.contains(type)) _scoreBonuses.at(type).Score = score;
}

const ScoreBonusGuiData* ScoreBonusGuiDataMap::TryGetFilteredBonus(ScoreBonusType type) const {
    bool isShown = std::ranges::count(_includedScoreBonuses, type) > 0 && _scoreBonuses.contains(type);
    return isShown ? &_scoreBonuses.at(type) : nullptr;
}

std::vector<ScoreBonusGuiData> ScoreBonusGuiDataMap::GetFilteredValues() const {
    std::vector<ScoreBonusGuiData> values;
    for (ScoreBonusType type : _includedScoreBonuses)
        if (_scoreBonuses.contains(type)) values.push_back(_scoreBonuses.at(type));
    return values;
}

}  // namespace Tallow
