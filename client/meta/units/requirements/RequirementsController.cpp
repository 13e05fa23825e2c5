#include "client/meta/units/requirements/RequirementsController.h"

#include <fmt/format.h>

#include <set>

#include "client/foundation/log/TallowLog.h"
#include "client/meta/units/requirements/RequirementManager.h"
#include "client/network/account/RequirementsApi.h"
#include "shared/meta/Requirements/Requirement.proto.h"

namespace Tallow {

INJECT_FIELDS(RequirementsController, Larkhill::Object, _requirementsApi, _requirementManager)

void RequirementsController::VerifyRequirements(const RequirementsSet& set, const PlantInfos& plantTeam,
                                                Larkhill::Action<const Requirements&> onUnfulfilled) {
    std::vector<int32_t> plantIds;
    for (const PlantInfo* plant : plantTeam)
        plantIds.push_back(plant->UnitId());
    const auto onAnswer = [=, this](const IServerNotificationsData& notifications) {
        onUnfulfilled(GetUnfulfilledRequirements(set, plantTeam, notifications));
    };
    _requirementsApi->VerifyRequirements(set, plantIds, {this, onAnswer});
}

auto RequirementsController::GetUnfulfilledRequirements(const RequirementsSet& set,
                                                        const PlantInfos& plantTeam,
                                                        const IServerNotificationsData& notifications)
    -> Requirements {
    Requirements unfulfilled;
    std::set<int32_t> refusedIds;
    for (const auto* notMet : notifications.FindAllNotifications<RequirementNotMetServerNotificationData>()) {
        refusedIds.insert(notMet->RequirementId);
        if (const auto* requirement =
                _requirementManager->GetLocalizedRequirement(set, notMet->RequirementId))
            unfulfilled.push_back(requirement);
    }
    if (refusedIds.empty()) return unfulfilled;

    const RequirementsFulfilledStatuses own = _requirementManager->AreRequirementsFulfilled(set, plantTeam);
    for (const auto& [id, isFulfilled] : own.AreIndividualRequirementsFulfilled)
        if (isFulfilled == refusedIds.contains(id))
            TallowLog::Error(
                LogCategory::Gameplay,
                fmt::format(
                    "RequirementsController: client and server evaluated requirement with id {} differently",
                    id));
    return unfulfilled;
}

}  // namespace Tallow
