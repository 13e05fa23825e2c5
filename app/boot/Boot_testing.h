#pragma once

#include "app/Player_testing.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "server/LocalServer.h"

namespace Tallow {

class BootTest : public PlayerTest {
  protected:
    std::string PlayerId() { return player.Get<IIdentityProvider>().CurrentPersonaId(); }
    void FailNext(const std::string& path, int times) {
        player.Server().Script(
            path, {.answer = GameServer::Response{}, .delivery = GameServer::Delivery::Dropped}, times);
    }
};

}  // namespace Tallow
