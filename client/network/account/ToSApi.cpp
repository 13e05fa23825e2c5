#include "client/network/account/ToSApi.h"

#include "client/namedvalues/NamedValueKeys.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

void ToSApi::SendReport(Larkhill::Action<const ReportReceivedEventArgs&> handler,
                        const ::TosPetitionRequest& report) {
    using PetitionCall = GameServerCall<::TosPetitionRequest, ::TosPetitionResponse>;
    _onReportReceivedByServer = std::move(handler);
    Send<PetitionCall>(HttpMethod::Post, UriFor(NamedStrings::SendPetitionReportUrl), report,
                       [this](const PetitionCall::Response& answer) {
                           if (!answer) return _onReportReceivedByServer({});
                           _onReportReceivedByServer({answer->Message(), answer->Success(), answer->Uuid()});
                       });
}

}  // namespace Tallow
