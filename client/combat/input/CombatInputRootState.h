#pragma once

#include <cmath>
#include <memory>

#include "client/combat/input/InputModeStates.h"
#include "client/combat/input/LoadoutInputStates.h"
#include "engine/core/Ref.h"

namespace Tallow {

struct CombatInputGuiData;

// Hears the HUD's buttons and the touches on the board, and passes each to the state that knows what it
// means. There is one for each stage. It is entered before the scene, or it would miss the first phase.
class CombatInputRootState final : public CombatInputState {
  public:
    Larkhill::Event<> OnStartGameTapped;

    explicit CombatInputRootState(CombatSceneState& scene);

    const std::shared_ptr<CombatInputGuiData> GuiData;

  private:
    using SeedPacketClickedArgs = GameEvents::Combat::SeedPacketClickedArgs;

    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float) override { PauseWithoutPlayer(); }
    void SubscribeToNamedEvents();
    template <auto Method, class... Arguments>
    void Follow(Larkhill::Event<Arguments...>& event);  // until the exit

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
    bool HasBottleFromLawn() const;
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
    bool CanPauseGame() const;  // not under a lesson or its timer
    void OnBackButtonPressed();
    void OnApplicationFocused(bool hasFocus);
    void PauseWithoutPlayer();
    void OnInventoryUpdated();

    Engine::Vector3 PlaceTouched(Engine::Vector3 screen) const;  // in the world
    void InterpretBoardClick(Engine::Vector3 screen);
    void NoteTaken(Engine::Vector3 world);
    bool IsSecondTouch(Engine::Vector3 world) const;
    void InterpretBoardDragBegin(Engine::Vector3 screen);
    void InterpretDrag(Engine::Vector3 screen);
    void InterpretBoardDragEnd(Engine::Vector3 screen);
    void HandleBoardLocationInteracted(Engine::Vector3 world);
    bool TryCollectSun(Engine::Vector3 world);
    void TrySelectOnBoardBoost(Engine::Vector3 world);

    void OnLoadoutUnitClicked(int32_t loadoutIndex);
    void OnSeedPacketDown(const SeedPacketClickedArgs& args);
    void OnSeedPacketUp(const SeedPacketClickedArgs& args);
    void OnSeedPacketClicked(const SeedPacketClickedArgs& args);
    void OnSeedPacketDragBegin(const SeedPacketClickedArgs& args);
    void InterpretSeedPacket(const SeedPacketClickedArgs& args, SeedPacketInputType type);
    void OnSeedPacketDragEnd(const SeedPacketClickedArgs& args) { InterpretBoardDragEnd(args.Position); }

    EmptyGameState _ignoreInputs{"IgnoreInputs"};
    EstablishingShotsInputState _establishingShots{_scene};
    InputModeState _gameplay{_scene, "GameplayInput", {.gameplay = true}};
    InputModeState _waveBreak{_scene, "WaveBreakInput", {.waveBreak = true}};
    InputModeState _unlimitedResources{
        _scene, "UnlimitedResourcesModeInput", {.gameplay = true, .waveBreak = true}};
    SeedPacketInputRootState _seedPackets{_scene};
    Engine::Ref<Engine::SceneObject> _dialogLayer;  // of errors and bans
    bool _isPlayerAway = false;  // since a moment at which the battle may not have been one to pause
    // The last sun or pickup that was touched.
    struct {
        Engine::Vector2 Place;     // on the screen
        double Until = -INFINITY;  // a touch there belongs to it
        bool IsSweep = false;  // a drag that began at a sun gathers suns, and plants nothing where it ends
    } _taken;
    // The packet that was just tapped with plant food. A hurried finger's second tap must not lay it aside.
    struct {
        int32_t Packet = -1;
        double Until = -INFINITY;
    } _fed;
    std::vector<std::pair<Larkhill::EventBase*, Larkhill::Delegate>> _followed;
};

}  // namespace Tallow
