#pragma once

#include <memory>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/input/InputModeStates.h"
#include "client/combat/input/LoadoutInputStates.h"
#include "client/combat/input/Touch.h"

namespace Tallow {

struct CombatInputGuiData;
class IPuppet;
class SunPuppet;

// Receives the HUD's buttons and the touches on the board, and passes them to the state that handles them.
// Create a new root state for each stage of a battle. Enter the root state before the CombatSceneState, or
// else the root state misses the first phase of the battle.
class CombatInputRootState final : public CombatInputState {
  public:
    Larkhill::Event<> OnStartGameTapped;

    explicit CombatInputRootState(CombatSceneState& scene);

    const std::shared_ptr<CombatInputGuiData> GuiData;

  private:
    using SeedPacketClickedArgs = GameEvents::Combat::SeedPacketClickedArgs;
    using Taker = Touch::Taker;
    // The ids of the tools and boosts for _touch. The id of a seed packet is its index.
    enum : int32_t { kShovel = -5, kPlantFood, kBoost1, kBoost2, kBoost3 };
    static constexpr float kReach = BoardPositionUtils::DistanceThreshold, kUnderTouch = 0.45f * kReach;

    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float) override;
    void SubscribeToNamedEvents();

    template <Transition Id>
    void Trigger() {
        TriggerTransition(Id);
    }
    template <CombatSceneTransition Id>
    void TriggerOnScene() {
        _scene.TriggerTransition(Id);
    }
    template <Transition Id>
    void SetMode(Engine::Vector3) {
        TransitionToNewGuiInputMode(Id);
    }
    template <int32_t Control, auto Handler>
    void OnToolTapped(Engine::Vector3 screen);
    bool HoldsSomething() const;  // a seed packet, a tool or a boost
    void IgnoreNextTap(int32_t control, Engine::Vector3 screen);
    void OnPlantFoodTapped(Engine::Vector3 screen);
    template <int32_t Slot>
    void SetInstantUsePlantMode(Engine::Vector3);
    void TransitionToNewGuiInputMode(Transition id);
    template <int32_t Slot>
    void OnInGameBoostPurchaseClicked();

    void StartGame();
    void OnTurboTapped();
    void OnAbandonClicked() { _scene.AbandonGame(); }
    void SetPlantDetailsUnit(const int32_t& unitId);
    void OnGameEnded(EndCombatCause) { TriggerTransition(Transition::DisableInput); }
    bool CanPauseGame() const;  // true if the battle runs without a tutorial
    void OnBackButtonPressed();
    void OnApplicationFocused(bool hasFocus);
    void PauseWithoutPlayer();
    template <bool IsOpen>
    void OnBoostPopup();
    void OnInventoryUpdated();

    // Collects the pressed sun at once, because a falling sun has moved on when the tap ends.
    void OnBoardPressed(Engine::Vector3 screen);
    void InterpretBoardClick(Engine::Vector3 screen);
    void InterpretBoardDragBegin(Engine::Vector3 screen);
    void InterpretDrag(Engine::Vector3 screen);
    void InterpretBoardDragEnd(Engine::Vector3 screen);
    void HandleBoardLocationInteracted(Engine::Vector3 world);
    bool CanUseAt(Engine::Vector3 world) const;  // true if a tap here would use what the player holds
    float DistanceTo(const IPuppet& puppet, Engine::Vector3 world) const;  // in world units
    // Returns the sun that a touch here collects. Null if no sun is near, or if the touch seems meant for a
    // pickup or for what the player holds.
    const SunPuppet* FindTouchedSun(Engine::Vector3 world) const;
    bool TryCollect(const SunPuppet* sun);  // false if the sun is null
    // Selects the closest pickup. If the player holds something, only a pickup directly under the touch counts.
    bool TrySelectOnBoardBoost(Engine::Vector3 world);

    void OnLoadoutUnitClicked(int32_t loadoutIndex);
    void OnSeedPacketDown(const SeedPacketClickedArgs& args);
    void OnSeedPacketUp(const SeedPacketClickedArgs& args);
    template <SeedPacketInputType Type>
    void InterpretSeedPacket(const SeedPacketClickedArgs& args);
    void OnSeedPacketDragEnd(const SeedPacketClickedArgs& args) { InterpretBoardDragEnd(args.Position); }

    EmptyGameState _ignoreInputs{"IgnoreInputs"};
    EstablishingShotsInputState _establishingShots{_scene};
    InputModeState _gameplay{_scene, "GameplayInput", {.gameplay = true}};
    InputModeState _waveBreak{_scene, "WaveBreakInput", {.waveBreak = true}};
    InputModeState _unlimitedResources{
        _scene, "UnlimitedResourcesModeInput", {.gameplay = true, .waveBreak = true}};
    SeedPacketInputRootState _seedPackets{_scene};
    bool _isPlayerAway = false;  // the window has lost the focus, but the battle is not paused yet
    bool _isBoostPopupOpen = false;
    bool _isOnSun = false;  // the last touch on the board began on a sun
    Touch _touch;
};

}  // namespace Tallow
