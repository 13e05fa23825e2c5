#pragma once

#include <vector>

#include "client/combat/input/CombatInputState.h"
#include "client/combat/input/PreviewUnitStateBehaviour.h"

namespace Tallow {

// Base class of the states in which the player holds plant food. The plant food follows a drag.
class PlantFoodInHandState : public CombatInputState {
  protected:
    PlantFoodInHandState(CombatSceneState& scene, std::string_view name);

    void OnEnter() override;
    void OnExit() override;
    // Returns the plant to feed at this position, or null if there is none. Also updates the HUD's tooltip.
    UnitPuppet* TakePlantToFeed(Engine::Vector3 world);
    // If the last input was refused because the unit already has plant food, shows a note and returns true.
    bool TellIfStillFed();

    CombatInputActionAudioTracker _action{_scene};

  private:
    void ShowDrag(Engine::Vector3 screen);
};

// The player has pressed the plant food button, and can now give plant food to a plant, a seed packet or the
// sun counter.
class PlantFoodInputState final : public PlantFoodInHandState {
  public:
    explicit PlantFoodInputState(CombatSceneState& scene);

  private:
    Tool Holds() const override { return Tool::PlantFood; }
    void HandleBoardTapped(Engine::Vector3 world);
    void FeedHud(Engine::Vector3 world);

    std::vector<Engine::SceneObject*> _uiHits;
};

// The player has selected plant food that lies on the board. This state ends if the plant food fades.
class OnBoardPlantFoodBoostSelectedInputState final : public PlantFoodInHandState {
  public:
    explicit OnBoardPlantFoodBoostSelectedInputState(CombatSceneState& scene);

  private:
    Tool Holds() const override { return Tool::BottleFromLawn; }
    void OnUpdate(float deltaTime) override;
    void HandleBoostSelected(InstanceId pickup) { _pickup = pickup; }
    void HandleBoardTapped(Engine::Vector3 world);

    InstanceId _pickup = InstanceId::InvalidId;
};

// The player has selected a boost that lies on the board. This state ends if the boost fades.
class OnBoardInstantUsePlantBoostSelectedInputState final : public CombatInputState {
  public:
    explicit OnBoardInstantUsePlantBoostSelectedInputState(CombatSceneState& scene);

  private:
    void OnEnter() override;
    void OnUpdate(float deltaTime) override;
    void OnExit() override;
    void HandleBoostSelected(InstanceId pickup);
    void HandleBoardTapped(Engine::Vector3 world);

    PreviewUnitStateBehaviour _preview{_scene};
    CombatInputActionAudioTracker _action{_scene};
    InstanceId _pickup = InstanceId::InvalidId;
    UnitId _unitId = UnitId::Invalid;
};

}  // namespace Tallow
