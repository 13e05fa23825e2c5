#pragma once

#include <optional>

#include "client/foundation/propagation/BaseSimpleDataPropagator.h"
#include "client/meta/progression/ProgressionLevelInfo.h"

namespace Tallow {

struct PlayerProgressionInfo {
    int32_t CurrentLevel = 0;
};

// Keeps the player's level, which is always 0, and whether the tutorial after a level-up has to be shown.
// Only the full boot (`--full`) starts this service.
class PlayerProgressionDataManager final : public BaseSimpleGameDataManager<PlayerProgressionInfo> {
  public:
    const std::optional<Tallow::PlayerProgressionInfo>& PlayerProgressionInfo() const { return _info; }
    int32_t CurrentLevel() const { return _info ? _info->CurrentLevel : 0; }
    // Always nullopt, because the player's level is always 0.
    std::optional<LevelUpRewardMomentInfo> FindLevelUpRewardMoment() const { return {}; }

    bool ShouldShowPostLevelUpMoment() const { return _shouldShowPostLevelUpMoment; }
    void QueuePostLevelUpMoment() { _shouldShowPostLevelUpMoment = true; }
    void ClearPostLevelUpMoment() { _shouldShowPostLevelUpMoment = false; }

  private:
    void OnInitialize() override { _info = Tallow::PlayerProgressionInfo{0}; }

    std::optional<Tallow::PlayerProgressionInfo> _info;  // nullopt before the service is started
    bool _shouldShowPostLevelUpMoment = false;
};

}  // namespace Tallow
