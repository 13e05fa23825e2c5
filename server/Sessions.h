#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "server/HttpMessage.h"

namespace GameServer {

// The session tokens that the server has given out. They are kept only in memory, so each client must sign in
// again after a restart.
class Sessions {
  public:
    struct Session {
        std::string token;
        std::string playerId;
        // The session's end by the server's time, in seconds since 1970.
        int64_t expiry;
        // The session's end by DeviceClock::SecondsSinceStartup.
        double end;

        // True once both `expiry` and `end` have passed. They use different clocks, because the server runs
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
