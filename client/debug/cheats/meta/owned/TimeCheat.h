#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/foundation/time/ITimeOffset.h"

namespace Tallow {

class MutableTimeProvider;

// The settings of the time cheat, in the device's preferences. A zone is named by its id.
namespace TimeCheatConfigUtils {
bool IsEnabled();
void ToggleEnabled();
int32_t GetTimeOffsetSeconds();
void AddTimeOffsetSeconds(int64_t cheatSeconds);  // it stops at what 32 bits hold
void ResetTimeOffsetSeconds();
std::string GetTimezone();  // empty for the device's
void SetTimezone(const std::string& zoneId);
}  // namespace TimeCheatConfigUtils

// As clocks show it in that zone, by a pattern of ICU.
std::string FormatInZone(DateTime time, const char* pattern, const std::string& zoneId = "");

// Moves the game's clock while the cheat is on. The server's stays.
class CheatTimeOffset final : public Larkhill::Object, public ITimeOffset {
  public:
    TimeSpan Offset() const override;
};

// Changes those settings.
class TimeDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    std::string CurrentTime() const;

    const MutableTimeProvider* _mutableTimeProvider = nullptr;
};

}  // namespace Tallow
