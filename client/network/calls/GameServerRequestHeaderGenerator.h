#pragma once

#include "client/network/calls/GameServerCallContext.h"
#include "client/network/http/NetworkRequest.h"

namespace Tallow {

class IConfigModel;
class LocalTimeProvider;
class PlayerSessionDataModel;

enum class GameServerContentType { None, Proto, Json };

// Creates the headers of a call to the game server, such as the session, the version of the config and the
// player's consents.
class GameServerRequestHeaderGenerator final : public Larkhill::Object {
    INJECTABLE();

  public:
    RequestHeaders GenerateRequestHeaders(GameServerContentType contentType, const std::string& requestId,
                                          GameServerCallFlags flags) const;

  private:
    const PlayerSessionDataModel* _session = nullptr;
    const IConfigModel* _configModel = nullptr;
    const LocalTimeProvider* _localTime = nullptr;
};

}  // namespace Tallow
