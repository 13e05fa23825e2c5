#pragma once

#include "client/foundation/injection/Object.h"
#include "client/network/responses/ServerNotificationsData.h"

class GameApiResponse;
class GameState;

namespace Tallow {

class GameEventManager;

// Takes one section of the player's state to the feature that owns it. The feature binds it under the name
// of the section, and it is called only when an answer has that section:
//
//     BindInterfaceFromTo<IGameStateParser, EnergyGameStateParser>(Scope::SINGLETON, "EnergyGameState");
class IGameStateParser {
  public:
    virtual void ParseGameState(const ::GameState& state) = 0;
};

// The one door through which the answers of the game's calls reach the client's data.
class GameApiResponseParser final : public Larkhill::Object {
    INJECTABLE();

  public:
    // The state first; then the notifications, which it also broadcasts. No response counts as an empty one.
    IServerNotificationsData ParseResponse(const std::shared_ptr<const ::GameApiResponse>& response);
    void ParseGameState(const ::GameState& state);

  private:
    GameEventManager* _gameEvents = nullptr;
};

}  // namespace Tallow
