#include "client/meta/progression/TrackController.h"

#include <fmt/format.h>

#include <algorithm>

#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/progression/TrackDataManager.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/Track.proto.h"

namespace Tallow {

INJECT_FIELDS(TrackController, Larkhill::Object, _trackDataManager, _gameData, _combatStarter,
              _dynamicDifficulty)

ActiveTrackState& TrackController::MutableActiveTrack() const {
    if (!_trackDataManager->GetActiveTrack()) {
        const TrackDefinition* track = GetTrackById(TrackDataManager::ActiveTrackId);
        _trackDataManager->SetActiveTrack(
            ActiveTrackState{.TrackId = track ? track->TrackId() : Tracks().DefaultTrackId()});
    }
    return *_trackDataManager->GetActiveTrack();
}

bool TrackController::IsOnDefaultTrack() const { return ActiveTrack().TrackId == Tracks().DefaultTrackId(); }

const TrackDatabase& TrackController::Tracks() const { return _gameData->GameplayDatabase().TrackDatabase(); }

const TrackDefinition* TrackController::GetTrackById(int32_t trackId) const {
    for (const TrackDefinition& track : Tracks().Tracks())
        if (track.TrackId() == trackId) return &track;
    return nullptr;
}

std::optional<TrackLevel> TrackController::LastCompletedLevel() const {
    return _trackDataManager->GetLastCompletedTrackLevel();
}

bool TrackController::IsTrackComplete() const {
    const TrackDefinition* track = CurrentTrackDefinition();
    return track && ActiveTrack().CompletedLevels == track->Levels().size();
}

ActiveTrackState TrackController::StateOf(int32_t trackId) {
    ActiveTrackState state{.TrackId = trackId};
    state.TryLoadTrackState();
    return state;
}

bool TrackController::IsWon(const TrackDefinition& track) {
    return StateOf(track.TrackId()).CompletedLevels >= track.Levels().size();
}

bool TrackController::IsTrackEndNews() const {
    return std::ranges::any_of(Tracks().Tracks(), [](const TrackDefinition& track) {
        return IsWon(track) && StateOf(track.TrackId()).IsEndNews();
    });
}

void TrackController::MarkTrackEndAsTold() {
    for (const TrackDefinition& track : Tracks().Tracks())
        StateOf(track.TrackId()).SetIsEndNews(false);
}

const TrackLevelEntry* TrackController::GetCurrentTrackLevel() const {
    const TrackDefinition* track = CurrentTrackDefinition();
    if (!track) return nullptr;
    const int32_t count = track->Levels().size();
    const int32_t completed = ActiveTrack().CompletedLevels;
    if (completed > count) {
        TallowLog::Error(LogCategory::Gameplay,
                         fmt::format("Current level exceeds max track level of {0}", count), this);
        return nullptr;
    }
    return count == 0 ? nullptr : &track->Levels()[std::min(completed, count - 1)];
}

int32_t TrackController::GetCurrentLevelNumber() const {
    const TrackLevelEntry* level = GetCurrentTrackLevel();
    const int64_t completed = ActiveTrack().CompletedLevels;
    const auto position = static_cast<int32_t>(IsTrackComplete() ? completed : completed + 1);
    return level ? NumberOf(*level, position) : position;
}

int32_t TrackController::GetFurthestLevelNumber() const {
    return std::max(GetCurrentLevelNumber(), StateOf(Tracks().DefaultTrackId()).CompletedLevels);
}

int32_t TrackController::NumberOf(const TrackLevelEntry& level, int32_t position) {
    return level.ShouldOverrideLevelNumber() ? static_cast<int32_t>(level.OverrideLevelNumber()) : position;
}

std::string TrackController::GetCurrentLevelBattleIdString() const {
    const TrackLevelEntry* level = GetCurrentTrackLevel();
    return level ? std::to_string(level->BattleId()) : "";
}

bool TrackController::CanProgressOnFailure(const TrackDefinition& track, int32_t levelJustCompleted) {
    return levelJustCompleted >= 0 && levelJustCompleted < track.Levels().size() &&
           track.Levels()[levelJustCompleted].ProgressOnFailure();
}

bool TrackController::CanSkipCurrentLevelOnLoss() const {
    const TrackDefinition* track = CurrentTrackDefinition();
    return track && CanProgressOnFailure(*track, ActiveTrack().CompletedLevels);
}

bool TrackController::ShowSkipCurrentLevelOnLossPrompt() const {
    return CanSkipCurrentLevelOnLoss() && _trackDataManager->SkipLevelOnLossPromptEnabled();
}

bool TrackController::CanProgressToNextLevel(EndCombatCause cause) const {
    return cause == EndCombatCause::Won ||
           (CanSkipCurrentLevelOnLoss() && !ShowSkipCurrentLevelOnLossPrompt());
}

void TrackController::EnterCurrentLevel() {
    ActiveTrackState& state = MutableActiveTrack();
    const TrackDefinition* track = CurrentTrackDefinition();
    const int32_t index = state.CompletedLevels;
    if (!track || index >= track->Levels().size()) return;

    // Set the rating of this track again, because a replay may have changed it.
    UseRatingOf(track);
    const TrackLevelEntry& level = track->Levels()[index];
    const bool isTold = level.HasNarrative() && (index >= state.HighestStartedLevel ||
                                                 level.Narrative().ShowEveryTimeLevelIsPlayed());
    if (index >= state.HighestStartedLevel) {
        state.HighestStartedLevel = index + 1;
        state.SaveHighestStartedLevel();
    }
    _combatStarter->EnterCombat(level.BattleId(), track, isTold ? &level.Narrative() : nullptr);
}

void TrackController::Replay(int32_t battleId) {
    const TrackDefinition* owner = nullptr;
    for (const TrackDefinition& track : Tracks().Tracks())
        if (std::ranges::count(track.Levels(), battleId, &TrackLevelEntry::BattleId) > 0) owner = &track;
    UseRatingOf(owner);
    _combatStarter->EnterCombat(battleId, owner, nullptr);
}

void TrackController::UseRatingOf(const TrackDefinition* track) {
    if (track && track->HasPlayerAbilityRatingOverride())
        _dynamicDifficulty->SetPlayerAbilityRatingOverride(track->PlayerAbilityRatingOverride());
    else
        _dynamicDifficulty->ClearPlayerAbilityRatingOverride();
}

void TrackController::RegisterLevelComplete(EndCombatCause endCombatCause) {
    ActiveTrackState& state = MutableActiveTrack();
    const TrackDefinition* track = CurrentTrackDefinition();
    if (!track) return;
    if (!CanProgressToNextLevel(endCombatCause)) {
        ++state.AttemptsAtCurrentLevelThisSession;
        return;
    }

    // When the track is complete, the player can still win battles from the list of levels. Don't count these
    // wins, or else levels that are added to the track later would count as completed.
    const int32_t index = state.CompletedLevels;
    if (index >= track->Levels().size()) return;

    state.CompletedLevels = index + 1;
    state.AttemptsAtCurrentLevelThisSession = 0;
    state.SaveCompletedLevels();
    _trackDataManager->SetLastCompletedTrackLevel({state.TrackId, index});

    const bool isLast = index + 1 == track->Levels().size();
    if (isLast) state.SetIsEndNews(true);

    CompletedLevel(index);
    if (isLast) CompletedTrack();
    ProgressChanged(ActiveTrack());
}

void TrackController::SwitchTrack(int32_t trackId) {
    _trackDataManager->SetActiveTrack(ActiveTrackState{.TrackId = trackId});
    UseRatingOf(CurrentTrackDefinition());
    ProgressChanged(ActiveTrack());
}

void TrackController::SwitchLevel(int32_t level) {
    ActiveTrackState& state = MutableActiveTrack();
    state.CompletedLevels = std::max(level, 1) - 1;
    state.AttemptsAtCurrentLevelThisSession = 0;
    state.SaveCompletedLevels();
    ProgressChanged(state);
}

void TrackController::ResetProgress() {
    if (ActiveTrackState* state = _trackDataManager->GetActiveTrack()) state->ResetProgress();
    _trackDataManager->SetActiveTrack(std::nullopt);
    ProgressChanged(ActiveTrack());
}

}  // namespace Tallow
