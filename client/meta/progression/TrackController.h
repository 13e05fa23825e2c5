#pragma once

#include <optional>

#include "client/combat/definition/EndCombatCause.h"
#include "client/foundation/events/Event.h"
#include "client/meta/progression/ActiveTrackState.h"
#include "client/meta/progression/ICombatStarter.h"

class TrackDatabase;
class TrackLevelEntry;

namespace Tallow {

class DynamicDifficultyController;
class GameDataModelProvider;
class TrackDataManager;

// Keeps the current track and level, starts the level's battle, and records how the battle ended.
class TrackController final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<int32_t> CompletedLevel;  // the level's index
    Larkhill::Event<> CompletedTrack;
    Larkhill::Event<const ActiveTrackState&> ProgressChanged;

    // Returns how far the player is on the current track. Each start of the game begins on the default track.
    const ActiveTrackState& ActiveTrack() const { return MutableActiveTrack(); }
    bool IsOnDefaultTrack() const;
    const TrackDatabase& Tracks() const;
    const TrackDefinition* GetTrackById(int32_t trackId) const;
    const TrackDefinition* CurrentTrackDefinition() const { return GetTrackById(ActiveTrack().TrackId); }
    std::optional<TrackLevel> LastCompletedLevel() const;

    // True if all levels of the active track are completed, that is, won or skipped. Its last level then
    // stays the current one.
    bool IsTrackComplete() const;
    // These two also work for a track that isn't active.
    static ActiveTrackState StateOf(int32_t trackId);
    static bool IsWon(const TrackDefinition& track);
    // True from the win of any track's last level until MarkTrackEndAsTold is called.
    bool IsTrackEndNews() const;
    void MarkTrackEndAsTold();
    const TrackLevelEntry* GetCurrentTrackLevel() const;
    int32_t GetCurrentLevelNumber() const;
    // Returns the higher of two numbers: the current level, and the last completed level of the default
    // track. So a player who begins another track doesn't count as a beginner.
    int32_t GetFurthestLevelNumber() const;
    // Returns the number that the player sees. `position` is the level's position on the track, from 1.
    static int32_t NumberOf(const TrackLevelEntry& level, int32_t position);
    std::string GetCurrentLevelBattleIdString() const;

    static bool CanProgressOnFailure(const TrackDefinition& track, int32_t levelJustCompleted);
    bool CanSkipCurrentLevelOnLoss() const;
    bool ShowSkipCurrentLevelOnLossPrompt() const;
    bool CanProgressToNextLevel(EndCombatCause cause) const;

    void EnterCurrentLevel();
    // Starts any battle, without its narrative. If the battle belongs to a track, the track's rules apply, also
    // if another track is active.
    void Replay(int32_t battleId);
    void RegisterLevelComplete(EndCombatCause endCombatCause);

    void SwitchTrack(int32_t trackId);
    void SwitchLevel(int32_t level);  // counted from 1
    void ResetProgress();

  private:
    ActiveTrackState& MutableActiveTrack() const;
    // Makes battles as hard as `track` prescribes. If it is null or prescribes nothing, the player's own
    // rating counts.
    void UseRatingOf(const TrackDefinition* track);

    TrackDataManager* _trackDataManager = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    DynamicDifficultyController* _dynamicDifficulty = nullptr;
    // A Provider, which looks up the ICombatStarter only when a battle starts.
    Larkhill::Provider<ICombatStarter> _combatStarter;
};

}  // namespace Tallow
