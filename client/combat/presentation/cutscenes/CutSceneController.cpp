#include "client/combat/presentation/cutscenes/CutSceneController.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(CutSceneController);

void CutSceneController::SetAudioControlActive(bool isActive) {
    if (_audioControl) _audioControl->SetActive(isActive);
}

bool CutSceneController::ShouldPauseAnimationDuringTalkingHeads(const Engine::ClipPlayer* player) const {
    return std::ranges::count(_animationsToPauseDuringTalkingHeads, player, &Ref<Engine::ClipPlayer>::Get) >
           0;
}

void CutSceneController::SetAnimationsPaused(bool arePaused) {
    for (const auto& player : _animationsToPauseDuringTalkingHeads)
        player->Speed = arePaused ? 0 : 1;
}

}  // namespace Tallow
