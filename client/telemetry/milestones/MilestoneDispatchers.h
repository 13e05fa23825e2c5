#pragma once

#include "client/foundation/injection/Object.h"
#include "client/foundation/steps/IInitializable.h"

// Dispatchers that only the full boot (`--full`) starts.
namespace Tallow {

class AttributionSdkWrapper;
class GameEventManager;
class IBackendAnalyticsWrapper;
class IKestrelMtxTransaction;
class PlantController;
class PlantInfo;
class TutorialEventArgs;

// Reports each upgrade of a plant to the analytics.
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

// Reports the end of the tutorial and each payment to the attribution SDK.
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
