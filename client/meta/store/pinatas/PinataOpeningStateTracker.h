#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

// While a pinata opens, counters and badges keep their values, so that they give nothing away.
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
