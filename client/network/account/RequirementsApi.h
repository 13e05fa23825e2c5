#pragma once

#include "client/network/calls/BaseServerApi.h"
#include "client/network/responses/ServerNotificationsData.h"

class RequirementsSet;

namespace Tallow {

class GameApiResponseParser;

// Asks the server whether a team of plants meets a set of requirements.
class RequirementsApi final : public BaseServerApi {
    INJECTABLE();

  public:
    // Asks the server whether the team meets the requirements. `callback` gets the notifications of the
    // answer, after the features have received the player's state from the same answer.
    void VerifyRequirements(const RequirementsSet& requirements, const std::vector<int32_t>& plantTeam,
                            Larkhill::Action<const IServerNotificationsData&> callback);

  private:
    GameApiResponseParser* _gameApiResponseParser = nullptr;
};

}  // namespace Tallow
