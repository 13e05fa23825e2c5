#pragma once

#include "client/foundation/events/Action.h"
#include "client/meta/units/plants/PlantInfo.h"
#include "client/network/responses/ServerNotificationsData.h"

class LocalizedRequirement;
class RequirementsSet;

namespace Tallow {

class RequirementManager;
class RequirementsApi;

// The server's message that a requirement is not met. The current protocol never creates one.
struct RequirementNotMetServerNotificationData final : IServerNotificationData {
    int32_t RequirementId = 0;
};

// Asks the server which requirements a team does not meet. If there are any, and the client's own check
// differs, logs an error, but returns the server's result.
class RequirementsController final : public Larkhill::Object {
    INJECTABLE();

  public:
    using Requirements = std::vector<const LocalizedRequirement*>;  // valid until the next boot

    // Asks the server, and calls back with the requirements that the team does not meet. With the current
    // protocol, the list is always empty. If the request fails, calls back only if a retry succeeds.
    void VerifyRequirements(const RequirementsSet& set, const PlantInfos& plantTeam,
                            Larkhill::Action<const Requirements&> onUnfulfilled);
    Requirements GetUnfulfilledRequirements(const RequirementsSet& set, const PlantInfos& plantTeam,
                                            const IServerNotificationsData& notifications);

  private:
    RequirementsApi* _requirementsApi = nullptr;
    RequirementManager* _requirementManager = nullptr;
};

}  // namespace Tallow
