#pragma once

#include "client/network/calls/BaseServerApi.h"

namespace Tallow {

class ConfigModel;

// Fetches the server's overrides of named values into the config model. To ask while a fetch is under way is
// an error.
class GlobalNamedValueOverridesApi final : public BaseServerApi {
    INJECTABLE();

  public:
    void Refresh(Larkhill::Action<> onSuccess);                       // failures go to the error router
    void RefreshWithoutErrorHandling(Larkhill::Action<> onComplete);  // whatever came of it

  private:
    void FetchNamedValueOverrides(Larkhill::Action<> onSuccess, GameServerCallBase::OnFail onError);

    ConfigModel* _configModel = nullptr;
};

}  // namespace Tallow
