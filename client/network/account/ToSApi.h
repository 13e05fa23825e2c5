#pragma once

#include "client/network/calls/BaseServerApi.h"

class TosPetitionRequest;

namespace Tallow {

// The server's answer to a report. If the call itself has failed, the texts are empty and Succeeded is false.
struct ReportReceivedEventArgs {
    std::string MessageFromServer;
    bool Succeeded = false;
    std::string PetitionUuid;
};

// Sends a player's report about another player or a club.
class ToSApi final : public BaseServerApi {
  public:
    // Sends the report, and passes the server's answer to `handler`.
    void SendReport(const Larkhill::Action<const ReportReceivedEventArgs&>& handler,
                    const ::TosPetitionRequest& report);
};

}  // namespace Tallow
