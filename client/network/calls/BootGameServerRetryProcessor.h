#pragma once

#include <memory>
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class GameServerNetworkRequestPersister;
class ServerApiUriProvider;

// A step of the boot that runs after the session has been opened. It sends each stored call once more, with
// the call's old id, and then deletes the call, even if it has failed again. If the player is banned, it
// deletes the calls without sending them. The stored calls are those that have never succeeded.
class BootGameServerRetryProcessor final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    struct Pass;

    void ProcessNext(const std::shared_ptr<Pass>& pass);

    GameServerNetworkRequestPersister* _persister = nullptr;
    const ServerApiUriProvider* _uriProvider = nullptr;
};

}  // namespace Tallow
