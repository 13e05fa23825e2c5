#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/foundation/time/ITimeOffset.h"

namespace Tallow {

class MutableTimeProvider;

// The settings of the time cheat, in the device's preferences. Time zones are given by their ids.
namespace TimeCheatConfigUtils {
bool IsEnabled();
void ToggleEnabled();
int32_t GetTimeOffsetSeconds();
void AddTimeOffsetSeconds(int64_t cheatSeconds);  // the sum is clamped to 32 bits
void ResetTimeOffsetSeconds();
std::string GetTimezone();  // empty: the device's time zone
void SetTimezone(const std::string& zoneId);
}  // namespace TimeCheatConfigUtils

// Formats a time with an ICU date pattern. An empty `zoneId` stands for the device's time zone.
std::string FormatInZone(DateTime time, const char* pattern, const std::string& zoneId = "");

// While the time cheat is on, moves the game's clock, but not the server's.
class CheatTimeOffset final : public Larkhill::Object, public ITimeOffset {
  public:
    TimeSpan Offset() const override;
};

// Debug commands that move the game's clock, and choose the time zone in which they show it.
class TimeDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    std::string CurrentTime() const;

    const MutableTimeProvider* _mutableTimeProvider = nullptr;
};

}  // namespace Tallow
