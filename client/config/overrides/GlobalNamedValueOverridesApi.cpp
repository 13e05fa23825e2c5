#include "client/config/overrides/GlobalNamedValueOverridesApi.h"

#include "client/namedvalues/ConfigModel.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "NamedValueOverrides.proto.h"

namespace Tallow {

namespace {

class NamedValueOverridesServerCall final
    : public GameServerCall<NullServerRequest, grovenova::NamedValueOverrides> {
    GameServerCallFlags Flags() const override { return GameServerCallFlags::None; }
};

}  // namespace

INJECT_FIELDS(GlobalNamedValueOverridesApi, BaseServerApi, _configModel)

void GlobalNamedValueOverridesApi::Refresh(Larkhill::Action<> onSuccess) {
    FetchNamedValueOverrides(std::move(onSuccess), FailureRoute());
}

void GlobalNamedValueOverridesApi::RefreshWithoutErrorHandling(Larkhill::Action<> onComplete) {
    FetchNamedValueOverrides(onComplete, [onComplete](const TallowError&) { onComplete(); });
}

void GlobalNamedValueOverridesApi::FetchNamedValueOverrides(Larkhill::Action<> onSuccess,
                                                            GameServerCallBase::OnFail onError) {
    if (_configModel->ReadyState() == ConfigReadyState::Loading)
        return onError(TallowError::Builder(ClientErrorCode::NetworkBusy,
                                            "Already refreshing named value overrides, ignoring"));
    _configModel->SetReadyState(ConfigReadyState::Loading);

    const auto onFetched = [this, onSuccess](const NamedValueOverridesServerCall::Response& overrides) {
        if (overrides) _configModel->SetVersion(overrides->VersionHash());
        _configModel->SetNamedValueOverrides(overrides);
        _configModel->SetReadyState(ConfigReadyState::Ready);
        onSuccess();
    };
    const auto onFailed = [this, onError](const TallowError& error) {
        _configModel->SetReadyState(ConfigReadyState::NotInitialized);
        onError(error);
    };
    GameServerCallFactory::Instance<NamedValueOverridesServerCall>(
        UriFor(NamedStrings::GlobalNamedValueOverridesUrl))
        ->Start({}, onFetched, onFailed, HttpMethod::Get);
}

}  // namespace Tallow
