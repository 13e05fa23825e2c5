#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

// Knows whether a pinata is being opened. In that time, counters and badges keep their values, because new
// values would reveal what the pinata contains.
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
