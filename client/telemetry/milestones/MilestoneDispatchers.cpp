#include "client/telemetry/milestones/MilestoneDispatchers.h"

#include <strings.h>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/store/mtx/KestrelMtxTransaction.h"
#include "client/meta/tutorial/scripts/TutorialEventArgs.h"
#include "client/meta/units/plants/PlantController.h"
#include "client/meta/units/plants/PlantInfo.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"

namespace Tallow {

INJECT_FIELDS(LevelUpBackendTelemetryDispatcher, Larkhill::Object, _plantController, _analytics)

void LevelUpBackendTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = LevelUpBackendTelemetryDispatcher;
    Larkhill::Subscribe<&Self::HandlePlantUpgradeSuccess>(_plantController->PlantUpgradeSuccess, this);
    Larkhill::Subscribe<&Self::HandlePlantUpgradeTacobilitySuccess>(
        _plantController->PlantUpgradeTacobilitySuccess, this);
    Larkhill::Subscribe<&Self::HandlePlantUpgradePlantFoodSuccess>(
        _plantController->PlantUpgradePlantFoodSuccess, this);
    onInitialized();
}

void LevelUpBackendTelemetryDispatcher::LogEvent(int32_t id, int32_t level, const std::string& type) {
    using Sdk = Backend::Analytics;
    _analytics->LogEvent(
        Sdk::kEventLevelUp,
        {{Sdk::kParameterCharacter, std::to_string(id)}, {Sdk::kParameterLevel, level}, {"type", type}});
}

void LevelUpBackendTelemetryDispatcher::HandlePlantUpgradeSuccess(const PlantInfo* plant) {
    if (plant) LogEvent(plant->UnitId(), plant->CurrentLevel(), "standard");
}

void LevelUpBackendTelemetryDispatcher::HandlePlantUpgradeTacobilitySuccess(const PlantInfo* plant) {
    if (plant) LogEvent(plant->UnitId(), plant->TacobilityLevelInfo.CurrentLevel(), "tacobility");
}

void LevelUpBackendTelemetryDispatcher::HandlePlantUpgradePlantFoodSuccess(const PlantInfo* plant) {
    if (plant) LogEvent(plant->UnitId(), plant->PlantFoodLevelInfo.CurrentLevel(), "plant_food");
}

INJECT_FIELDS(AttributionTelemetryDispatcher, Larkhill::Object, _gameEvents, _sdk)

void AttributionTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = AttributionTelemetryDispatcher;
    Subscribe<&Self::HandleMtxTransactionSuccess>(_gameEvents, GameEvents::Mtx::OnMtxTransactionSuccess,
                                                  this);
    Subscribe<&Self::OnTutorialCompleted>(_gameEvents, GameEvents::Application::TutorialCompleted, this);
    onInitialized();
}

void AttributionTelemetryDispatcher::OnTutorialCompleted(const TutorialEventArgs& tutorial) {
    if (strcasecmp(tutorial.TutorialId.c_str(), AttributionSdkConstants::EndOfFtueTutorialId) == 0)
        _sdk->ReportEvent(AttributionTutorialCompleteEvent());
}

void AttributionTelemetryDispatcher::HandleMtxTransactionSuccess(const IKestrelMtxTransaction& transaction) {
    _sdk->ReportRevenue(
        {transaction.GetCurrencyCode(), transaction.GetPriceDecimal(), transaction.GetItemSku()});
}

}  // namespace Tallow
