#pragma once

#include "client/foundation/events/Action.h"
#include "client/meta/units/plants/PlantInfo.h"
#include "client/network/responses/ServerNotificationsData.h"

class LocalizedRequirement;
class RequirementsSet;

namespace Tallow {

class RequirementManager;
class RequirementsApi;

// No notification of today's protocol becomes one of these.
struct RequirementNotMetServerNotificationData final : IServerNotificationData {
    int32_t RequirementId = 0;
};

// Asks the server, whose word counts, which requirements a team does not meet. Where the client thinks
// otherwise, that is logged.
class RequirementsController final : public Larkhill::Object {
    INJECTABLE();

  public:
    using Requirements = std::vector<const LocalizedRequirement*>;  // they last until the next boot

    // Does not call back after a failure.
    void VerifyRequirements(const RequirementsSet& set, const PlantInfos& plantTeam,
                            Larkhill::Action<const Requirements&> onUnfulfilled);
    Requirements GetUnfulfilledRequirements(const RequirementsSet& set, const PlantInfos& plantTeam,
                                            const IServerNotificationsData& notifications);

  private:
    RequirementsApi* _requirementsApi = nullptr;
    RequirementManager* _requirementManager = nullptr;
};

}  // namespace Tallow
