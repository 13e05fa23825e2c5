#pragma once

#include <optional>
#include <vector>

#include "client/foundation/propagation/BaseSimpleDataPropagator.h"
#include "client/foundation/time/TimeConversion.h"

class BreakoutScheduledAction;

namespace Tallow {

class MutableTimeProvider;

struct BreakoutScheduleUpdateReason {};

// Collects the moments at which breakouts spawn and expire. No server sends any yet.
class BreakoutScheduleDataSource final : public BaseSimpleGameDataSource<BreakoutScheduleUpdateReason> {
    INJECTABLE();

  public:
    // The earliest that lay ahead when the last was added; without one, the year 3000.
    DateTime NextBreakoutRolloverTime() const { return _nextBreakoutRolloverTime; }
    std::optional<DateTime> TryFindExpiryTimeForBreakout(
        int32_t breakoutId) const;  // the first that was added

    void Clear();
    void AddBreakoutEvent(uint64_t timestamp,
                          const BreakoutScheduledAction& action);  // an empty one is ignored
    void NotifyUpdate() { SetUpdatedItem({}); }

  private:
    struct BreakoutScheduleEvent {
        DateTime EventTime;
        std::optional<int32_t> ExpiringBreakoutId;  // none for a spawn
    };

    const MutableTimeProvider* _time = nullptr;

    std::vector<BreakoutScheduleEvent> _events;
    DateTime _nextBreakoutRolloverTime = TimeConversion::SafeInvalidTime;
};

}  // namespace Tallow
