/*
 * Registers debug commands that move the player between tracks and levels, and that read or set
 * the inputs of the dynamic difficulty. A track or level command changes the track controller
 * first and then sends the game to the hub. The level commands mirror the current track: setup
 * builds them and each progress event rebuilds them, using the stored paths to remove the old
 * entries first. The difficulty reports read their controller when they run, while the defaults of
 * the input fields are read once, in setup.
 */
#include "client/debug/cheats/meta/flow/TrackManagers.h"

#include <fmt/format.h>

#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/progression/TrackDataManager.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace Tallow {

INJECT_FIELDS(TrackDebugManager, Larkhill::Object, _trackDataManager, _trackController, _gameController,
              _gameData)

void TrackDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Track;
    // The direct call builds the first list without waiting for a change in progress; the
    // subscription then keeps it up to date.
    RegisterLevelSelectOptions(_trackController->ActiveTrack());
    Subscribe<&TrackDebugManager::RegisterLevelSelectOptions>(_trackController->ProgressChanged, this);
    for (const TrackDefinition& track : _trackController->Tracks().Tracks()) {
        // The id is copied into the command, so the command doesn't depend on the loop's reference
        // to the track.
        Register(this, Paths::SelectTrack + track.Name(), [this, id = track.TrackId()] { SelectTrack(id); });
        Register(this, Paths::ClearTrack + track.Name(),
                 [this, id = track.TrackId()] { ClearTrackProgress(id); });
    }
    Register(this, Paths::SkipLevelOnLossPrompt, &TrackDebugManager::ToggleShowSkipLevelOnFailurePrompt,
             {.DynamicLabel = [this] {
                 return _trackDataManager->SkipLevelOnLossPromptEnabled() ? "On" : "Off";
             }});
}

void TrackDebugManager::RegisterLevelSelectOptions(const ActiveTrackState&) {
    // The exchange empties the member and hands the old paths to the loop. The list is therefore
    // ready to be refilled below, and it stays empty if there is no current track.
    for (const std::string& path : std::exchange(_levelPaths, {}))
        DebugMenuRegistry::Instance().Unregister(path);
    const TrackDefinition* track = _trackController->CurrentTrackDefinition();
    if (!track) return;
    const auto& battles = _gameData->GameplayDatabase().WaveDatabase().Battles();
    int32_t level = 0;
    for (const TrackLevelEntry& entry : track->Levels()) {
        // A battle that isn't in the database still gets its command; only its label is empty.
        const auto battle = std::ranges::find(battles, entry.BattleId(), &BattleElementaryDefinition::Id);
        const std::string name = battle == battles.end() ? "" : battle->Name();
        // Levels are numbered from 1 by their place in the track, so the first entry becomes
        // "Level 1" and its command passes 1 to SelectLevel.
        const std::string path = TallowDebugMenuPaths::Track::SelectLevel + fmt::format("Level {}", ++level);
        Register(this, path, [this, level] { SelectLevel(level); },
                 {.DynamicLabel = [name] { return name; }});
        // The numeric order is needed because an order by text would put "Level 10" before "Level
        // 2".
        DebugMenuRegistry::Instance().SetSortOrder(path, level);
        _levelPaths.push_back(path);
    }
}

void TrackDebugManager::ToggleShowSkipLevelOnFailurePrompt() {
    _trackDataManager->OverrideSkipLevelOnLossPromptEnabled(
        !_trackDataManager->SkipLevelOnLossPromptEnabled());
}

void TrackDebugManager::SelectLevel(int32_t level) {
    _trackController->SwitchLevel(level);
    _gameController->TransitionTo(TallowGameStateId::GameHub);
}

void TrackDebugManager::SelectTrack(int32_t trackId) {
    _trackController->SwitchTrack(trackId);
    _gameController->TransitionTo(TallowGameStateId::GameHub);
}

void TrackDebugManager::ClearTrackProgress(int32_t trackId) {
    // The controller resets the track it holds as active. For another track, a temporary state
    // with just the id does the reset, so no switch of track is needed.
    if (trackId == _trackController->ActiveTrack().TrackId)
        _trackController->ResetProgress();
    else
        ActiveTrackState{.TrackId = trackId}.ResetProgress();
}

INJECT_FIELDS(DynamicDifficultyDebugManager, Larkhill::Object, _controller, _trackController)

void DynamicDifficultyDebugManager::SetUp() {
    namespace Paths = GroveNovaDebugMenuPaths::DynamicDifficulty;
    Register(this, Paths::CurrentTargetDifficulty, &DynamicDifficultyDebugManager::CurrentTargetDifficulty);
    Register(this, Paths::CurrentPlayerAbilityRating,
             [this] { return std::to_string(_controller->CurrentPlayerAbilityRating()); });
    Register(this, Paths::CurrentBattlesCompleted,
             [this] { return std::to_string(_controller->Ability().NumBattlesCompleted); });
    Register(this, Paths::CurrentLossesForBattle,
             [this] { return std::to_string(_controller->Ability().NumLosses); });

    Register(this, Paths::SetPlayerAbilityRatingDifficulty,
             [this](int32_t rating) { _controller->SetPlayerAbilityRating(rating); },
             {.Min = 0, .DefaultValue = _controller->Ability().Rating});
    Register(this, Paths::SetLossesForBattle,
             [this](int32_t losses) { _controller->SetNumLossesForBattle(losses); },
             {.Min = 0, .DefaultValue = _controller->Ability().NumLosses});
}

std::string DynamicDifficultyDebugManager::CurrentTargetDifficulty() const {
    // Without a current level the pointer is null, and the command shows "0" instead of asking the
    // controller.
    const TrackLevelEntry* level = _trackController->GetCurrentTrackLevel();
    return std::to_string(level ? _controller->GetTargetDifficultyForLevel(level->BattleId()) : 0);
}

}  // namespace Tallow
