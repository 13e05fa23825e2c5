#pragma once

#include <functional>
#include <memory>

#include "client/foundation/events/Event.h"

namespace Tallow {

class BoardView;
class CombatCameraUtils;
struct EstablishingShotsConfig;
class EstablishingShotsPlayer;
class INamedValueService;

// Plays the camera shots of a garden: the opening, which ends at the camera's position for the battle, and
// the celebration of a win.
class EstablishingShotsController final : public Larkhill::Object {
  public:
    EstablishingShotsController(BoardView& boardView, const CombatCameraUtils& cameraUtils,
                                const INamedValueService& namedValueService,
                                std::function<void()> removePreviewZombies);
    ~EstablishingShotsController() override;

    // These events may be raised before Play or PlayCelebrationMoment returns.
    Larkhill::Event<> OnEstablishingShotsComplete, OnCelebrationMomentComplete;

    void Play();
    void PlayCelebrationMoment();
    void SkipShot();
    void Stop();
    void AdjustCamera();  // moves the camera at once to its position for the battle

  private:
    void MakePlayer(std::shared_ptr<const EstablishingShotsConfig> config);

    BoardView& _boardView;
    const CombatCameraUtils& _cameraUtils;
    const INamedValueService& _namedValueService;
    std::function<void()> _removePreviewZombies;
    std::unique_ptr<EstablishingShotsPlayer> _player;
};

}  // namespace Tallow
