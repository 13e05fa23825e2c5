#pragma once

#include <initializer_list>

#include "client/combat/session/CombatSceneState.h"
#include "engine/math/Vector3.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"

namespace Tallow {

class UnitPuppet;
struct CombatUnitSelectionData;

enum class CombatInputStateTransitions : int32_t {
    LoadoutItemSelected = 0,
    MovePlantMode = 1,
    PromotePlantMode = 2,
    ReclaimPlantMode = 3,
    PlantOnBoardSelectedWithDrag = 5,
    PlantOnBoardSelectedWithTap = 6,
    PlantFoodMode = 8,
    WaveBreakInput = 9,
    GameplayInput = 10,
    DisableInput = 11,
    UnlimitedResourcesMode = 12,
    CheatItemSelected = 13,
    CheatGrantEnemyImmunity = 14,
    CheatRemoveUnit = 15,
    InstantUsePlantSelected = 16,
    EstablishingShotsInput = 17,
    CheatModifyUnitStat = 18,
    LoadoutItemPressed = 19,
    OnBoardInstantUsePlantBoostSelected = 20,
    OnBoardPlantFoodBoostSelected = 21,
};

// Each input event, with the type of its argument.
enum class CombatInputStateEvents : int32_t {
    LoadoutItemSelected = 0,    // int32_t: the index of a packet or a boost, or -1
    CheatItemSelected = 1,      // CheatUnitSelectedEventArgs
    BoardTapped = 2,            // Vector3: the position in the world
    BoardDragBegin = 3,         // Vector3: the position in the world
    CheatUnitStatSelected = 4,  // CheatUnitStatSelectedEventArgs
    LoadoutItemDown = 5,        // int32_t: the index of a packet
    OnBoardBoostSelected = 6,   // InstanceId
    Dragged = 7,                // Vector3: the position on the screen
    DragEnded = 8,              // no argument: hide what has followed the drag
};

// A state of a battle's input. Decides what a touch on the board does.
class CombatInputState : public AbstractState {
  public:
    CombatInputState(CombatSceneState& scene, std::string_view name)
        : _scene(scene), _context(scene.Context()), _combatModel(_context.CombatModel), _name(name) {}

    std::string_view Name() const final { return _name; }

  protected:
    using Transition = CombatInputStateTransitions;
    using InputEvent = CombatInputStateEvents;

    template <class Self, class Argument>
    void HandleEvent(InputEvent event, void (Self::*handler)(Argument)) {
        RegisterEvent<Argument>(
            event, [this, handler](Argument argument) { (static_cast<Self*>(this)->*handler)(argument); });
    }

    // The tools that the player can hold, and use on a plant that is already on the board.
    enum class Tool { None, PlantFood, BottleFromLawn, Shovel };
    virtual Tool Holds() const;  // returns the tool of the active child by default

    Engine::Vector3 ToWorld(Engine::Vector3 screen) const;
    Engine::Vector3 PlaceTouched(Engine::Vector3 screen) const;  // returns the position in the world
    Engine::Vector3 ToScreen(Engine::Vector3 world) const;
    // Returns the position of the plant whose sprites cover the point, or else the point itself. Use the
    // result for everything that a touch does to a plant on the board.
    Engine::Vector3 AimAtPlant(Engine::Vector3 world) const;
    UnitPuppet* PlantAt(Engine::Vector3 world) const;
    CombatUnitSelectionData SelectionAt(Engine::Vector3 world) const;  // empty if no plant stands there
    // Shows a note below the unit's name. The note fades away or, if `stays` is true, is shown until the
    // input mode ends.
    void TellAbout(int32_t unitId, const std::string& noteLocKey, bool stays = false) const;

    CombatSceneState& _scene;
    CombatSceneStateContext& _context;
    CombatGuiModel& _combatModel;

  private:
    std::string_view _name;
};

// Tracks whether an input mode led to an action that the simulation accepted. If there was none, End can play
// a sound.
class CombatInputActionAudioTracker final : public Sim::Subscriber {
  public:
    explicit CombatInputActionAudioTracker(CombatSceneState& combatScene) : _combatScene(combatScene) {}

    void Begin();
    // Notes that the player has acted. Call this before you send the input to the simulation: if the
    // simulation refuses the input, the note is deleted.
    void SetTookAction();
    Sim::TallowSimErrorCode Refusal() const { return _refusal; }  // None if the input was accepted
    // Returns true if the player has acted, and the simulation accepted the input.
    bool End();
    // Like End(), but also plays cancelSound if no action was accepted.
    void End(TallowAudioEvent CombatSoundIds::* cancelSound);

  private:
    void OnSimError(const Sim::SimErrorEventArgs& error);

    CombatSceneState& _combatScene;
    bool _tookAction = false;
    Sim::TallowSimErrorCode _refusal = Sim::TallowSimErrorCode::None;
};

}  // namespace Tallow
