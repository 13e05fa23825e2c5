#include "client/combat/input/InputModeStates.h"

#include "client/combat/input/BoardPlantInputStates.h"
#include "client/combat/input/LoadoutInputStates.h"
#include "client/combat/input/PowerUpInputStates.h"
#include "client/combat/presentation/cameras/EstablishingShotsController.h"
#include "client/combat/session/IBattleTools.h"

namespace Tallow {

EstablishingShotsInputState::EstablishingShotsInputState(CombatSceneState& scene)
    : CombatInputState(scene, "EstablishingShotsInput") {
    RegisterEvent<Vector3>(InputEvent::BoardTapped,
                           [this](Vector3) { _context.EstablishingShotsController->SkipShot(); });
}

void InputModeState::AddMember(Transition transition, std::unique_ptr<AbstractState> member) {
    AbstractState& state = *_members.emplace_back(std::move(member));
    RegisterTransitionFromAnyChildToChild(transition, AddChild(state));
    RegisterTransitionFromChildOnCompleteToChild(state, _noSelection);
}

template <class State>
State& InputModeState::AddMember(Transition transition) {
    AddMember(transition, std::make_unique<State>(_scene));
    return static_cast<State&>(*_members.back());
}

template <class State>
State& InputModeState::AddToggledMember(Transition transition) {
    State& state = AddMember<State>(transition);
    RegisterTransitionFromChildToChild(transition, state, _noSelection);
    return state;
}

InputModeState::InputModeState(CombatSceneState& scene, std::string_view name, Groups groups)
    : CombatInputState(scene, name) {
    RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, AddChild(_noSelection));
    if (groups.waveBreak) {
        auto& movePlant = AddToggledMember<MovePlantInputState>(Transition::MovePlantMode);
        RegisterTransitionFromChildToChild(Transition::PlantOnBoardSelectedWithTap, _noSelection, movePlant);
        RegisterTransitionFromChildToChild(Transition::PlantOnBoardSelectedWithDrag, _noSelection, movePlant);
    }
    if (groups.gameplay) {
        AddMember<LoadoutUnitPressedInputState>(Transition::LoadoutItemPressed);
        AddToggledMember<PlantFoodInputState>(Transition::PlantFoodMode);
        AddMember<InstantUsePlantSelectedInputState>(Transition::InstantUsePlantSelected);
        AddMember<OnBoardInstantUsePlantBoostSelectedInputState>(
            Transition::OnBoardInstantUsePlantBoostSelected);
        AddMember<OnBoardPlantFoodBoostSelectedInputState>(Transition::OnBoardPlantFoodBoostSelected);
    }
    AddMember<LoadoutUnitSelectedInputState>(Transition::LoadoutItemSelected);
    AddToggledMember<ReclaimPlantInputState>(Transition::ReclaimPlantMode);
    IBattleTools::Current().AddCheatInputs(*this, scene);
}

}  // namespace Tallow
