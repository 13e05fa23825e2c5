#pragma once

#include "client/combat/input/CombatInputState.h"
#include "client/combat/input/PreviewUnitStateBehaviour.h"
#include "client/foundation/events/GameEvents.h"

namespace Tallow {

enum class SeedPacketInputType { Tap, Drag };

// Tracks the selected seed packet. Broadcasts the index of each newly selected packet, or -1 if no packet is
// selected. CombatInputRootState subscribes to this event.
class SeedPacketInputRootState final : public CombatInputState {
  public:
    explicit SeedPacketInputRootState(CombatSceneState& scene)
        : CombatInputState(scene, "SeedPacketInputRoot") {}

    void InterpretSeedPacketInteraction(const GameEvents::Combat::SeedPacketClickedArgs& args,
                                        SeedPacketInputType inputType);
    void TransitionToDefaultState();

  private:
    void OnEnter() override { Deselect(); }
    void Deselect();
};

// A seed packet is pressed: the zombies show how well its plant would do against them.
class LoadoutUnitPressedInputState final : public CombatInputState {
  public:
    explicit LoadoutUnitPressedInputState(CombatSceneState& scene);

  private:
    void OnExit() override { _context.DamageTypePreviewer->HidePreviewAfterDelay(); }
    void HandleDown(int32_t loadoutIndex);
};

// A packet is chosen: the next touch on the board plants it.
class LoadoutUnitSelectedInputState final : public CombatInputState {
  public:
    explicit LoadoutUnitSelectedInputState(CombatSceneState& scene);

  private:
    void OnEnter() override;
    void OnUpdate(float deltaTime) override { _preview.OnUpdate(deltaTime); }
    void OnExit() override;
    void ToggleSelectedLoadoutItemId(int32_t loadoutIndex);
    void PlacePlantOnBoard(Engine::Vector3 world);

    PreviewUnitStateBehaviour _preview{_scene};
    int32_t _selectedIndex = -1;
};

// A boost is chosen: the next touch on the board uses it, even on a cell that already has a plant.
class InstantUsePlantSelectedInputState final : public CombatInputState {
  public:
    explicit InstantUsePlantSelectedInputState(CombatSceneState& scene);

  private:
    void OnEnter() override;
    void OnUpdate(float deltaTime) override { _preview.OnUpdate(deltaTime); }
    void OnExit() override;
    void ChangeSelectedItem(int32_t slot);
    void PlacePlantOnBoard(Engine::Vector3 world);

    PreviewUnitStateBehaviour _preview{_scene};
    CombatInputActionAudioTracker _action{_scene};
    UnitId _selectedUnitId = UnitId::Invalid;
};

}  // namespace Tallow
