/*
 * Connects the combat model to the tutorial's scripts from RegisterCombatEvents until
 * UnregisterCombatEvents. In between, each private handler answers one signal of the model, and
 * Tell and AliasInCapitals build what is sent.
 */
#pragma once

#include <string>
#include <vector>

#include "client/foundation/events/Event.h"

namespace Tallow {

class BattleDataController;
class CombatGuiModel;
class GameDataModelProvider;
class ITutorialScriptManager;
class IUiAllowDenyListSystem;
struct PlantFoodUsedArgs;

// Turns what happens in a battle into triggers and events for the tutorial's scripts.
class TutorialCombatEventListener final : public Larkhill::Object {
    INJECTABLE();

  public:
    void RegisterCombatEvents();
    // Ending the handle stops all the subscriptions at once, so none has to be removed by name.
    void UnregisterCombatEvents() { _activeHandle.End(); }
    Larkhill::ObjectHandle ActiveHandle() const override { return _activeHandle.Of(this); }

  private:
    void Tell(std::string_view triggerId, std::string_view eventId);
    std::string AliasInCapitals(int32_t unitId) const;

    void OnStageCombatStarted();
    void OnStageEnded();
    void OnPlantUsed(int32_t unitId);
    void OnPlantDied(int32_t unitId);
    void OnPlantPromoted(int32_t unitId);
    void OnPlantFoodValueChanged();
    // The arguments are ignored, so scripts cannot tell which plant was fed.
    void OnPlantFoodUsed(const PlantFoodUsedArgs&) { Tell("PlantFoodUsed", "PLANT_FOOD_USED"); }
    void OnStartedMovingPlant() { Tell("PlantMoved", "PLANT_MOVED"); }
    void OnSunCountChanged(int32_t newCount);
    void OnSunCollected();
    void OnReclaimedPlant(int32_t);

    ITutorialScriptManager* _scripts = nullptr;
    CombatGuiModel* _combatGuiModel = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    IUiAllowDenyListSystem* _allowDenyList = nullptr;
    Larkhill::Provider<BattleDataController> _battleDataController;
    // Mutable because ActiveHandle is const but hands out handles from it.
    mutable Larkhill::HandleSource _activeHandle;
    // Kept up to date on falls as well, since only a rise against this value fires
    // PlantFoodEarned.
    int32_t _plantFoodUses = 0;  // how often the player can use plant food now
};

}  // namespace Tallow
