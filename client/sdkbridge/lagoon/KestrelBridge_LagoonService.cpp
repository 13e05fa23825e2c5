#include "client/sdkbridge/lagoon/KestrelBridge_LagoonService.h"

#include <cstddef>

#include "client/sdkbridge/core/Receive.h"

namespace Tallow::KestrelBridge_LagoonService {

static_assert(sizeof(AssetResolution) == 8 && offsetof(AssetResolution, height) == 4);

namespace {

using Provider = KestrelBridge_LagoonActionProvider;
using ActionEvent = KestrelBridge_LagoonAction::Event;
using Serve = void (*)(Provider&, const LagoonActionHandle&, KestrelNativeRequest* token);
using ProviderCall = Larkhill::Action<Serve, const LagoonActionHandle&, KestrelNativeRequest*>;

HeldPointer<KestrelNativeError> HoldOrNone(const KestrelErrorHandle& error) {
    return error ? Hold(*error) : HeldPointer<KestrelNativeError>();
}

void ServeLoad(Provider& provider, const LagoonActionHandle& action, KestrelNativeRequest* token) {
    provider.Load(action, [token, isLoaded = false](const KestrelErrorHandle& error) mutable {
        if (!std::exchange(isLoaded, true))
            sdk.LagoonActionProvider_CallLoadCallback(HoldOrNone(error), token);
    });
}

void ServeRun(Provider& provider, const LagoonActionHandle& action, KestrelNativeRequest* token) {
    provider.Run(
        action, [token, isFinished = false](ActionEvent event, const KestrelErrorHandle& error) mutable {
            if (isFinished) return;
            isFinished = event == ActionEvent::FINISHED;
            sdk.LagoonActionProvider_CallRunCallback(static_cast<uint32_t>(event), HoldOrNone(error), token);
        });
}

template <Serve serve>
void OnProviderCall(KestrelNativeLagoonAction* pointer, void* data, KestrelNativeRequest* token) {
    const auto action = std::make_shared<KestrelBridge_LagoonAction>(pointer);
    KestrelBridge_CallbackHelper::RunOnMainThread(
        data, [action, token](void* kept) { (*static_cast<ProviderCall*>(kept))(serve, action, token); });
}

}  // namespace

void setEnvironment(const std::string& environment) { sdk.LagoonService_SetEnvironment(environment.c_str()); }

void SetGovernanceId(const std::string& governanceId) {
    sdk.LagoonService_SetGovernanceId(governanceId.c_str());
}

void RegisterProvider(const std::string& actionType, const OptionalText& actionSubType, Provider& provider) {
    ProviderCall call(
        &provider, [&provider](Serve serve, const LagoonActionHandle& action, KestrelNativeRequest* token) {
            serve(provider, action, token);
        });
    void* data = Keep(call);
    sdk.LagoonService_RegisterProvider(actionType.c_str(), actionSubType.c_str(), OnProviderCall<ServeLoad>,
                                       data, OnProviderCall<ServeRun>, data);
}

void RequestTriggers(const std::vector<std::string>& triggerIds, const KestrelTextMap& gameVariables,
                     const std::vector<AssetResolution>& assetResolutions, RequestCallback callback) {
    sdk.LagoonService_RequestTriggers(MarshalUtility::ConvertArrayToPtr(triggerIds),
                                      MarshalUtility::ConvertDictionaryToMap(gameVariables),
                                      assetResolutions.data(), static_cast<int32_t>(assetResolutions.size()),
                                      Receive<RequestCallback>, Keep(callback));
}

void RequestTrigger(const std::string& triggerId, const KestrelTextMap& gameVariables,
                    AssetResolution assetResolution, RequestCallback callback) {
    RequestTriggers({triggerId}, gameVariables, {assetResolution}, std::move(callback));
}

}  // namespace Tallow::KestrelBridge_LagoonService
