#pragma once

#include "client/namedvalues/INamedValueService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"

class TrackDefinition;

namespace Tallow {

class GameStateController;
class ILocalizationManager;
class TrackController;

// Lets the player switch between the default track and the second one, once the default track is complete.
// Also opens the list of all levels.
class TrackSwitchDataProvider : public UIDataProvider {
    INJECTABLE();

  protected:
    void Initialize() override;

    TrackController* _trackController = nullptr;
    const ILocalizationManager* _localization = nullptr;

  private:
    static constexpr int32_t kVolcanoTrackId = 1848283099;

    void SwitchTrack();
    void ShowAllLevels();
    void HandleThrottlesChanged(const NamedValueMap<ThrottleStatus>&);
    const TrackDefinition* GetCurrentTrackToSwitchTo() const;

    INamedValueService* _namedValues = nullptr;
    GameStateController* _gameStateController = nullptr;

    ModelRef<BoolModel> _switchTrackEnabled;
    int32_t _trackId = 0;  // the track that was active when the screen was opened
};

}  // namespace Tallow
