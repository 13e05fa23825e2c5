#pragma once

#include "client/network/calls/GameServerCallContext.h"
#include "client/network/http/NetworkRequest.h"

namespace Tallow {

class IConfigModel;
class LocalTimeProvider;
class PlayerSessionDataModel;

enum class GameServerContentType { None, Proto, Json };

// Makes the headers that tell the server who the player is, which session and overrides they have, and what
// they have consented to.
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
