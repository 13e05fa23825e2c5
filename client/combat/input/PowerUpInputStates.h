#pragma once

#include <vector>

#include "client/combat/input/CombatInputState.h"
#include "client/combat/input/PreviewUnitStateBehaviour.h"

namespace Tallow {

// Plant food is in the hand, and follows a drag.
class PlantFoodInHandState : public CombatInputState {
  protected:
    PlantFoodInHandState(CombatSceneState& scene, std::string_view name);

    void OnEnter() override;
    void OnExit() override;
    UnitPuppet* TakePlantToFeed(Engine::Vector3 world);  // also shows it on the HUD; null if none is there
    // Shows a note and returns true if the last input was refused because the unit is still fed.
    bool TellIfStillFed(int32_t unitId);

    CombatInputActionAudioTracker _action{_scene};

  private:
    void ShowDrag(Engine::Vector3 screen);
};

// Plant food that was taken with its button. A plant, a seed packet or the sun counter can get it.
class PlantFoodInputState final : public PlantFoodInHandState {
  public:
    explicit PlantFoodInputState(CombatSceneState& scene);

  private:
    Tool Holds() const override { return Tool::PlantFood; }
    void HandleBoardTapped(Engine::Vector3 world);
    void FeedHud(Engine::Vector3 world);

    std::vector<Engine::SceneObject*> _uiHits;
};

// This class and the next hold a pickup that lies on the board. They end if the pickup fades.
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
