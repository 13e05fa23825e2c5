#pragma once

#include <vector>

#include "client/combat/input/CombatInputState.h"
#include "client/combat/input/PreviewUnitStateBehaviour.h"

namespace Tallow {

class CombatScenePuppets;

// Plant food is in the hand, and follows a drag.
class PlantFoodInHandState : public CombatInputState {
  protected:
    PlantFoodInHandState(CombatSceneState& scene, std::string_view name);

    void OnEnter() override;
    void OnExit() override;
    UnitPuppet* TakePlantToFeed(Engine::Vector3 world);  // tells the HUD of it; none if there is no plant
    bool TellIfStillFed(int32_t unitId);                 // and so the input just sent was refused

    CombatInputActionAudioTracker _action{_scene};

  private:
    void ShowDrag(Engine::Vector3 screen);
};

// From its button: for a plant, a seed packet or the sun counter.
class PlantFoodInputState final : public PlantFoodInHandState {
  public:
    explicit PlantFoodInputState(CombatSceneState& scene);

  private:
    void HandleBoardTapped(Engine::Vector3 world);
    void FeedHud(Engine::Vector3 world);

    std::vector<Engine::SceneObject*> _uiHits;
};

// A pickup of the board that is in the hand. The touch that took it up does not also use it.
struct HeldPickup {
    bool TryTake(InstanceId pickup);  // not while one is held
    bool IsFresh() const;
    bool HasFaded(const CombatScenePuppets& puppets) const;  // nobody can use it any more

    InstanceId Id = InstanceId::InvalidId;
    int64_t Frame = 0;
};

class OnBoardPlantFoodBoostSelectedInputState final : public PlantFoodInHandState {
  public:
    explicit OnBoardPlantFoodBoostSelectedInputState(CombatSceneState& scene);

  private:
    void OnUpdate(float deltaTime) override;
    void OnExit() override;
    void HandleBoostSelected(InstanceId pickup) { _pickup.TryTake(pickup); }
    void HandleBoardTapped(Engine::Vector3 world);

    HeldPickup _pickup;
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
    HeldPickup _pickup;
    UnitId _unitId = UnitId::Invalid;
};

}  // namespace Tallow
