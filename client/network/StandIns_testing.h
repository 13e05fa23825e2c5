#pragma once

#include "client/foundation/injection/Module.h"
#include "client/network/calls/NetworkCallQueuer.h"
#include "client/network/http/NetworkRequestFactory.h"

namespace Tallow {

// Runs every call at once, without queueing or deferring it.
class NetworkCallQueuerTestStandIn final : public NetworkCallQueuer {
  public:
    void Queue(const Call& call) override { call->ActionToInvoke(); }
    void TakeSlot(const Call&, Larkhill::Callback<> onTaken) override { onTaken(); }
    void ActionComplete(const IQueueable&) override {}
    void ReleaseSlot(const IQueueable&) override {}
    void Defer(const Call&) override {}
};

// Makes requests that give up soon: each attempt may take one second, and there is one retry.
class NetworkRequestFactoryTestStandIn final : public Larkhill::Object, public INetworkRequestFactory {
  public:
    std::shared_ptr<NetworkRequest> CreateNewNetworkRequest(
        const Uri& uri, HttpMethod method, std::optional<std::string> payload) const override {
        auto request = std::make_shared<NetworkRequest>(uri);
        request->Method = method;
        request->Payload = std::move(payload);
        request->MaxRetries = request->MaxRetriesPlayerInitiated = 1;
        request->RequestTimeout = request->ConnectTimeout = TimeSpan::FromSeconds(1);
        return request;
    }

    std::shared_ptr<NetworkRequest> CreateNewDownloadNetworkRequest(
        const Uri& uri, std::string fullDestinationPath) const override {
        auto request = CreateNewNetworkRequest(uri, HttpMethod::Get, std::nullopt);
        request->FullDestinationPath = std::move(fullDestinationPath);
        return request;
    }
};

// Replaces the NetworkCallQueuer and the INetworkRequestFactory of the game with the stand-ins of this file.
class NetworkStandInsModule final : public Larkhill::Module {
    class Bindings final : public Larkhill::Module {
        void Configure() override {
            BindInterfaceFromTo<NetworkCallQueuer, NetworkCallQueuerTestStandIn>();
            BindInterfaceFromTo<INetworkRequestFactory, NetworkRequestFactoryTestStandIn>();
        }
    };

    // Installs the bindings as a module of their own. That module is configured after the NetworkModule, so
    // its bindings replace those of the NetworkModule.
    void Configure() override { Install<Bindings>(); }
};

}  // namespace Tallow
