#pragma once

#include "client/combat/input/CombatInputState.h"
#include "client/combat/input/PlantPuppetMover.h"

namespace Tallow {

// The move mode before the player has chosen a plant. If the player touches a plant, passes the touch on to
// the state that picks the plant up.
class MovePlantWaitingForInputState final : public CombatInputState {
  public:
    MovePlantWaitingForInputState(CombatSceneState& scene, AbstractState& parent);

  private:
    void OnEnter() override { _context.PlaySound(&CombatSoundIds::ActivateMove); }
    void PassOn(Transition transition, InputEvent event, Vector3 world);

    AbstractState& _parent;
};

// Base class of the states in which the player has selected a plant on the board, and can move it.
class PlantOnBoardSelectedState : public CombatInputState {
  protected:
    PlantOnBoardSelectedState(CombatSceneState& scene, std::string_view name);

    void OnEnter() override;
    void OnExit() override;
    void Select(Vector3 world);
    // Moves the selected plant to this position. If another plant stands there, swaps the two plants.
    void Drop(Vector3 world);

    PlantPuppetMover _mover{_scene};

  private:
    void PreviewMove(Vector3 screen) { _mover.PreviewMove(ToWorld(screen)); }
};

class PlantOnBoardSelectedWithTapInputState final : public PlantOnBoardSelectedState {
  public:
    explicit PlantOnBoardSelectedWithTapInputState(CombatSceneState& scene);

  private:
    void HandleBoardTapped(Vector3 world);
};

class PlantOnBoardSelectedWithDragInputState final : public PlantOnBoardSelectedState {
  public:
    explicit PlantOnBoardSelectedWithDragInputState(CombatSceneState& scene);

  private:
    void OnEnter() override;
    void HandleDragEnd(Vector3 screen);
};

// Lets the player move and swap plants in the wave break. Completes as soon as one of its children does.
class MovePlantInputState final : public CombatInputState {
  public:
    explicit MovePlantInputState(CombatSceneState& scene);

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnChildCompleted();

    MovePlantWaitingForInputState _waiting{_scene, *this};
    PlantOnBoardSelectedWithTapInputState _selectedWithTap{_scene};
    PlantOnBoardSelectedWithDragInputState _selectedWithDrag{_scene};
    bool _tookAction = false;
};

// The shovel is in the hand: a tap on a plant removes it.
class ReclaimPlantInputState final : public CombatInputState {
  public:
    explicit ReclaimPlantInputState(CombatSceneState& scene);

  private:
    Tool Holds() const override { return Tool::Shovel; }
    void OnEnter() override;
    void OnExit() override;
    void ShowDrag(Vector3 screen);
    void UpdateHoverData(Vector3 world);
    void HandleBoardTapped(Vector3 world);

    CombatInputActionAudioTracker _action{_scene};
};

}  // namespace Tallow
