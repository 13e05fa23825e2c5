#include "client/network/account/ToSApi.h"

#include "client/namedvalues/NamedValueKeys.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

void ToSApi::SendReport(const Larkhill::Action<const ReportReceivedEventArgs&>& handler,
                        const ::TosPetitionRequest& report) {
    using PetitionCall = GameServerCall<::TosPetitionRequest, ::TosPetitionResponse>;
    const auto onAnswer = [handler](const PetitionCall::Response& answer) {
        if (!answer) return handler({});
        handler({answer->Message(), answer->Success(), answer->Uuid()});
    };
    const auto onFail = [handler](const TallowError&) { handler({}); };
    GameServerCallFactory::Instance<PetitionCall>(UriFor(NamedStrings::SendPetitionReportUrl))
        ->Start(report, onAnswer, onFail, HttpMethod::Post);
}

}  // namespace Tallow
