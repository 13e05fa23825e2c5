#include "client/combat/presentation/cameras/EstablishingShotsController.h"

#include "client/combat/board/BoardView.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/cameras/EstablishingShotsPlayer.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

EstablishingShotsController::EstablishingShotsController(BoardView& boardView,
                                                         const CombatCameraUtils& cameraUtils,
                                                         const INamedValueService& namedValueService,
                                                         std::function<void()> removePreviewZombies)
    : _boardView(boardView),
      _cameraUtils(cameraUtils),
      _namedValueService(namedValueService),
      _removePreviewZombies(std::move(removePreviewZombies)) {}

EstablishingShotsController::~EstablishingShotsController() = default;

void EstablishingShotsController::MakePlayer(std::shared_ptr<const EstablishingShotsConfig> config) {
    _player =
        std::make_unique<EstablishingShotsPlayer>(*_cameraUtils.MainCamera(), std::move(config),
                                                  [this](bool isHinged) { _boardView.SetHinged(isHinged); });
}

void EstablishingShotsController::Play() {
    const BoardComponent* board = _boardView.BoardComponent();
    if (!board || !_namedValueService.IsEnabled(NamedThrottles::EstablishingShots)) {
        AdjustCamera();
        return OnEstablishingShotsComplete();
    }
    MakePlayer(board->EstablishingShotsConfig);
    _player->Play(true, {this, [this] {
                             _removePreviewZombies();
                             OnEstablishingShotsComplete();
                         }});
}

void EstablishingShotsController::PlayCelebrationMoment() {
    const BoardComponent* board = _boardView.BoardComponent();
    if (!board || !_namedValueService.IsEnabled(NamedThrottles::PostCombatCelebrationMoment))
        return OnCelebrationMomentComplete();
    MakePlayer(board->CelebrationMomentConfig);
    _player->Play(false, {this, [this] { OnCelebrationMomentComplete(); }});
}

void EstablishingShotsController::SkipShot() {
    if (_player) _player->SkipShot();
}

void EstablishingShotsController::Stop() {
    if (_player) _player->Stop();
    _removePreviewZombies();
}

void EstablishingShotsController::AdjustCamera() {
    const BoardComponent* board = _boardView.BoardComponent();
    if (!board) return;
    if (!_player) MakePlayer(board->EstablishingShotsConfig);
    _player->AdjustCamera();
}

}  // namespace Tallow
