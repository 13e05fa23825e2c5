#pragma once

#include "client/foundation/injection/Object.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

class IIdentityProvider;
class INamedValueService;

// What a report's screen knows.
struct PetitionReportArgs {
    std::string TargetUserId, TargetPersonaName, ContentText;
    ::ComplainType ComplainType{};
    ::ContentType ContentType{};
    ::GameContentType GameContentType{};
    std::string Subject, ContentUrl, CustomArgs, GuildId;
};

// Writes the player's report about another player.
class PetitionReportFactory final : public Larkhill::Object {
    INJECTABLE();

  public:
    TosPetitionRequest CreateReport(const PetitionReportArgs& petitionArgs) const;

  private:
    const IIdentityProvider* _identityProvider = nullptr;
    const INamedValueService* _namedValues = nullptr;
};

}  // namespace Tallow
