#pragma once

#include <memory>
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class GameServerNetworkRequestPersister;
class ServerApiUriProvider;

// A step of the boot, after the session has been opened: sends once more, under their old ids, the calls that
// never had a successful answer, and forgets each whatever comes of it.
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
