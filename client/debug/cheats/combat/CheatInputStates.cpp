#include "client/debug/cheats/combat/CheatInputStates.h"

#include <fmt/format.h>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/input/CombatInputRootState.h"
#include "client/combat/input/PreviewUnitStateBehaviour.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/debug/cheats/combat/views/CombatDebugView.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

namespace {

struct CheatUnitSelectedEventArgs {
    int32_t UnitId = -1, Level = 1;
};

struct CheatUnitStatSelectedEventArgs {
    StatType Stat{};
    int32_t Value = 0;
};

class CheatSpawnUnitSelectedInputState final : public CombatInputState {
  public:
    explicit CheatSpawnUnitSelectedInputState(CombatSceneState& scene)
        : CombatInputState(scene, "CheatSpawnUnitSelected") {
        HandleEvent(InputEvent::BoardTapped, &CheatSpawnUnitSelectedInputState::HandleBoardTapped);
        HandleEvent(InputEvent::CheatItemSelected, &CheatSpawnUnitSelectedInputState::SelectUnitToCheatSpawn);
        RegisterEvent<Vector3>(InputEvent::Dragged, [this](Vector3 screen) { _preview.Move(screen); });
    }

  private:
    void OnUpdate(float deltaTime) override { _preview.OnUpdate(deltaTime); }

    void OnExit() override {
        _preview.OnExit();
        _banner.Hide();
    }

    void SelectUnitToCheatSpawn(CheatUnitSelectedEventArgs selected) {
        _selected = selected;
        _banner.Show("Cheat spawning " + _context.DefinitionData.GetUnit(selected.UnitId).Name());
        _preview.SetSelectedUnit(selected.UnitId, -1);
    }

    void HandleBoardTapped(Vector3 world) {
        GridCell cell;
        if (BoardPositionUtils::IsWorldPositionOnBoard(world) &&
            _context.Puppets->CanPlaceUnitIdAtPosition(_selected.UnitId, world, cell))
            _scene.CheatCoreSim().SpawnUnit(_selected.UnitId, cell, _selected.Level);
        if (IsActive()) NotifySelfComplete();
    }

    PreviewUnitStateBehaviour _preview{_scene};
    CombatDebugViewController _banner{_context.ObjectManager};
    CheatUnitSelectedEventArgs _selected;
};

// Base of the cheats that wait for a tap on the board, and then change the unit that is nearest to the tap.
class CheatPickUnitInputState : public CombatInputState {
  public:
    CheatPickUnitInputState(CombatSceneState& scene, std::string_view name, std::string banner)
        : CombatInputState(scene, name) {
        _banner.SetText(std::move(banner));
        HandleEvent(InputEvent::BoardTapped, &CheatPickUnitInputState::HandleBoardTapped);
    }

  protected:
    CombatDebugViewController _banner{_context.ObjectManager};

  private:
    virtual void Apply(UnitPuppet& unit) = 0;

    void OnEnter() override { _banner.Show(); }
    void OnExit() override { _banner.Hide(); }

    void HandleBoardTapped(Vector3 world) {
        if (UnitPuppet* unit =
                _context.Puppets->FindClosestUnit(world, BoardPositionUtils::DistanceThreshold))
            Apply(*unit);
        if (IsActive()) NotifySelfComplete();
    }
};

class CheatGrantEnemyImmunityInputState final : public CheatPickUnitInputState {
  public:
    explicit CheatGrantEnemyImmunityInputState(CombatSceneState& scene)
        : CheatPickUnitInputState(scene, "CheatGrantEnemyImmunity", "Cheat granting enemy immunity") {}

  private:
    void Apply(UnitPuppet& unit) override {
        unit.UnitAvatar().AddGenericVisualModifier(VisualModifierType::EnemyImmunity);
        _scene.CheatCoreSim().SetEnemyImmunity(unit.InstanceId, true);
    }
};

class CheatRemoveUnitInputState final : public CheatPickUnitInputState {
  public:
    explicit CheatRemoveUnitInputState(CombatSceneState& scene)
        : CheatPickUnitInputState(scene, "CheatRemoveUnit", "Cheat removing unit") {}

