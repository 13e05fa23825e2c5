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

// Plays the shots of a battle's garden: those before it, which end where it is played from, and those of a
// win.
class EstablishingShotsController final : public Larkhill::Object {
  public:
    EstablishingShotsController(BoardView& boardView, const CombatCameraUtils& cameraUtils,
                                const INamedValueService& namedValueService,
                                std::function<void()> removePreviewZombies);
    ~EstablishingShotsController() override;

    // Either may come before the call returns.
    Larkhill::Event<> OnEstablishingShotsComplete, OnCelebrationMomentComplete;

    void Play();
    void PlayCelebrationMoment();
    void SkipShot();
    void Stop();
    void AdjustCamera();  // at once to where the battle is played from

  private:
    void MakePlayer(std::shared_ptr<const EstablishingShotsConfig> config);

    BoardView& _boardView;
    const CombatCameraUtils& _cameraUtils;
    const INamedValueService& _namedValueService;
    std::function<void()> _removePreviewZombies;
    std::unique_ptr<EstablishingShotsPlayer> _player;
};

}  // namespace Tallow
