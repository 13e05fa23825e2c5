#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

// Knows whether a pinata is being opened. Meanwhile counters and badges keep their values, so that they don't
// give away what is in it.
class PinataOpeningStateTracker final : public Larkhill::Object {
  public:
    Larkhill::Event<> OpeningStateChange;

    bool OpeningInProgress() const { return _openingInProgress; }
    void StartOpeningPinata();
    void FinishOpeningPinata();

  private:
    bool _openingInProgress = false;
};

}  // namespace Tallow
