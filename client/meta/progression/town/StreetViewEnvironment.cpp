#include "client/meta/progression/town/StreetViewEnvironment.h"

#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(StreetViewEnvironment);

void StreetViewEnvironment::OnCreated() {
    _buildingAnimator->AddClip(_enterClip, EnterAnimTrigger);
    _buildingAnimator->AddClip(_exitClip, ExitAnimTrigger);
    _buildingAnimator->AddClip(_resetClip, ResetAnimTrigger);
}

void StreetViewEnvironment::PlayBuildingAnimation(std::string_view name) {
    _buildingAnimator->StopAll();
    _buildingAnimator->Play(name);
}

void StreetViewEnvironment::PlayCameraPan() {
    PlayBuildingAnimation(ResetAnimTrigger);
    _cameraAnimation->PlayFromStart();
}

void StreetViewEnvironment::PlayLevelUpExit(Larkhill::Callback<> onComplete) {
    StartRoutine(ExitAndThen(std::move(onComplete)));
}

void StreetViewEnvironment::PlayExitThenEnter() {
    PlayLevelUpExit([this] { PlayLevelUpEnter(); });
}

Engine::Routine StreetViewEnvironment::ExitAndThen(Larkhill::Callback<> onComplete) {
    co_await Engine::NextFrame();
    PlayLevelUpExit();
    co_await Engine::Seconds(_exitClip->length);
    onComplete();
}

}  // namespace Tallow
