#include "client/combat/input/CombatInputRootState.h"

#include <algorithm>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/input/UnitMovementValidator.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/SmallPuppets.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/store/boosts/BoostPurchaseController.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/platform/Focus.h"

namespace Tallow {

CombatInputRootState::CombatInputRootState(CombatSceneState& scene)
    : CombatInputState(scene, "CombatInput"), GuiData(std::make_shared<CombatInputGuiData>()) {
    RegisterTransitionFromAnyChildToChild(Transition::DisableInput, AddChild(_ignoreInputs));

    RegisterTransitionFromSelfToChild(Transition::EstablishingShotsInput, AddChild(_establishingShots));
    RegisterTransitionFromChildToChild(Transition::EstablishingShotsInput, _ignoreInputs, _establishingShots);

    RegisterTransitionFromSelfToChild(Transition::WaveBreakInput, AddChild(_waveBreak));
    RegisterTransitionFromChildToChild(Transition::WaveBreakInput, _ignoreInputs, _waveBreak);
    RegisterTransitionFromChildToChild(Transition::WaveBreakInput, _establishingShots, _waveBreak);

    RegisterTransitionFromChildToChild(Transition::GameplayInput, _ignoreInputs, AddChild(_gameplay));
    RegisterTransitionFromChildToChild(Transition::GameplayInput, _waveBreak, _gameplay);

    RegisterTransitionFromChildToChild(Transition::UnlimitedResourcesMode, _waveBreak,
                                       AddChild(_unlimitedResources));
    RegisterTransitionFromChildToChild(Transition::UnlimitedResourcesMode, _gameplay, _unlimitedResources);
}

void CombatInputRootState::OnEnter() {
    using Root = CombatInputRootState;
    Subscribe<&Root::Trigger<Transition::EstablishingShotsInput>>(_combatModel.OnEstablishingShotsStart,
                                                                  this);
    Subscribe<&Root::Trigger<Transition::EstablishingShotsInput>>(_combatModel.OnCelebrationMomentStart,
                                                                  this);
    Subscribe<&Root::Trigger<Transition::DisableInput>>(_combatModel.OnEstablishingShotsEnd, this);
    Subscribe<&Root::Trigger<Transition::DisableInput>>(_combatModel.OnCelebrationMomentEnd, this);
    Subscribe<&Root::Trigger<Transition::WaveBreakInput>>(_combatModel.OnWaveBreakStart, this);
    Subscribe<&Root::Trigger<Transition::GameplayInput>>(_combatModel.OnWaveBreakEnd, this);
    Subscribe<&Root::OnGameEnded>(_combatModel.OnGameEnded, this);
    Subscribe<&Root::OnBackButtonPressed>(_combatModel.OnBackButtonPressed, this);
    Subscribe<&Root::OnApplicationFocused>(
        Larkhill::Service<IFrameEventNotifierSystem>().OnApplicationFocused, this);
    Subscribe<&Root::OnInventoryUpdated>(Larkhill::Service<IPlayerInventoryDataManager>().InventoryUpdated,
                                         this);
    SubscribeToNamedEvents();
    _seedPackets.Enter();
    _isPlayerAway = !Engine::HasFocus();
}

void CombatInputRootState::SubscribeToNamedEvents() {
    using Root = CombatInputRootState;
    namespace Combat = GameEvents::Combat;
    GameEventManager* bus = &_context.EventBus;
    Subscribe<&Root::StartGame>(bus, Combat::StartTapped, this);
    Subscribe<&Root::StartGame>(bus, Combat::DismissStageDescriptionTapped, this);
    Subscribe<&Root::TriggerOnScene<CombatSceneTransition::PauseGame>>(bus, Combat::PauseTapped, this);
    Subscribe<&Root::TriggerOnScene<CombatSceneTransition::ResumeGame>>(bus, Combat::ResumeTapped, this);
    Subscribe<&Root::OnBoostPopup<true>>(bus, Combat::PauseCombat, this);
    Subscribe<&Root::OnBoostPopup<false>>(bus, Combat::ResumeCombat, this);
    Subscribe<&Root::OnTurboTapped>(bus, Combat::TurboTapped, this);
    Subscribe<&Root::OnAbandonClicked>(bus, Combat::AbandonTapped, this);
    Subscribe<&Root::SetPlantDetailsUnit>(bus, Combat::PlantDetailsTapped, this);

    Subscribe<&Root::SetMode<Transition::MovePlantMode>>(bus, Combat::MovePlantTapped, this);
    Subscribe<&Root::SetMode<Transition::PromotePlantMode>>(bus, Combat::PromotionTapped, this);
    Subscribe<&Root::OnToolTapped<kShovel, &Root::SetMode<Transition::ReclaimPlantMode>>>(
        bus, Combat::ReclaimTapped, this);
    Subscribe<&Root::OnToolTapped<kPlantFood, &Root::OnPlantFoodTapped>>(bus, Combat::PlantFoodTapped, this);
    Subscribe<&Root::OnToolTapped<kBoost1, &Root::SetInstantUsePlantMode<0>>>(
        bus, Combat::InstantUsePlant1Tapped, this);
    Subscribe<&Root::OnToolTapped<kBoost2, &Root::SetInstantUsePlantMode<1>>>(
        bus, Combat::InstantUsePlant2Tapped, this);
    Subscribe<&Root::OnToolTapped<kBoost3, &Root::SetInstantUsePlantMode<2>>>(
        bus, Combat::InstantUsePlant3Tapped, this);
    Subscribe<&Root::OnInGameBoostPurchaseClicked<0>>(bus, Combat::InstantUsePlant1Purchase, this);
    Subscribe<&Root::OnInGameBoostPurchaseClicked<1>>(bus, Combat::InstantUsePlant2Purchase, this);
    Subscribe<&Root::OnInGameBoostPurchaseClicked<2>>(bus, Combat::InstantUsePlant3Purchase, this);

    Subscribe<&Root::OnBoardPressed>(bus, Combat::BoardPressed, this);
    Subscribe<&Root::InterpretBoardClick>(bus, Combat::BoardTapped, this);
    Subscribe<&Root::InterpretBoardDragBegin>(bus, Combat::BoardDragBegin, this);
    Subscribe<&Root::InterpretBoardDragEnd>(bus, Combat::BoardDragEnd, this);
    Subscribe<&Root::InterpretDrag>(bus, Combat::UiDragged, this);

    Subscribe<&Root::OnLoadoutUnitClicked>(bus, Combat::SelectedLoadoutItemChanged, this);
    Subscribe<&Root::OnSeedPacketDown>(bus, Combat::SeedPacketDown, this);
    Subscribe<&Root::OnSeedPacketUp>(bus, Combat::SeedPacketUp, this);
    Subscribe<&Root::InterpretSeedPacket<SeedPacketInputType::Tap>>(bus, Combat::SeedPacketClicked, this);
    Subscribe<&Root::InterpretSeedPacket<SeedPacketInputType::Drag>>(bus, Combat::SeedPacketDragBegin, this);
    Subscribe<&Root::OnSeedPacketDragEnd>(bus, Combat::SeedPacketDragEnd, this);
}

void CombatInputRootState::OnExit() { _seedPackets.Exit(); }

void CombatInputRootState::OnUpdate(float) {
    // If the popup that sells boosts was opened during the countdown, pause as soon as the countdown is over.
    if (_isBoostPopupOpen) TriggerOnScene<CombatSceneTransition::PauseCombat>();
    PauseWithoutPlayer();
}

void CombatInputRootState::TransitionToNewGuiInputMode(Transition id) {
    _touch = {};  // the next touch belongs to the new mode
    _seedPackets.TransitionToDefaultState();
    _combatModel.SetPlantOnBoardSelected({});  // hides the plant's hint, because the new mode shows its own
    TriggerTransition(id);
}

// Handles a tap on a tool or a boost, and the start of a drag from there.
template <int32_t Control, auto Handler>
void CombatInputRootState::OnToolTapped(Vector3 screen) {
    const bool heldSomething = HoldsSomething();
    if (!_touch.BelongsTo(Control)) (this->*Handler)(screen);
    if (heldSomething || HoldsSomething()) IgnoreNextTap(Control, screen);
}

bool CombatInputRootState::HoldsSomething() const {
    return _context.GuiData->LoadoutGuiData.SelectedLoadoutIndex >= 0 ||
           CanHandleEvent(InputEvent::BoardTapped);
}

// Ignores a quick second tap on the control, which would undo the first one. Call this only if the first tap
// had an effect.
void CombatInputRootState::IgnoreNextTap(int32_t control, Vector3 screen) {
    _touch.GiveTo(Taker::Control, screen, control);
    _touch.End();
}

void CombatInputRootState::OnPlantFoodTapped(Vector3 screen) {
    // If the player holds a bottle of plant food from the lawn, the button only puts it away.
    const bool hasBottleFromLawn = Holds() == Tool::BottleFromLawn;
    if (!hasBottleFromLawn && _context.GuiData->PlantFoodGuiData.CalculatePlantFoodUsesAvailable() > 0)
        return SetMode<Transition::PlantFoodMode>(screen);
    TransitionToNewGuiInputMode(Transition::LoadoutItemPressed);  // deselects what the player held
    if (hasBottleFromLawn) return;
    _combatModel.SetToolNote("GENERIC_PLANT_FOOD", "COMBAT_BOTTLE_EMPTY");
    _context.PlaySound(&CombatSoundIds::CancelPlantFoodMode);
}

template <int32_t Slot>
void CombatInputRootState::SetInstantUsePlantMode(Vector3) {
    if (_context.GuiData->InstantUseGuiData.GetUnitIdAtIndex(Slot) == UnitId::Invalid) return;
    TransitionToNewGuiInputMode(Transition::InstantUsePlantSelected);
    TriggerEvent(InputEvent::LoadoutItemSelected, Slot);
}

void CombatInputRootState::SetPlantDetailsUnit(const int32_t& unitId) {
    ShowUnitDetailsConfig{unitId}.Open(Larkhill::Service<IGlobalDataTransfer>(), _context.Navigation);
}

template <int32_t Slot>
void CombatInputRootState::OnInGameBoostPurchaseClicked() {
    const UnitId unitId = _context.GuiData->InstantUseGuiData.GetUnitIdAtIndex(Slot);
    if (unitId != UnitId::Invalid &&
        Larkhill::Service<GroveNova::BoostPurchaseController>().TrySetActiveOfferForBoost(unitId))
        _context.Navigation.HandleNavigationRequest("show_ingame_purchase_dialog");
}

void CombatInputRootState::StartGame() {
    _seedPackets.TransitionToDefaultState();
    OnStartGameTapped();
}

void CombatInputRootState::OnTurboTapped() { _scene.TurboController().SwapTurboActive(); }

bool CombatInputRootState::CanPauseGame() const {
    return _scene.IsRunning() && !Larkhill::Service<ITutorialScriptManager>().IsActive();
}

void CombatInputRootState::OnBackButtonPressed() {
    _scene.TriggerTransition(CanPauseGame() ? CombatSceneTransition::PauseGame
                                            : CombatSceneTransition::ResumeGame);
}

void CombatInputRootState::OnApplicationFocused(bool hasFocus) {
    _isPlayerAway = !hasFocus;
    PauseWithoutPlayer();
}

// Pauses the battle if the window has lost the focus: at once, or as soon as loading, "Ready…" or a tutorial
// is over. Also pauses under a popup, such as an error, because it takes every touch.
void CombatInputRootState::PauseWithoutPlayer() {
    const bool isUnderPopup = Larkhill::Service<IUIPopupService>().IsAnyPopupActive();
    if ((!_isPlayerAway && !isUnderPopup) || !CanPauseGame()) return;
    // Pause only once, so that the player can resume the battle even if the window still has no focus.
    _isPlayerAway = false;
    _scene.TriggerTransition(CombatSceneTransition::PauseGame);
}

// Pauses the battle while the popup that sells boosts is open.
template <bool IsOpen>
void CombatInputRootState::OnBoostPopup() {
    _isBoostPopupOpen = IsOpen;
    TriggerOnScene<IsOpen ? CombatSceneTransition::PauseCombat : CombatSceneTransition::ResumeCombat>();
}

void CombatInputRootState::OnInventoryUpdated() {
    const auto& inventory = Larkhill::Service<IPlayerInventoryDataManager>();
    for (const LoadoutPlantData& boost :
         _context.DefinitionData.InitState().InstantUseLoadoutData().Plants()) {
        const int64_t uses = inventory.BoostsOnHand(boost.UnitId()) +
                             _context.GuiData->InstantUseGuiData.GetFreeCharges(boost.UnitId());
        _scene.CoreSim().SetBoostUsesRemaining(boost.UnitId(),
                                               static_cast<int32_t>(std::min<int64_t>(uses, INT32_MAX)));
    }
}

void CombatInputRootState::OnBoardPressed(Vector3 screen) {
    _isOnSun = TryCollect(FindTouchedSun(PlaceTouched(screen)));
}

void CombatInputRootState::InterpretBoardClick(Vector3 screen) {
    if (_isOnSun) _touch.GiveTo(Taker::Sun, screen);
    InterpretBoardDragEnd(screen);
}

void CombatInputRootState::InterpretBoardDragBegin(Vector3 screen) {
    const Vector3 world = PlaceTouched(screen);
    if (_isOnSun) _touch.GiveTo(Taker::Sun, screen);
    if (_touch.TakerAt(screen) == Taker::Sun) return;
    TrySelectOnBoardBoost(world);
    if (PlantAt(AimAtPlant(world))) TriggerTransition(Transition::PlantOnBoardSelectedWithDrag);
    TriggerEvent(InputEvent::BoardDragBegin, world);
}

void CombatInputRootState::InterpretDrag(Vector3 screen) {
    TryCollect(_context.Puppets->FindClosestSun(PlaceTouched(screen), kReach));
    // When the touch ends, only Taker::Hand uses what the player holds. So show the drag only for
    // Taker::Hand.
    if (_touch.TakerAt(screen) == Taker::Hand) TriggerEvent(InputEvent::Dragged, screen);
}

void CombatInputRootState::InterpretBoardDragEnd(Vector3 screen) {
    const Vector3 world = PlaceTouched(screen);
    if (_touch.TakerAt(ToScreen(world)) == Taker::Hand) HandleBoardLocationInteracted(world);
    TriggerEvent(InputEvent::DragEnded);
    _touch.End();
    // A quick second tap at the same position is usually ignored, because it could use up what the player
    // holds. If the player holds nothing, reset _touch, so that the second tap counts.
    if (!CanHandleEvent(InputEvent::BoardTapped)) _touch = {};
}

void CombatInputRootState::HandleBoardLocationInteracted(Vector3 world) {
    TryCollect(_context.Puppets->FindClosestSun(world, kReach));
    if (PlantAt(AimAtPlant(world))) TriggerTransition(Transition::PlantOnBoardSelectedWithTap);
    if (CanUseAt(world) || !TrySelectOnBoardBoost(world)) TriggerEvent(InputEvent::BoardTapped, world);
    _seedPackets.TransitionToDefaultState();
}

bool CombatInputRootState::CanUseAt(Vector3 world) const {
    if (!CanHandleEvent(InputEvent::BoardTapped)) return false;
    if (Holds() != Tool::None) return PlantAt(AimAtPlant(world));
    const LoadoutGuiData& packets = _context.GuiData->LoadoutGuiData;
    const UnitId plant = packets.GetUnitId(packets.SelectedLoadoutIndex);
    return plant == UnitId::Invalid ||  // a boost can be used on every cell
           UnitMovementValidator::GetMovementErrors(_context, plant, world).CanMove();
}

float CombatInputRootState::DistanceTo(const IPuppet& puppet, Vector3 world) const {
    return Distance(world, ToWorld(ToScreen(puppet.Avatar().GetPosition())));
}

const SunPuppet* CombatInputRootState::FindTouchedSun(Vector3 world) const {
    constexpr float kBesideTouch = 0.8f * kReach;
    const CombatScenePuppets& puppets = *_context.Puppets;
    if (!CanUseAt(world)) {
        const SunPuppet* sun = puppets.FindClosestSun(world, kReach);
        const float toSun = sun ? DistanceTo(*sun, world) : 0;
        const float reach = std::min(kUnderTouch, toSun);
        const bool isOnPickup = puppets.FindClosestInstantUsePlantBoost(world, reach) ||
                                puppets.FindClosestPlantFoodBoost(world, reach);
        return isOnPickup ? nullptr : sun;
    }
    const bool isForPlant = Holds() != Tool::None;
    Vector3 middle =
        BoardPositionUtils::AlignToGridCellCenterWorldPosition(isForPlant ? AimAtPlant(world) : world);
    middle.y = world.y;                // ignore the height of a hill
    if (isForPlant) middle.z += 0.3f;  // the middle of the plant's picture
    return puppets.FindClosestSeenSun(world,
                                      std::clamp(2 * Distance(world, middle), kUnderTouch, kBesideTouch));
}

bool CombatInputRootState::TryCollect(const SunPuppet* sun) {
    if (sun) _scene.CoreSim().CollectSun(_context.Puppets->GetInstanceId(*sun));
    return sun;
}

bool CombatInputRootState::TrySelectOnBoardBoost(Vector3 world) {
    const float reach = CanHandleEvent(InputEvent::BoardTapped) ? kUnderTouch : kReach;
    const CombatScenePuppets& puppets = *_context.Puppets;
    const OnBoardBoostPuppet* boost = puppets.FindClosestInstantUsePlantBoost(world, reach);
    const OnBoardBoostPuppet* bottle =
        puppets.FindClosestPlantFoodBoost(world, boost ? DistanceTo(*boost, world) : reach);
    const OnBoardBoostPuppet* pickup = bottle ? bottle : boost;
    if (!pickup) return false;
    // This call deselects the seed packet before the pickup's mode begins. Deselecting it later would end
    // that mode.
    TransitionToNewGuiInputMode(bottle ? Transition::OnBoardPlantFoodBoostSelected
                                       : Transition::OnBoardInstantUsePlantBoostSelected);
    _touch.GiveTo(Taker::Pickup, ToScreen(world));
    TriggerEvent(InputEvent::OnBoardBoostSelected, pickup->InstanceId);
    return true;
}

void CombatInputRootState::OnLoadoutUnitClicked(int32_t loadoutIndex) {
    TriggerTransition(Transition::LoadoutItemSelected);
    TriggerEvent(InputEvent::LoadoutItemSelected, loadoutIndex);
}

void CombatInputRootState::OnSeedPacketDown(const SeedPacketClickedArgs& args) {
    // A press on a packet must not end the plant food mode, because that mode handles the click that follows.
    if (_touch.BelongsTo(args.LoadoutIndex))
        return _touch.GiveTo(Taker::Control, args.Position, args.LoadoutIndex);
    if (Holds() == Tool::PlantFood ||
        _context.GuiData->LoadoutGuiData.SelectedLoadoutIndex == args.LoadoutIndex)
        return;
    TransitionToNewGuiInputMode(Transition::LoadoutItemPressed);
    TriggerEvent(InputEvent::LoadoutItemDown, args.LoadoutIndex);
}

// Called when the touch on a seed packet ends: before a click on the packet, but also if no click follows,
// such as when a pause ends the touch.
void CombatInputRootState::OnSeedPacketUp(const SeedPacketClickedArgs&) {
    _touch.End();
    if (CanHandleEvent(InputEvent::LoadoutItemDown)) _context.DamageTypePreviewer->HidePreviewAfterDelay();
}

template <SeedPacketInputType Type>
void CombatInputRootState::InterpretSeedPacket(const SeedPacketClickedArgs& args) {
    if (_touch.BelongsTo(args.LoadoutIndex)) return;
    // If the player holds plant food, the tap only feeds the packet. It does not collect a sun that lies there.
    if (Holds() == Tool::PlantFood) {
        TriggerEvent(InputEvent::BoardTapped, PlaceTouched(args.Position));
        _touch = {};  // the player holds nothing now, so a quick second tap counts
        // A drag is not over yet. Don't let it take a pickup that lies beside the packet.
        if (Type == SeedPacketInputType::Drag)
            _touch.GiveTo(Taker::Control, args.Position, args.LoadoutIndex);
        return;
    }
    // The player can hold only this packet: OnSeedPacketDown has deselected the rest.
    const bool heldSomething = HoldsSomething();
    _seedPackets.InterpretSeedPacketInteraction(args, Type);
    if (heldSomething || HoldsSomething()) IgnoreNextTap(args.LoadoutIndex, args.Position);
}

}  // namespace Tallow
