#include <fmt/format.h>

#include <map>

#include "client/combat/hud/start/PreBattleModels.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/gameflow/landing/GameLandingModel.h"
#include "client/meta/progression/screens/AuthoredNames.h"
#include "client/meta/progression/screens/BattleImages.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// A group of levels. Its heading is the name of their track.
class LevelGroupModel final : public TallowModelBase {
  public:
    explicit LevelGroupModel(const std::string& trackName) {
        AddModel(StringModel::Create("TrackName", trackName));
    }

    const ModelRef<ListModelCollection> Levels = AddModel(ListModelCollection::Create("Levels"));
};

// Provides the battles that the player can replay: first the levels of each track, and then all others,
// sorted by name. Inactive tracks show only completed levels, because a win doesn't count for them.
class TempLevelSelectGameLandingDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _gameData, _gameEventManager, _localization, _gameLandingModel,
               _trackController);

    void Initialize() override;
    void EnterLevel(RegularBattleModel& level) {
        _gameEventManager->Broadcast(GameEvents::Game::EnterLevel, level.BattleId);
    }

    const GameDataModelProvider* _gameData = nullptr;
    const ILocalizationManager* _localization = nullptr;
    const GameLandingModel* _gameLandingModel = nullptr;
    const TrackController* _trackController = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};
AUTHORED(TempLevelSelectGameLandingDataProvider, UIDataProviderBase);

void TempLevelSelectGameLandingDataProvider::Initialize() {
    const CompositeGameplayDatabase& database = _gameData->GameplayDatabase();
    std::map<int32_t, const BattleElementaryDefinition*> battles;
    for (const BattleElementaryDefinition& battle : database.WaveDatabase().Battles())
        if (!battle.HideInGame()) battles[battle.Id()] = &battle;

    auto groups = AddModel(ListModelCollection::Create("LevelGroups"));
    const auto add = [&](LevelGroupModel& group, const BattleElementaryDefinition& battle,
                         const std::string& name) {
        const bool wasJustPlayed = _gameLandingModel->ReplayedBattle == battle.Id();
        const auto level = NewModel<RegularBattleModel>(battle.Id(), name, wasJustPlayed);
        level->AddModel(
            SimpleImageModel::Create("HeaderImage", BattleImages::Board(battle, "LevelPreview_Header_")));
        level->AddModel(SimpleImageModel::Create("SightImage", BattleImages::Sight(battle)));
        group.Levels->Add(level);
    };
    for (const TrackDefinition& track : database.TrackDatabase().Tracks()) {
        const auto group = NewModel<LevelGroupModel>(ShownName(*_localization, track.Name()));
        const bool isActive = track.TrackId() == _trackController->ActiveTrack().TrackId;
        const int32_t listed =
            isActive ? track.Levels().size() : TrackController::StateOf(track.TrackId()).CompletedLevels;
        int32_t position = 0;
        for (const TrackLevelEntry& level : track.Levels()) {
            const int32_t number = TrackController::NumberOf(level, ++position);
            const auto battle = battles.extract(level.BattleId());
            if (battle && position <= listed)
                add(*group, *battle.mapped(),
                    fmt::format("{}. {}", number, ShownName(*_localization, battle.mapped()->Name())));
        }
        if (group->Levels->Count() > 0) groups->Add(group);
    }
    std::multimap<std::string, const BattleElementaryDefinition*> others;
    for (const auto& [id, battle] : battles)
        others.emplace(ShownName(*_localization, battle->Name()), battle);
    const auto rest = NewModel<LevelGroupModel>("");
    for (const auto& [name, battle] : others)
        add(*rest, *battle, name);
    if (!others.empty()) groups->Add(rest);
    AddDataActionListener<&TempLevelSelectGameLandingDataProvider::EnterLevel>("enter_level", this);
}

}  // namespace Tallow
