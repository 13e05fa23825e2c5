#pragma once

#include "client/network/calls/BaseServerApi.h"

namespace Tallow {

class GameApiResponseParser;

// Describes an endpoint of the server that executes a cheat.
struct CheatCall {
    std::string_view NameOfEndpoint;
    HttpMethod Method = HttpMethod::Post;
    bool IsFailureReported = false;  // false: marks failures with DontSendToCrashReport
    bool RequiresAuthentication = false;
    std::optional<float> TimeoutSeconds = {};
};

// Sends cheats through the queue of all requests. Failures go to the error router unless `onFail` is given.
class CheatApi : public BaseServerApi {
    INJECTABLE();

  protected:
    using Message = google::protobuf::MessageLite;

    struct Arguments {
        std::vector<Uri::QueryParam> Query = {};
        const Message* Body = nullptr;
    };

    // Sends a cheat, and passes the message in the response to `onSuccess`. If the response contains no
    // message, `onSuccess` receives an empty one.
    template <class Response>
    void Ask(const CheatCall& call, const Arguments& arguments,
             std::function<void(const Response&)> onSuccess,
             std::optional<GameServerCallBase::OnFail> onFail = {}) {
        const auto pass = [onSuccess](const std::shared_ptr<const Message>& answer) {
            onSuccess(answer ? static_cast<const Response&>(*answer) : Response::default_instance());
        };
        Start(call, arguments, Response::default_instance(), pass, onFail ? *onFail : FailureRoute());
    }

    // Sends a cheat whose response contains the player's state. Calls back once the whole client has received
    // that state.
    void AskForState(const CheatCall& call, const Arguments& arguments, Larkhill::Action<> callback = {});

    GameApiResponseParser* _gameApiResponseParser = nullptr;

  private:
    void Start(const CheatCall& call, const Arguments& arguments, const Message& responseType,
               Larkhill::Action<const std::shared_ptr<const Message>&> onSuccess,
               GameServerCallBase::OnFail onFail);
};

}  // namespace Tallow
