#include "client/config/overrides/VolatileOverridesService.h"

#include <google/protobuf/util/json_util.h>
#include <stdexcept>
#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/http/NetworkRequestFactory.h"
#include "client/VolatileOverrides.proto.h"

namespace Tallow {

INJECT_FIELDS(VolatileOverridesService, Larkhill::Object, _appSettings, _requestFactory, _coordinator)

void VolatileOverridesService::Initialize(Larkhill::Callback<> onInitialized) {
    RequestVolatileOverrides();
    onInitialized();
}

void VolatileOverridesService::RequestVolatileOverrides() {
    const auto request = _requestFactory->CreateNewNetworkRequest(
        Uri(_appSettings->CdnServerBaseUrl + "/Volatile/VolatileOverrides.json"), HttpMethod::Get);
    request->OnRequestFinished = {this, &VolatileOverridesService::OnRequestFinished};
    _coordinator->Process(request);
}

void VolatileOverridesService::OnRequestFinished(const NetworkResponse& response) {
    if (response.Status != ResponseStatus::Success) return;
    ::VolatileOverrides file;
    if (const auto status = google::protobuf::util::JsonStringToMessage(response.Body, &file); !status.ok())
        return TallowLog::Exception(LogCategory::System, std::invalid_argument(status.ToString()), this);
    _errorDialogOverrides = {file.ErrorDialogOverrides().begin(), file.ErrorDialogOverrides().end()};
}

}  // namespace Tallow
