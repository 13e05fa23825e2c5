#pragma once

#include "client/foundation/propagation/PostDataPropagationEventDispatcher.h"
#include "client/network/calls/GameServerCall.h"

namespace Tallow {

class IErrorRouter;
class ServerApiUriProvider;

// The base of the classes through which features talk to the game server:
//
//     Send<GameServerCall<SetNameRequest, SetNameResponse>>(
//         HttpMethod::Post, UriFor(NamedStrings::CheckNameUri), request, [](const auto& response) { ... });
class BaseServerApi : public PostDataPropagationEventDispatcher {
    INJECTABLE();

  protected:
    Uri UriFor(std::string_view nameOfEndpoint) const;
    Uri UriFor(std::string_view nameOfEndpoint, std::string_view appendToUri) const;
    virtual void OnFail(const TallowError& error);  // passes the error to the error router

    // Sends a call whose failures go to OnFail. Unless the call is a GET, it is also stored on the disk, so
    // that the next boot can send it again if it has not succeeded.
    template <class Call>
    void Send(HttpMethod method, const Uri& uri, const typename Call::Request& request,
              typename Call::OnSuccess onSuccess = {}, const GameServerCallContext& context = {}) {
        GameServerCallFactory::Instance<Call>(uri, context)
            ->Start(request, std::move(onSuccess), FailureRoute(), method);
    }
    GameServerCallBase::OnFail FailureRoute() { return {this, &BaseServerApi::OnFail}; }

  private:
    Larkhill::Provider<IErrorRouter> _errorRouter;
    ServerApiUriProvider* _uriProvider = nullptr;
};

}  // namespace Tallow
