#include "client/network/account/RegistrationApi.h"

#include "client/namedvalues/NamedValueKeys.h"
#include "shared/dto/EmptyBody.proto.h"
#include "shared/dto/RegistrationDTO.proto.h"
#include "shared/dto/SetNameDTO.proto.h"

namespace Tallow {

void RegistrationApi::UpdateAliases(const std::string& nickName, const std::string& displayName,
                                    const std::string& avatar) {
    UpdateAliasRequest request;
    request.SetNickName(nickName);
    request.SetDisplayName(displayName);
    request.SetAvatar(avatar);
    const auto call = GameServerCallFactory::Instance<GameServerCall<UpdateAliasRequest, EmptyBody>>(
        UriFor(NamedStrings::UpdateAliasUrl));
    auto& latest = avatar.empty() ? _latestNames : _latestAvatar;
    if (latest) latest->Withdraw();
    latest = call;
    call->Start(request, {}, FailureRoute(), HttpMethod::Post);
}

void RegistrationApi::ClearToSWarningFlag(const std::string& gameContentType) {
    SendWarningFlag(NamedStrings::RemoveToSWarningUrl, gameContentType);
}

void RegistrationApi::AddToSWarningFlag(const std::string& gameContentType) {
    SendWarningFlag(NamedStrings::AddToSWarningUrl, gameContentType);
}

void RegistrationApi::SendWarningFlag(std::string_view endpoint, const std::string& gameContentType) {
    const Uri uri = UriFor(endpoint).WithQueryParams({{"gameContentType", gameContentType}});
    Send<GameServerCall<NullServerRequest, EmptyBody>>(HttpMethod::Post, uri, {});
}

void SetNameApi::CheckSingleName(const std::string& name, Larkhill::Action<bool> completeCallback) {
    using SetNameServerCall = GameServerCall<SetNameRequest, SetNameResponse>;
    SetNameRequest request;
    request.add_request(name);
    Send<SetNameServerCall>(HttpMethod::Post, UriFor(NamedStrings::CheckNameUri), request,
                            [completeCallback](const SetNameServerCall::Response& answer) {
                                completeCallback(answer && !answer->Response().empty() &&
                                                 answer->Response()[0].SetNameRequestSuccess());
                            });
}

}  // namespace Tallow
