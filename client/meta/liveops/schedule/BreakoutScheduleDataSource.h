#pragma once

#include <optional>
#include <vector>

#include "client/foundation/propagation/BaseSimpleDataPropagator.h"
#include "client/foundation/time/TimeConversion.h"

class BreakoutScheduledAction;

namespace Tallow {

class MutableTimeProvider;

struct BreakoutScheduleUpdateReason {};

// Stores when breakouts begin and end. Breakouts are battles that exist only for some time. No server sends
// any yet.
class BreakoutScheduleDataSource final : public BaseSimpleGameDataSource<BreakoutScheduleUpdateReason> {
    INJECTABLE();

  public:
    // Returns the next time at which a breakout begins or ends, as of the last call of AddBreakoutEvent.
    // Returns the year 3000 if there is none.
    DateTime NextBreakoutRolloverTime() const { return _nextBreakoutRolloverTime; }
    // Returns when the breakout ends, or nullopt if no such time is stored. If several times are stored,
    // returns the one that was added first.
    std::optional<DateTime> TryFindExpiryTimeForBreakout(int32_t breakoutId) const;

    void Clear();
    // Stores when a breakout begins or ends. Ignores an action that is neither a spawn nor an expiry.
    void AddBreakoutEvent(uint64_t timestamp, const BreakoutScheduledAction& action);
    void NotifyUpdate() { SetUpdatedItem({}); }

  private:
    struct BreakoutScheduleEvent {
        DateTime EventTime;
        std::optional<int32_t> ExpiringBreakoutId;  // nullopt if a breakout spawns at this time
    };

    const MutableTimeProvider* _time = nullptr;

    std::vector<BreakoutScheduleEvent> _events;
    DateTime _nextBreakoutRolloverTime = TimeConversion::SafeInvalidTime;
};

}  // namespace Tallow
