#pragma once

#include "client/network/calls/BaseServerApi.h"

class TosPetitionRequest;

namespace Tallow {

// All is empty and false if the call itself failed.
struct ReportReceivedEventArgs {
    std::string MessageFromServer;
    bool Succeeded = false;
    std::string PetitionUuid;
};

// Sends a player's report about another player or a club.
class ToSApi final : public BaseServerApi {
  public:
    // Only the handler of the latest report hears the answers.
    void SendReport(Larkhill::Action<const ReportReceivedEventArgs&> handler,
                    const ::TosPetitionRequest& report);

  private:
    void OnFail(const TallowError&) override { _onReportReceivedByServer({}); }

    Larkhill::Action<const ReportReceivedEventArgs&> _onReportReceivedByServer;
};

}  // namespace Tallow
