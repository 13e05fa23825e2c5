#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

class GameHubState;
class SocialMenuState;
class StoreMenuState;
class TeamManagerState;

// Adds the menus to GameHubState.
class GameHubSubstateBuilder final : public Larkhill::Object {
    INJECTABLE();

  public:
    void AddGameHubSubstates(GameHubState& gameHubState);

  private:
    TeamManagerState* _teamManagerState = nullptr;
    StoreMenuState* _storeMenuState = nullptr;
    SocialMenuState* _socialMenuState = nullptr;
};

// Binds the older hub and its menus. The game does not install this module.
class GameHubModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