  private:
    void Apply(UnitPuppet& unit) override { _scene.CheatCoreSim().RemoveUnit(unit.InstanceId); }
};

std::string GetStatString(StatType stat, int32_t value) {
    switch (stat) {
        case CHILL_PERCENT_STAT:
            return fmt::format("Cheat chilling unit by {}%", value);
        case FREEZE_STAT:
            return "Cheat freezing unit";
        case STUN_STAT:
            return "Cheat stunning unit";
        case SPEED_PERCENT_STAT:
            return fmt::format("Cheat modifying unit speed by {}%", value);
        case BUTTER_STAT:
            return "Cheat buttering unit";
        default:
            return fmt::format("Cheat modifying {} stat by {}", Larkhill::EnumUtil::ToString(stat), value);
    }
}

class CheatModifyUnitStatInputState final : public CheatPickUnitInputState {
  public:
    explicit CheatModifyUnitStatInputState(CombatSceneState& scene)
        : CheatPickUnitInputState(scene, "CheatModifyUnitStat", "") {
        HandleEvent(InputEvent::CheatUnitStatSelected, &CheatModifyUnitStatInputState::SelectStatToModify);
    }

  private:
    void SelectStatToModify(CheatUnitStatSelectedEventArgs selected) {
        _selected = selected;
        _banner.SetText(GetStatString(selected.Stat, selected.Value));
    }

    void Apply(UnitPuppet& unit) override {
        _scene.CheatCoreSim().ModifyUnitStat(unit.InstanceId, _selected.Stat, _selected.Value);
    }

    CheatUnitStatSelectedEventArgs _selected;
};

// The number of the cheat that was chosen last.
uint32_t lastChoice = 0;

void StartWhenPossible(CombatInputRootState& input, CombatInputStateTransitions mode,
                       const std::function<void()>& choose, uint32_t choice) {
    if (choice != lastChoice) return;
    if (!input.CanCurrentlyHandleTransition(mode)) {
        const auto tryAgain = [=, &input] { StartWhenPossible(input, mode, choose, choice); };
        Larkhill::Service<RoutineCreator>().DelayActionOneFrame({input.ActiveHandle(), tryAgain});
        return;
    }
    input.TriggerTransition(mode);
    if (choose) choose();
}

// Starts the cheat's mode, and then calls `choose`. During the battle's opening, the board takes no cheats. So
// the cheat that was chosen last waits until the opening is over.
void Start(CombatInputRootState& input, CombatInputStateTransitions mode,
           const std::function<void()>& choose = {}) {
    StartWhenPossible(input, mode, choose, ++lastChoice);
}

template <class Cheat>
void AddCheat(InputModeState& modes, CombatInputStateTransitions transition, CombatSceneState& scene) {
    auto cheat = std::make_unique<Cheat>(scene);
    Cheat& added = *cheat;
    modes.AddMember(transition, std::move(cheat));
    // Lets the cheat start again while it waits for its tap, for example to spawn another plant.
    modes.RegisterTransitionFromChildToChild(transition, added, added);
}

}  // namespace

void CheatInputs::AddCheatInputs(InputModeState& mode, CombatSceneState& scene) {
    using enum CombatInputStateTransitions;
    AddCheat<CheatSpawnUnitSelectedInputState>(mode, CheatItemSelected, scene);
    AddCheat<CheatGrantEnemyImmunityInputState>(mode, CheatGrantEnemyImmunity, scene);
    AddCheat<CheatRemoveUnitInputState>(mode, CheatRemoveUnit, scene);
    AddCheat<CheatModifyUnitStatInputState>(mode, CheatModifyUnitStat, scene);
}

void CheatInputs::CheatSetSelectedUnit(CombatInputRootState& input, int32_t unitId, int32_t level) {
    Start(input, CombatInputStateTransitions::CheatItemSelected, [=, &input] {
        input.TriggerEvent(CombatInputStateEvents::CheatItemSelected,
                           CheatUnitSelectedEventArgs{unitId, level});
    });
}

void CheatInputs::EnterCheatGrantEnemyImmunityState(CombatInputRootState& input) {
    Start(input, CombatInputStateTransitions::CheatGrantEnemyImmunity);
}

void CheatInputs::EnterCheatRemoveUnitState(CombatInputRootState& input) {
    Start(input, CombatInputStateTransitions::CheatRemoveUnit);
}

void CheatInputs::EnterCheatModifyUnitStatState(CombatInputRootState& input, StatType statType,
                                                int32_t value) {
    Start(input, CombatInputStateTransitions::CheatModifyUnitStat, [=, &input] {
        input.TriggerEvent(CombatInputStateEvents::CheatUnitStatSelected,
                           CheatUnitStatSelectedEventArgs{statType, value});
    });
}

}  // namespace Tallow
