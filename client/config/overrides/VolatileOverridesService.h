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

// Downloads the texts for the placeholders of error dialogs, so that they can change without a new build. As
// a step of the boot it starts the download, but does not wait for its end.
class VolatileOverridesService final : public Larkhill::Object,
                                       public IErrorDialogOverrides,
                                       public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void RequestVolatileOverrides();  // starts a download; the old overrides stay until it succeeds

    std::map<std::string, std::string> ErrorDialogOverrides() const override { return _errorDialogOverrides; }

  private:
    void OnRequestFinished(const NetworkResponse& response);

    const IAppSettingsModel* _appSettings = nullptr;
    const INetworkRequestFactory* _requestFactory = nullptr;
    IHttpRequestCoordinator* _coordinator = nullptr;
    std::map<std::string, std::string> _errorDialogOverrides;
};

}  // namespace Tallow
