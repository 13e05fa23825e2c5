#pragma once

#include <optional>

#include "client/combat/session/EndCombatCause.h"
#include "client/foundation/events/Event.h"
#include "client/meta/progression/ActiveTrackState.h"
#include "client/meta/progression/ICombatStarter.h"

class TrackDatabase;
class TrackLevelEntry;

namespace Tallow {

class DynamicDifficultyController;
class GameDataModelProvider;
class INamedValueService;
class TrackDataManager;

// Which track and level are current; starts that level, and records how its battle ended.
class TrackController final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<int32_t> CompletedLevel;  // its index
    Larkhill::Event<> CompletedTrack;
    Larkhill::Event<const ActiveTrackState&> ProgressChanged;

    // At first use the track that was played last, or the default one where there is no way to switch.
    const ActiveTrackState& ActiveTrack() const { return MutableActiveTrack(); }
    bool IsOnDefaultTrack() const;
    const TrackDatabase& Tracks() const;
    const TrackDefinition* GetTrackById(int32_t trackId) const;
    const TrackDefinition* CurrentTrackDefinition() const { return GetTrackById(ActiveTrack().TrackId); }
    std::optional<TrackLevel> LastCompletedLevel() const;

    // The current level of a complete track is its last.
    bool IsTrackComplete() const;
    static bool IsWon(const TrackDefinition& track);  // also one that isn't active
    // From the win of its last level until the player is told.
    bool IsTrackEndNews() const { return IsTrackComplete() && ActiveTrack().IsEndNews; }
    void MarkTrackEndAsTold();
    const TrackLevelEntry* GetCurrentTrackLevel() const;
    int32_t GetCurrentLevelNumber() const;
    // Who begins another track hasn't become a beginner again.
    int32_t GetFurthestLevelNumber() const;
    // As the player sees it; `place` is its place on the track, from 1.
    static int32_t NumberOf(const TrackLevelEntry& level, int32_t place);
    std::string GetCurrentLevelBattleIdString() const;

    static bool CanProgressOnFailure(const TrackDefinition& track, int32_t levelJustCompleted);
    bool CanSkipCurrentLevelOnLoss() const;
    bool ShowSkipCurrentLevelOnLossPrompt() const;
    bool CanProgressToNextLevel(EndCombatCause cause) const;

    void EnterCurrentLevel();
    // Where the level has something to tell, the battle calls it once that has been read: a kill before loses nothing.
    void MarkLevelAsStarted();
    void RegisterLevelComplete(EndCombatCause endCombatCause);

    void SwitchTrack(int32_t trackId);
    void SwitchLevel(int32_t level);  // counted from 1
    void ResetProgress();

  private:
    ActiveTrackState& MutableActiveTrack() const;

    TrackDataManager* _trackDataManager = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    DynamicDifficultyController* _dynamicDifficulty = nullptr;
    const INamedValueService* _namedValues = nullptr;
    // The battle's services need this one.
    Larkhill::Provider<ICombatStarter> _combatStarter;
};

}  // namespace Tallow
