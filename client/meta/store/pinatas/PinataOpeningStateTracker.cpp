#include "client/meta/store/pinatas/PinataOpeningStateTracker.h"

namespace Tallow {

void PinataOpeningStateTracker::StartOpeningPinata() {
    _openingInProgress = true;
    OpeningStateChange();
}

void PinataOpeningStateTracker::FinishOpeningPinata() {
    _openingInProgress = false;
    OpeningStateChange();
}

}  // namespace Tallow
