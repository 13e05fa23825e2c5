#pragma once

#include <memory>
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class GameServerNetworkRequestPersister;
class ServerApiUriProvider;

// A step of the boot, after the session has been opened. Sends each stored call that has never succeeded once
// more, with its old id. Then deletes the call, even if it has failed again.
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
