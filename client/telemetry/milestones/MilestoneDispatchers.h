#pragma once

#include "client/foundation/injection/Object.h"
#include "client/foundation/steps/IInitializable.h"

// Only the older boot starts these.
namespace Tallow {

class AttributionSdkWrapper;
class GameEventManager;
class IBackendAnalyticsWrapper;
class IKestrelMtxTransaction;
class PlantController;
class PlantInfo;
class TutorialEventArgs;

// Tells the analytics of each upgrade of a plant.
class LevelUpBackendTelemetryDispatcher final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void LogEvent(int32_t id, int32_t level, const std::string& type);

  private:
    void HandlePlantUpgradeSuccess(const PlantInfo* plant);
    void HandlePlantUpgradeTacobilitySuccess(const PlantInfo* plant);
    void HandlePlantUpgradePlantFoodSuccess(const PlantInfo* plant);

    PlantController* _plantController = nullptr;
    IBackendAnalyticsWrapper* _analytics = nullptr;
};

// Tells the attribution SDK of the tutorial's end, and of each payment.
class AttributionTelemetryDispatcher final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnTutorialCompleted(const TutorialEventArgs& tutorial);
    void HandleMtxTransactionSuccess(const IKestrelMtxTransaction& transaction);

    GameEventManager* _gameEvents = nullptr;
    AttributionSdkWrapper* _sdk = nullptr;
};

}  // namespace Tallow
