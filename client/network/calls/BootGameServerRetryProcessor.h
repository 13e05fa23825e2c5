#pragma once

#include <memory>
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class GameServerNetworkRequestPersister;
class ServerApiUriProvider;

// A step of the boot, after the session has been opened. The stored calls are those that have never
// succeeded. This step sends each of them one more time, with its old id, and then deletes it, even if it has
// failed again.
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
