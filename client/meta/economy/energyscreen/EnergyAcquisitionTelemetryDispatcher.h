/*
 * Three private handlers feed one LogChoice and differ only in the option they pass. Nothing is
 * reported until Initialize has subscribed them.
 */
#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class GameEventManager;

// Reports what a player who was out of energy chose.
class EnergyAcquisitionTelemetryDispatcher final : public BaseTelemetryDispatcher, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnEnergyPurchased(std::string_view energyType) { LogChoice(energyType, "Gems"); }
    void OnEnergyAdWatch(std::string_view energyType) { LogChoice(energyType, "Ads"); }
    void OnCancelled(std::string_view energyType) { LogChoice(energyType, "Cancel"); }
    void LogChoice(std::string_view energyType, const char* option);

    // Filled in by injection. Initialize uses it without a null check, so injection has to come
    // first.
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
