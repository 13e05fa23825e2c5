#pragma once

#include "client/foundation/injection/Object.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

class IIdentityProvider;
class INamedValueService;

// What a report says: who is reported, for what, and what the player has written about it.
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
