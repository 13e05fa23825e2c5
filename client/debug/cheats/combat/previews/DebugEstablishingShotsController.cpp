/*
 * Plays a board's establishing shots or its celebration shots, with preview zombies standing in
 * view. Both commands lead to Play(), which hides the buttons, scatters the zombies and starts a
 * new player. When the shots end, OnShotsComplete() brings the buttons back and moves the zombies
 * away. OnStart() has to find the board first, because each run reads its configuration from
 * there. Meanwhile, OnFrame() advances the zombies' avatars.
 */
#include "client/combat/board/BoardComponents.h"
#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/combat/presentation/cameras/EstablishingShotsPlayer.h"
#include "client/foundation/injection/Injector.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/FieldList.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Moves a preview camera over a preview board, so that camera shots can be tuned without a battle.
class DebugEstablishingShotsController final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_previewZombies", &T::_previewZombies)("_uiButtonContainer", &T::_uiButtonContainer);
        f("PlayEstablishingShot", &T::PlayEstablishingShot)("PlayCelebration", &T::PlayCelebration)(
            "Close", &T::Close);
    }

    void OnStart() override {
        _board = Object().GetBelow<BoardComponent>();
        _board->SetElevation(BoardInclineMap());
        PlayEstablishingShot();
    }

    void OnFrame(float deltaTime) override {
        // Ends the preview if the game ends, or if another command has begun to leave the hub.
        const auto* states = Larkhill::FindService<GameStateController>();
        if (!states || states->IsInTransition()) return Engine::Destroy(Object());
        for (const SceneObject* zombie : _previewZombies)
            zombie->Get<IUnitPuppetAvatarView>()->UpdateFromGameTimer(deltaTime);
    }

    void PlayEstablishingShot() { Play(_board->EstablishingShotsConfig, true); }
    void PlayCelebration() { Play(_board->CelebrationMomentConfig, false); }

    // Opening the preview sent the navigation to "enter_empty", so closing it must request a real
    // screen again.
    void Close() {
        Larkhill::Service<INavigationService>().HandleNavigationRequest("enter_game_landing");
        Engine::Destroy(Object());
    }

  private:
    void Play(const std::shared_ptr<const EstablishingShotsConfig>& config, bool adjustLastShot) {
        ShowButtons(false);
        for (const SceneObject* object : _previewZombies) {
            auto& zombie = *object->Get<IUnitPuppetAvatarView>();
            zombie.Initialize(PuppetAvatarContext::NullInstance(), false);
            zombie.StartAnimator();
            zombie.IdleWithRandomDelay();
            // Each zombie gets its own random spot on the ground, within the limits of the chosen
            // configuration. With X limits of 2 and 6, for instance, one may stand at 2.7 and the
            // next at 5.1.
            zombie.MoveTo({Engine::Random::Range(config->ZombiePreviewXMin, config->ZombiePreviewXMax), 0,
                           Engine::Random::Range(config->ZombiePreviewZMin, config->ZombiePreviewZMax)});
        }
        // The new EstablishingShotsPlayer starts from the camera's current view. So first let the previous
        // player return the camera to the view from which it started.
        if (_player) _player->AdjustCamera();
        // The member keeps the player alive while its shots run. The previous player is destroyed
        // only here, after it has given the camera back.
        _player =
            std::make_unique<EstablishingShotsPlayer>(*Object().GetBelow<Engine::Camera>(), config,
                                                      [this](bool isHinged) { _board->SetHinged(isHinged); });
        // A player gets this call twice: here, before its shots, and again above if a later run
        // replaces it.
        _player->AdjustCamera();
        _player->Play(adjustLastShot, {this, [this] { OnShotsComplete(); }});
    }

    void OnShotsComplete() {
        ShowButtons(true);
        // The zombies are moved far away and not destroyed, because the next run places the same
        // objects again.
        for (const SceneObject* zombie : _previewZombies)
            zombie->Get<IUnitPuppetAvatarView>()->MoveTo({999, 999, 999});
    }

    void ShowButtons(bool areShown) {
        // Input is switched together with visibility, so that the invisible buttons don't react
        // during the shots.
        _uiButtonContainer->IsInteractable = areShown;
        _uiButtonContainer->Alpha = areShown ? 1 : 0;
    }

    std::vector<Ref<SceneObject>> _previewZombies;
    Ref<Engine::CanvasGroup> _uiButtonContainer;
    Ref<BoardComponent> _board;
    std::unique_ptr<EstablishingShotsPlayer> _player;
};
AUTHORED(DebugEstablishingShotsController);

}  // namespace Tallow
