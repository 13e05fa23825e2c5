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

        // True only once both expiry and end have passed. One of them is not enough, because the server runs
        // on the player's device, and the player may set the device's clock forward or back.
        bool IsOver(int64_t now) const;
    };

    const Session& Open(const std::string& playerId, int64_t now);
    // Finds the session that the "Authorization" header names, even if it has expired. Null if there is none.
    const Session* Find(const Request& request) const;

  private:
    std::map<std::string, Session> _byAuthorization;
};

}  // namespace GameServer
