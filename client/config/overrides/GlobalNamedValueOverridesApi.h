#pragma once

#include "client/network/calls/BaseServerApi.h"

namespace Tallow {

class ConfigModel;

// Fetches the server's overrides of named values into the config model. A call during another fetch fails
// with NetworkBusy.
class GlobalNamedValueOverridesApi final : public BaseServerApi {
    INJECTABLE();

  public:
    void Refresh(Larkhill::Action<> onSuccess);  // failures go to the error router
    // Ignores failures: `onComplete` is called even if the fetch has failed.
    void RefreshWithoutErrorHandling(Larkhill::Action<> onComplete);

  private:
    void FetchNamedValueOverrides(Larkhill::Action<> onSuccess, GameServerCallBase::OnFail onError);

    ConfigModel* _configModel = nullptr;
};

}  // namespace Tallow
