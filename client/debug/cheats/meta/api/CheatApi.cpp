#include "client/debug/cheats/meta/api/CheatApi.h"

#include "client/network/responses/GameApiResponseParser.h"
#include "shared/dto/GameApiResponse.proto.h"

namespace Tallow {

namespace {

class CheatServerCall final : public GameServerCallBase {
  public:
    using GameServerCallBase::StartCall;

    CheatCall Row;

  private:
    GameServerCallFlags Flags() const override {
        using enum GameServerCallFlags;
        return Row.RequiresAuthentication ? RequiresAuthentication | RequiresSessionToken
                                          : RequiresSessionToken;
    }
    void MarkupError(TallowError::ErrorBuilder& error) const override {
        if (!Row.IsFailureReported) error.SetFlag(TallowErrorFlags::DontSendToCrashReport);
    }
};

}  // namespace

INJECT_FIELDS(CheatApi, BaseServerApi, _gameApiResponseParser)

void CheatApi::AskForState(const CheatCall& call, const Arguments& arguments, Larkhill::Action<> callback) {
    Ask<::GameApiResponse>(call, arguments, [this, callback](const ::GameApiResponse& response) {
        _gameApiResponseParser->ParseResponse(std::make_shared<::GameApiResponse>(response));
        EnqueuePostPropagationEvent([callback] { callback(); });
    });
}

void CheatApi::Start(const CheatCall& call, const Arguments& arguments, const Message& responseType,
                     Larkhill::Action<const std::shared_ptr<const Message>&> onSuccess,
                     GameServerCallBase::OnFail onFail) {
    const Uri uri = UriFor(call.NameOfEndpoint);
    const auto serverCall = std::make_shared<CheatServerCall>();
    serverCall->Row = call;
    serverCall->Initialize(arguments.Query.empty() ? uri : uri.WithQueryParams(arguments.Query), {});
    if (call.TimeoutSeconds) serverCall->SetNetworkRequestTimeoutOverrideSeconds(*call.TimeoutSeconds);

    std::optional<std::string> payload;
    if (arguments.Body) payload = arguments.Body->SerializeAsString();
    const auto onlyTheMessage = [onSuccess](const auto& message, const NetworkResponse&) {
        onSuccess(message);
    };
    serverCall->StartCall(std::move(payload), &responseType, onlyTheMessage, std::move(onFail), call.Method,
                          GameServerRetryPersistenceStrategy::PersistIfNotGet);
}

}  // namespace Tallow
