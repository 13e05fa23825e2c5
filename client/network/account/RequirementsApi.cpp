#include "client/network/account/RequirementsApi.h"

#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/responses/GameApiResponseParser.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/RequirementsDTO.proto.h"
#include "shared/meta/Requirements/Requirement.proto.h"

namespace Tallow {

INJECT_FIELDS(RequirementsApi, BaseServerApi, _gameApiResponseParser)

void RequirementsApi::VerifyRequirements(const RequirementsSet& requirements,
                                         const std::vector<int32_t>& plantTeam,
                                         Larkhill::Action<const IServerNotificationsData&> callback) {
    using VerifyRequirementsServerCall = GameServerCall<VerifyRequirementsRequest, ::GameApiResponse>;
    VerifyRequirementsRequest request;
    *request.MutableRequirements() = requirements;
    request.MutablePlantTeam()->Add(plantTeam.begin(), plantTeam.end());
    Send<VerifyRequirementsServerCall>(
        HttpMethod::Get, UriFor(NamedStrings::VerifyRequirementsUrl), request,
        [this, callback](const VerifyRequirementsServerCall::Response& response) {
            EnqueuePostPropagationEvent([callback, notifications = _gameApiResponseParser->ParseResponse(
                                                       response)] { callback(notifications); });
        });
}

}  // namespace Tallow
