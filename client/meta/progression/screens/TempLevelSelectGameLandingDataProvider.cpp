#include <fmt/format.h>

#include <map>
#include <tuple>

#include "client/combat/hud/start/PreBattleModels.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/progression/screens/AuthoredNames.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Every battle that is not hidden: those of the tracks in the order in which they are played, with their numbers,
// then all others by the names that the player reads. A tap starts one.
class TempLevelSelectGameLandingDataProvider final : public UIDataProvider {
    INJECTABLE();

    void Initialize() override;
    void EnterLevel(RegularBattleModel& level) {
        _gameEventManager->Broadcast(GameEvents::Game::EnterLevel, level.BattleId);
    }

    const GameDataModelProvider* _gameData = nullptr;
    const ILocalizationManager* _localization = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};
AUTHORED(TempLevelSelectGameLandingDataProvider, UIDataProviderBase);
INJECT_FIELDS(TempLevelSelectGameLandingDataProvider, UIDataProvider, _gameData, _gameEventManager,
              _localization)

void TempLevelSelectGameLandingDataProvider::Initialize() {
    struct Place {
        int32_t Track, Number;
    };
    const CompositeGameplayDatabase& database = _gameData->GameplayDatabase();
    std::map<int32_t, Place> places;
    int32_t tracks = 0;
    for (const TrackDefinition& track : database.TrackDatabase().Tracks()) {
        ++tracks;
        int32_t number = 0;
        for (const TrackLevelEntry& level : track.Levels())
            places.emplace(level.BattleId(), Place{tracks, ++number});
    }

    std::map<std::tuple<int32_t, int32_t, std::string, int32_t>, std::string> battles;
    for (const BattleElementaryDefinition& battle : database.WaveDatabase().Battles()) {
        if (battle.HideInGame()) continue;
        const std::string name = ShownName(*_localization, battle.Name());
        const auto place = places.find(battle.Id());
        if (place == places.end())
            battles[{tracks + 1, 0, name, battle.Id()}] = name;
        else
            battles[{place->second.Track, place->second.Number, name, battle.Id()}] =
                fmt::format("{}. {}", place->second.Number, name);
    }

    auto levels = AddModel(ListModelCollection::Create("Levels"));
    for (const auto& [order, name] : battles)
        levels->Add(NewModel<RegularBattleModel>(std::get<3>(order), name));
    AddDataActionListener<&TempLevelSelectGameLandingDataProvider::EnterLevel>("enter_level", this);
}

}  // namespace Tallow
