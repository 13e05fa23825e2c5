#pragma once

#include <memory>

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/GameComponent.h"
#include "engine/anim/ClipPlayer.h"

namespace Tallow {

// Plays the animations of the street's scene: the opening pan of the camera, and the clips of the building
// when it gains a level.
class StreetViewEnvironment final : public Larkhill::GameComponent {
  public:
    static constexpr const char *EnterAnimTrigger = "enter", *ExitAnimTrigger = "exit",
                                *ResetAnimTrigger = "reset";

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_cameraAnimation", &T::_cameraAnimation)("_buildingAnimator", &T::_buildingAnimator);
        f("_enterClip", &T::_enterClip)("_exitClip", &T::_exitClip)("_resetClip", &T::_resetClip);
    }

    void OnCreated() override;

    void PlayBuildingAnimation(std::string_view name);
    void PlayCameraPan();
    void PlayLevelUpEnter() { PlayBuildingAnimation(EnterAnimTrigger); }
    void PlayLevelUpExit() { PlayBuildingAnimation(ExitAnimTrigger); }
    void PlayLevelUpExit(Larkhill::Callback<> onComplete);  // plays the animation from the next frame on
    void PlayExitThenEnter();

  private:
    Engine::Routine ExitAndThen(Larkhill::Callback<> onComplete);

    Engine::Ref<Engine::ClipPlayer> _cameraAnimation, _buildingAnimator;
    Engine::ClipPlayer::ClipPointer _enterClip, _exitClip, _resetClip;
};

}  // namespace Tallow
