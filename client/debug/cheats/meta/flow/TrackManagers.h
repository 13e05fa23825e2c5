#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/debug/paths/DebugPath.h"

namespace Tallow {

class DynamicDifficultyController;
class GameDataModelProvider;
class GameStateController;
class TrackController;
class TrackDataManager;
struct ActiveTrackState;

// Debug commands that choose the player's track (a series of levels) and the level on it, or delete the
// progress on a track.
class TrackDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void RegisterLevelSelectOptions(const ActiveTrackState&);
    void ToggleShowSkipLevelOnFailurePrompt();
    void SelectLevel(int32_t level);
    void SelectTrack(int32_t trackId);
    void ClearTrackProgress(int32_t trackId);

    TrackDataManager* _trackDataManager = nullptr;
    TrackController* _trackController = nullptr;
    GameStateController* _gameController = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    std::vector<std::string> _levelPaths;
};

namespace GroveNovaDebugMenuPaths::DynamicDifficulty {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "/Dynamic Difficulty/"};
inline constexpr DebugPath CurrentTargetDifficulty{MenuPath, "Current Target Difficulty"};
inline constexpr DebugPath SetPlayerAbilityRatingDifficulty{MenuPath, "Set Player Ability Rating"};
inline constexpr DebugPath CurrentPlayerAbilityRating{MenuPath, "Current Player Ability Rating"};
inline constexpr DebugPath CurrentBattlesCompleted{MenuPath, "Current Battles Completed"};
inline constexpr DebugPath CurrentLossesForBattle{MenuPath, "Current Losses For Battle"};
inline constexpr DebugPath SetLossesForBattle{MenuPath, "Set Losses For Battle"};
}  // namespace GroveNovaDebugMenuPaths::DynamicDifficulty

// Debug commands that show how difficult the next level will be. Others show and set the values on which this
// difficulty depends, such as the player's ability rating.
class DynamicDifficultyDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    std::string CurrentTargetDifficulty() const;  // the difficulty of the next level

    DynamicDifficultyController* _controller = nullptr;
    const TrackController* _trackController = nullptr;
};

}  // namespace Tallow
