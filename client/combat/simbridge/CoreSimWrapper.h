#pragma once

#include <memory>

#include "client/combat/definition/SimTypes.h"
#include "sim/core/battle/TallowSim.h"

class GameSimDefinition;

namespace Tallow {

// The client's only gateway to a battle's simulation. Each input is handled within its call, including all
// events that it causes. If a listener to one of these events sends another input, that input waits for the
// next tick, unless it is StartSim or SendLossAversionResponse.
class CoreSimWrapper {
  public:
    static constexpr float MaxUpdateDelta = 1.0f / 7;  // in seconds; the rest of a longer frame is dropped

    // Creates a new simulation for the next stage. All subscriptions to the old one end.
    void ResetContext() { _context = Sim::TallowSim::CreateTallowContext(); }
    void StartSim(const GameInitState& initState, std::shared_ptr<const GameSimDefinition> gameDef);
    void Update(float deltaTimeInSeconds, float speedMultiplier);

    Sim::IMessageListener& GetCoreSimMessageListener() const { return _context->Output(); }
    const Sim::ITallowSimContext& PositionProvider() const { return *_context; }
    Sim::ITallowSimContext& ContextOnlyForCheatingAndAutomation() const { return *_context; }
    GameInitState CreateSaveState() const;  // returns the state with which the next stage begins

    Sim::TallowSimErrorCode ValidatePlaceLoadoutUnit(int32_t loadoutIndex, GridCell cell) const;
    Sim::TallowSimErrorCode ValidatePlantPlacement(UnitId unitId, GridCell cell) const;
    Sim::TallowSimErrorCode ValidateInstantUsePlantPlacement(UnitId unitId, GridCell cell) const;

    void PlaceLoadoutUnit(int32_t loadoutIndex, GridCell cell);
    void PlacePlant(UnitId unitId, GridCell cell);
    void PlaceInstantUsePlant(UnitId unitId, GridCell cell);
    void PromotePlant(InstanceId plant);
    void ReclaimPlant(InstanceId plant);
    void MovePlant(InstanceId plant, GridCell cell);
    void SwapPlants(InstanceId a, InstanceId b);
    void CollectSun(InstanceId sun);

    void UsePlantFood(InstanceId plant);
    void UsePlantFoodOnSunMeter();
    void UsePlantFoodOnSeedPacket(UnitId unitId);
    void UsePromotionUseOnSunMeter();
    void UsePromotionUseOnSeedPacket(UnitId unitId);
    void ActivateOnBoardInstantUsePlantBoost(InstanceId boost, GridCell cell);
    void ActivateOnBoardPlantFoodBoost(InstanceId boost, InstanceId plant);

    void SendLossAversionResponse(bool activate);
    void SetBoostUsesRemaining(UnitId boost, int32_t uses);
    void ChangeShovelCooldownState(bool disable);
    void AddPlantFood(int32_t amount);
    void RemovePreviewZombies();
    void FillCascadeMeter();
    void AddUnlimitedResources();

  private:
    template <class Input, class... Values>
    void Send(const Values&... values);

    std::unique_ptr<Sim::ITallowSimContext> _context = Sim::TallowSim::CreateTallowContext();
};

}  // namespace Tallow
