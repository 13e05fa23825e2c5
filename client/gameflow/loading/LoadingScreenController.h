#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

namespace Tallow {

class CanvasLayersController;
class InputBlockerController;
class IUIPanelService;
class LoadingScreen;
class PanelBase;
class RoutineCreator;

enum class LoadingScreenType : int32_t { Default = 0, Rotating = 2, TownTransient = 3 };

// Shows and hides the loading screen, which blocks the input and hides the layers below it. It is visible
// from the start of the boot until the first call of HideLoadingScreen. A call of ShowLoadingScreen or
// HideLoadingScreen during a fade ends that fade, and calls the callback of the fade at once.
class LoadingScreenController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;  // finds the screens of the boot scene

    // Shows the loading screen, and calls `onShown` after the fade. `type` has no effect: the same screen is
    // shown for all types.
    void ShowLoadingScreen(LoadingScreenType type = LoadingScreenType::Default,
                           Larkhill::Callback<> onShown = {});
    void HideLoadingScreen(Larkhill::Callback<> onHidden = {});

    bool IsShowing() const;  // also true during a fade

  private:
    void OnPanelComesIntoSight(PanelBase& panel);
    void EndFade();
    void WhenFaded(float seconds, Larkhill::Callback<> finish, Larkhill::Callback<> callback);

    CanvasLayersController* _canvasLayersController = nullptr;
    RoutineCreator* _routineCreator = nullptr;
    InputBlockerController* _inputBlockerController = nullptr;
    IUIPanelService* _panels = nullptr;

    Engine::Ref<LoadingScreen> _screen;
    Engine::RoutineHandle _fade;
    Larkhill::Callback<> _onFaded;
};

}  // namespace Tallow
