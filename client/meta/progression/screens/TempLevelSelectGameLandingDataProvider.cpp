#include <map>

#include "client/combat/hud/start/PreBattleModels.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/progression/screens/AuthoredNames.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Every battle that is not hidden, by the name that the player reads; a tap starts it.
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
    std::multimap<std::string, int32_t> battlesByName;
    for (const BattleElementaryDefinition& battle : _gameData->GameplayDatabase().WaveDatabase().Battles())
        if (!battle.HideInGame())
            battlesByName.emplace(ShownName(*_localization, battle.Name()), battle.Id());

    auto levels = AddModel(ListModelCollection::Create("Levels"));
    for (const auto& [name, id] : battlesByName)
        levels->Add(NewModel<RegularBattleModel>(id, name));
    AddDataActionListener<&TempLevelSelectGameLandingDataProvider::EnterLevel>("enter_level", this);
}

}  // namespace Tallow
