#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Plays the clip player on its object as a programmatic animation, which can be paused and has a speed. When
// stopped, it shows the clip's first pose.
class ClipAnimation final : public ProgrammaticAnimation {
    Engine::ClipPlayer& Player() const { return *Object().Get<Engine::ClipPlayer>(); }

    void OnPlay() override {
        Player().Speed = AnimationSpeed();
        Player().PlayFromStart();
    }
    void OnStop() override {
        Player().StopAll();
        Player().Sample();
    }
    void OnPause() override { Player().Speed = 0; }
    void OnResume() override { Player().Speed = AnimationSpeed(); }
    void OnSpeedChanged(float speed) override { Player().Speed = IsRunning() ? speed : 0; }
};
AUTHORED(ClipAnimation);

}  // namespace Tallow
