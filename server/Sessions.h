#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "server/HttpMessage.h"

namespace GameServer {

// The session tokens that were given out. They live in memory alone: after a restart each client signs in
// anew.
class Sessions {
  public:
    struct Session {
        std::string token;
        std::string playerId;
        int64_t expiry;  // seconds since 1970
        double end;      // seconds since the device's start

        // Only once both say so: our clock is the player's, who may turn it either way.
        bool IsOver(int64_t now) const;
    };

    const Session& Open(const std::string& playerId, int64_t now);
    const Session* Find(const Request& request) const;  // by its "Authorization"; also an expired one

  private:
    std::map<std::string, Session> _byAuthorization;
};

}  // namespace GameServer
