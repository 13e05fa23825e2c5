#pragma once

#include "client/foundation/injection/Object.h"
#include "client/network/responses/ServerNotificationsData.h"

class GameApiResponse;
class GameState;

namespace Tallow {

class GameEventManager;

// Passes one section of the player's state to the feature that owns it. The feature binds its parser under
// the name of the section. The parser is called only if an answer has that section:
//
//     BindInterfaceFromTo<IGameStateParser, EnergyGameStateParser>(Scope::SINGLETON, "EnergyGameState");
class IGameStateParser {
  public:
    virtual void ParseGameState(const ::GameState& state) = 0;
};

// Applies the server's responses of the type GameApiResponse to the client's data.
class GameApiResponseParser final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Applies the player's state in the response. Then broadcasts and returns the notifications in the
    // response. A null response counts as empty.
    IServerNotificationsData ParseResponse(const std::shared_ptr<const ::GameApiResponse>& response);
    void ParseGameState(const ::GameState& state);

  private:
    GameEventManager* _gameEvents = nullptr;
};

}  // namespace Tallow
