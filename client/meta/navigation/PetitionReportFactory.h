#pragma once

#include "client/foundation/injection/Object.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

class IIdentityProvider;
class INamedValueService;

// What the player has entered on the screen for reporting another player.
struct PetitionReportArgs {
    std::string TargetUserId, TargetPersonaName, ContentText;
    ::ComplainType ComplainType{};
    ::ContentType ContentType{};
    ::GameContentType GameContentType{};
    std::string Subject, ContentUrl, CustomArgs, GuildId;
};

// Creates the request that reports another player.
class PetitionReportFactory final : public Larkhill::Object {
    INJECTABLE();

  public:
    TosPetitionRequest CreateReport(const PetitionReportArgs& petitionArgs) const;

  private:
    const IIdentityProvider* _identityProvider = nullptr;
    const INamedValueService* _namedValues = nullptr;
};

}  // namespace Tallow
