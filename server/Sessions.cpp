#include "server/Sessions.h"

#include <google/protobuf/stubs/strutil.h>

#include "engine/core/DeviceClock.h"
#include "sdk/backend/auth/Secrets.h"

namespace GameServer {

const Sessions::Session& Sessions::Open(const std::string& playerId, int64_t now) {
    constexpr int64_t kSessionLifetime = 3600;
    const std::string token = Backend::Secrets::RandomHex(24);
    std::string credentials;
    google::protobuf::Base64Escape(":" + token, &credentials);
    return _byAuthorization["Basic " + credentials] = {
               token, playerId, now + kSessionLifetime,
               Engine::DeviceClock::SecondsSinceStartup() + kSessionLifetime};
}

bool Sessions::Session::IsOver(int64_t now) const {
    return expiry <= now && end <= Engine::DeviceClock::SecondsSinceStartup();
}

const Sessions::Session* Sessions::Find(const Request& request) const {
    const auto found = _byAuthorization.find(request.Header("authorization"));
    return found == _byAuthorization.end() ? nullptr : &found->second;
}

}  // namespace GameServer
