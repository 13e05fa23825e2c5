#include "client/gameflow/olderhub/GameHubModule.h"

#include "client/gameflow/hub/GameHubModel.h"
#include "client/gameflow/hub/GameHubState.h"
#include "client/meta/social/screens/SocialMenuState.h"
#include "client/meta/store/screen/StoreMenuState.h"
#include "client/meta/units/teams/TeamManagerState.h"

namespace Tallow {

INJECT_FIELDS(GameHubSubstateBuilder, Larkhill::Object, _teamManagerState, _storeMenuState, _socialMenuState)

void GameHubSubstateBuilder::AddGameHubSubstates(GameHubState& gameHubState) {
    gameHubState.AddGameHubSubstate(*_teamManagerState);
    gameHubState.AddGameHubSubstate(*_storeMenuState);
    gameHubState.AddGameHubSubstate(*_socialMenuState);
}

// Leaves out the menus of the team and the club, because their features bind them.
void GameHubModule::Configure() {
    BindConcreteType<GameHubState>();
    BindConcreteType<GameHubModel>();
    BindConcreteType<GameHubSubstateBuilder>();
    BindConcreteType<StoreMenuState>();
}

}  // namespace Tallow
