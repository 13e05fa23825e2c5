#include "client/combat/input/PowerUpInputStates.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/hud/binders/LoadoutSeedPacketButtonBinder.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/input/UnitMovementValidator.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/SmallPuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"

namespace Tallow {

// True if the pickup lies on the lawn, where the player can take it again. False once it has faded.
static bool IsOnLawn(const CombatSceneStateContext& context, InstanceId pickup) {
    return context.Puppets->GetPuppet(pickup).Avatar().GetSceneNode().IsActive();
}

PlantFoodInHandState::PlantFoodInHandState(CombatSceneState& scene, std::string_view name)
    : CombatInputState(scene, name) {
    HandleEvent(InputEvent::Dragged, &PlantFoodInHandState::ShowDrag);
    RegisterEvent(InputEvent::DragEnded, [this] {
        _combatModel.HidePlantFoodInputDrag();
        _context.BoardView.ClearHighlights();
    });
}

void PlantFoodInHandState::OnEnter() {
    _action.Begin();
    _combatModel.ActivatePlantFoodInputMode();
    _context.PlaySound(&CombatSoundIds::ActivatePlantFoodMode);
}

void PlantFoodInHandState::OnExit() {
    _action.End(&CombatSoundIds::CancelPlantFoodMode);
    _combatModel.DeactivatePlantFoodInputMode();
    _context.BoardView.ClearHighlights();
}

void PlantFoodInHandState::ShowDrag(Vector3 screen) {
    const Vector3 world = AimAtPlant(ToWorld(screen));
    _combatModel.SetPlantFoodInputDragPosition(screen);
    _combatModel.SetPlantHoveredOverForPlantFood(SelectionAt(world));
    _context.BoardView.HighlightPosition(world);
}

UnitPuppet* PlantFoodInHandState::TakePlantToFeed(Vector3 world) {
    world = AimAtPlant(world);
    UnitPuppet* plant = PlantAt(world);
    if (!plant) {
        // If a drag over a plant was interrupted, the plant's tooltip is still open, so hide it.
        _combatModel.SetPlantHoveredOverForPlantFood(CombatUnitSelectionData::Default);
        return nullptr;
    }
    _action.SetTookAction();
    _combatModel.SetPlantTappedForPlantFood(SelectionAt(world));
    return plant;
}

bool PlantFoodInHandState::TellIfStillFed() {
    using enum Sim::TallowSimErrorCode;
    const bool isStillFed = _action.Refusal() == CannotPlantFoodWhilePlantFooding ||
                            _action.Refusal() == InvalidLoadoutForPlantFood;
    if (isStillFed) _combatModel.SetToolNote("GENERIC_PLANT_FOOD", "COMBAT_STILL_FED");
    return isStillFed;
}

PlantFoodInputState::PlantFoodInputState(CombatSceneState& scene) : PlantFoodInHandState(scene, "PlantFood") {
    HandleEvent(InputEvent::BoardTapped, &PlantFoodInputState::HandleBoardTapped);
}

void PlantFoodInputState::HandleBoardTapped(Vector3 world) {
    if (const UnitPuppet* plant = TakePlantToFeed(world)) {
        _scene.CoreSim().UsePlantFood(plant->InstanceId);
        TellIfStillFed();
    } else {
        FeedHud(world);
    }
    NotifySelfComplete();
}

void PlantFoodInputState::FeedHud(Vector3 world) {
    _uiHits.clear();
    _context.CameraUtils.RayCastForUiElements(world, _uiHits);
    for (const SceneObject* hit : _uiHits) {
        // Skip objects that the current tutorial step forbids. Otherwise the player could spend the plant
        // food on the wrong object, and the tutorial would wait forever.
        if (!Larkhill::Service<IUiAllowDenyListSystem>().IsObjectAllowed(*hit)) continue;
        if (hit->Tag() == "SunMeter") {
            _action.SetTookAction();
            return _scene.CoreSim().UsePlantFoodOnSunMeter();
        }
        if (hit->Tag() != "SeedPacket") continue;
        const auto* packet = hit->Get<LoadoutSeedPacketButtonBinder>();
        if (!packet)
            return TallowLog::Error(
                LogCategory::Gameplay,
                "Object with seed packet tag did not have a LoadoutSeedPacketButtonBinder. Investigate ASAP");
        _action.SetTookAction();
        const int32_t unitId = _context.GuiData->LoadoutGuiData.GetUnitId(packet->LoadoutIndex());
        _scene.CoreSim().UsePlantFoodOnSeedPacket(unitId);
        // Say that the packet got the plant food, because the player may only have wanted to select it.
        if (!TellIfStillFed()) TellAbout(unitId, "COMBAT_NEXT_IS_FED");
        return;
    }
}

OnBoardPlantFoodBoostSelectedInputState::OnBoardPlantFoodBoostSelectedInputState(CombatSceneState& scene)
    : PlantFoodInHandState(scene, "OnBoardPlantFoodBoostSelected") {
    HandleEvent(InputEvent::OnBoardBoostSelected,
                &OnBoardPlantFoodBoostSelectedInputState::HandleBoostSelected);
    HandleEvent(InputEvent::BoardTapped, &OnBoardPlantFoodBoostSelectedInputState::HandleBoardTapped);
}

void OnBoardPlantFoodBoostSelectedInputState::OnUpdate(float) {
    if (_context.Puppets->HasPuppet(_pickup)) return;
    NotifySelfComplete();
    _combatModel.SetToolNote("GENERIC_PLANT_FOOD", "COMBAT_FADED");
}

void OnBoardPlantFoodBoostSelectedInputState::HandleBoardTapped(Vector3 world) {
    OnUpdate(0);  // the plant food may have faded since the last frame
    if (!IsActive()) return;
    const bool canBeTakenAgain = IsOnLawn(_context, _pickup);
    const UnitPuppet* plant = TakePlantToFeed(world);
    if (plant) _scene.CoreSim().ActivateOnBoardPlantFoodBoost(_pickup, plant->InstanceId);
    const bool isUsed = plant && !TellIfStillFed();
    if (isUsed || canBeTakenAgain) NotifySelfComplete();
}

OnBoardInstantUsePlantBoostSelectedInputState::OnBoardInstantUsePlantBoostSelectedInputState(
    CombatSceneState& scene)
    : CombatInputState(scene, "OnBoardInstantUsePlantBoostSelected") {
    HandleEvent(InputEvent::OnBoardBoostSelected,
                &OnBoardInstantUsePlantBoostSelectedInputState::HandleBoostSelected);
    HandleEvent(InputEvent::BoardTapped, &OnBoardInstantUsePlantBoostSelectedInputState::HandleBoardTapped);
    RegisterEvent<Vector3>(InputEvent::Dragged, [this](Vector3 screen) { _preview.Move(screen); });
    RegisterEvent(InputEvent::DragEnded, [this] { _preview.Hide(); });
}

void OnBoardInstantUsePlantBoostSelectedInputState::OnEnter() {
    _action.Begin();
    _context.PlaySound(&CombatSoundIds::ActivateInstantUsePlant);
}

void OnBoardInstantUsePlantBoostSelectedInputState::OnUpdate(float deltaTime) {
    _preview.OnUpdate(deltaTime);
    if (_context.Puppets->HasPuppet(_pickup)) return;
    NotifySelfComplete();
    TellAbout(_unitId, "COMBAT_FADED");
}

void OnBoardInstantUsePlantBoostSelectedInputState::OnExit() {
    _combatModel.SetPlantOnBoardSelected({});
    _action.End(&CombatSoundIds::CancelInstantUsePlant);
    _preview.OnExit();
}

void OnBoardInstantUsePlantBoostSelectedInputState::HandleBoostSelected(InstanceId pickup) {
    _pickup = pickup;
    _unitId = dynamic_cast<OnBoardBoostPuppet&>(_context.Puppets->GetPuppet(pickup)).UnitId;
    _preview.SetSelectedPickup(_unitId);
    TellAbout(_unitId, "COMBAT_TAP_A_PLACE", true);
}

void OnBoardInstantUsePlantBoostSelectedInputState::HandleBoardTapped(Vector3 world) {
    OnUpdate(0);  // the boost may have faded since the last frame
    if (!IsActive()) return;
    const bool isUsed = BoardPositionUtils::IsWorldPositionOnBoard(world);
    if (isUsed) {
        _action.SetTookAction();
        _scene.CoreSim().ActivateOnBoardInstantUsePlantBoost(
            _pickup, UnitMovementValidator::GetGridArea(_context, _unitId, world).PlacementCell());
    }
    if (isUsed || IsOnLawn(_context, _pickup)) NotifySelfComplete();
}

}  // namespace Tallow
