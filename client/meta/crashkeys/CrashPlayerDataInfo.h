#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

struct ActiveTrackState;
class ICrashReportEnhancer;
class IPlayerLivesDataManager;
class TrackController;

// Writes the player's lives and progress on the track into crash reports, whenever they change.
class CrashPlayerDataInfo final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void WriteLives();
    void WriteTrack(const ActiveTrackState& track);

    ICrashReportEnhancer* _enhancer = nullptr;
    IPlayerLivesDataManager* _lives = nullptr;
    TrackController* _trackController = nullptr;
};

class CrashKeysModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
