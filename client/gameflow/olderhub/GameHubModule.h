#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

class GameHubState;
class SocialMenuState;
class StoreMenuState;
class TeamManagerState;

// Adds the menus to the older hub.
class GameHubSubstateBuilder final : public Larkhill::Object {
    INJECTABLE();

  public:
    void AddGameHubSubstates(GameHubState& gameHubState);

  private:
    TeamManagerState* _teamManagerState = nullptr;
    StoreMenuState* _storeMenuState = nullptr;
    SocialMenuState* _socialMenuState = nullptr;
};

// The older hub with all that it needs. The game does not install it.
class GameHubModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
