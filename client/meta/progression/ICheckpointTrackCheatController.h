#pragma once

#include <cstdint>

#include "client/foundation/injection/Object.h"

namespace Tallow {

// A cheat that would disable tracks of checkpoints. Nothing calls it.
class ICheckpointTrackCheatController {
  public:
    virtual void SetTrackEnabled(int32_t trackId, bool isEnabled) = 0;
    virtual bool IsTrackEnabled(int32_t trackId) const = 0;
    virtual bool IsTrackEnabledForCheckpoint(int32_t checkpointId) const = 0;
};

// The implementation that all programs bind: every track stays enabled.
class NullCheckpointTrackCheatController final : public Larkhill::Object,
                                                 public ICheckpointTrackCheatController {
  public:
    void SetTrackEnabled(int32_t, bool) override {}
    bool IsTrackEnabled(int32_t) const override { return true; }
    bool IsTrackEnabledForCheckpoint(int32_t) const override { return true; }
};

}  // namespace Tallow
