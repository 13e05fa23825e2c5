#pragma once

#include "app/Player_testing.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "server/LocalServer.h"

namespace Tallow {

class BootTest : public PlayerTest {
  protected:
    std::string PlayerId() { return player.Get<IIdentityProvider>().CurrentPersonaId(); }
    void ChangeAge(int32_t age) {
        player.Get<IAgeCompliance>().SetBirthday(age);
        player.Wait(1.1);  // until the SDK has answered whether this is a child's age
    }
    void FailNext(const std::string& path, int times) {
        player.Server().Script(
            path, {.answer = GameServer::Response{}, .delivery = GameServer::Delivery::Dropped}, times);
    }
};

}  // namespace Tallow
