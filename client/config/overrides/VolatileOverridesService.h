#pragma once

#include <map>
#include <string>
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class IAppSettingsModel;
class IHttpRequestCoordinator;
class INetworkRequestFactory;
struct NetworkResponse;

// Texts for the placeholders of error dialogs, which can change without a new build. As a step of the boot it
// asks for them and does not wait.
class VolatileOverridesService final : public Larkhill::Object,
                                       public IErrorDialogOverrides,
                                       public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void RequestVolatileOverrides();  // what it has stays until a good file comes

    std::map<std::string, std::string> ErrorDialogOverrides() const override { return _errorDialogOverrides; }

  private:
    void OnRequestFinished(const NetworkResponse& response);

    const IAppSettingsModel* _appSettings = nullptr;
    const INetworkRequestFactory* _requestFactory = nullptr;
    IHttpRequestCoordinator* _coordinator = nullptr;
    std::map<std::string, std::string> _errorDialogOverrides;
};

}  // namespace Tallow
