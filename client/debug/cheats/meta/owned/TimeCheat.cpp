#include "client/debug/cheats/meta/owned/TimeCheat.h"

#include <fmt/format.h>
#include <unicode/smpdtfmt.h>
#include <unicode/strenum.h>
#include <unicode/timezone.h>

#include <algorithm>

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/preferences/Preferences.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"

namespace Tallow {

namespace {

constexpr char CheatTimePlayerPref[] = "CheatSinglePlayerTime";
constexpr char CheatTimeOffsetPlayerPref[] = "CheatSinglePlayerTimeOffset";
constexpr char CheatTimeTimezonePlayerPref[] = "CheatSinglePlayerTimezone";

void StoreTimeSetting(const char* key, int32_t value) {
    Preferences::SetInt(key, value);
    Preferences::Save();
}

void SwitchTimeCheatOn() {
    if (!TimeCheatConfigUtils::IsEnabled()) TimeCheatConfigUtils::ToggleEnabled();
}

// The ids of time zones, by their standard offset from UTC in minutes.
const std::map<int32_t, std::vector<std::string>>& SystemTimeZones() {
    static const auto zones = [] {
        std::map<int32_t, std::vector<std::string>> found;
        UErrorCode status = U_ZERO_ERROR;
        const std::unique_ptr<icu::StringEnumeration> ids(icu::TimeZone::createTimeZoneIDEnumeration(
            UCAL_ZONE_TYPE_CANONICAL_LOCATION, nullptr, nullptr, status));
        while (const char* id = ids ? ids->next(nullptr, status) : nullptr) {
            const std::unique_ptr<icu::TimeZone> zone(icu::TimeZone::createTimeZone(id));
            found[zone->getRawOffset() / 60'000].push_back(id);
        }
        return found;
    }();
    return zones;
}

}  // namespace

namespace TimeCheatConfigUtils {

bool IsEnabled() { return Preferences::GetInt(CheatTimePlayerPref) == 1; }
void ToggleEnabled() { StoreTimeSetting(CheatTimePlayerPref, IsEnabled() ? 0 : 1); }
int32_t GetTimeOffsetSeconds() { return Preferences::GetInt(CheatTimeOffsetPlayerPref); }
void ResetTimeOffsetSeconds() { StoreTimeSetting(CheatTimeOffsetPlayerPref, 0); }
std::string GetTimezone() { return Preferences::GetText(CheatTimeTimezonePlayerPref); }

void AddTimeOffsetSeconds(int64_t cheatSeconds) {
    const int64_t offset = std::clamp<int64_t>(GetTimeOffsetSeconds() + cheatSeconds, INT32_MIN, INT32_MAX);
    StoreTimeSetting(CheatTimeOffsetPlayerPref, static_cast<int32_t>(offset));
}

void SetTimezone(const std::string& zoneId) {
    Preferences::SetText(CheatTimeTimezonePlayerPref, zoneId);
    Preferences::Save();
}

}  // namespace TimeCheatConfigUtils

std::string FormatInZone(DateTime time, const char* pattern, const std::string& zoneId) {
    UErrorCode status = U_ZERO_ERROR;
    icu::SimpleDateFormat format(icu::UnicodeString(pattern), icu::Locale::getUS(), status);
    if (!zoneId.empty()) format.adoptTimeZone(icu::TimeZone::createTimeZone(zoneId.c_str()));
    icu::UnicodeString shown;
    std::string text;
    return format.format((time - TimeConversion::UnixEpoch).TotalMilliseconds(), shown).toUTF8String(text);
}

TimeSpan CheatTimeOffset::Offset() const {
    return TimeSpan::FromSeconds(
        TimeCheatConfigUtils::IsEnabled() ? TimeCheatConfigUtils::GetTimeOffsetSeconds() : 0);
}

INJECT_FIELDS(TimeDebugManager, Larkhill::Object, _mutableTimeProvider)

void TimeDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Time;
    const std::pair<DebugPath, int64_t> units[] = {
        {Paths::AddTimeOffsetDays, 86'400},
        {Paths::AddTimeOffsetHours, 3600},
        {Paths::AddTimeOffsetMinutes, 60},
        {Paths::AddTimeOffsetSeconds, 1},
    };
    for (const auto& [path, seconds] : units) {
        const auto onAddTime = [seconds = seconds](int32_t count) {
            SwitchTimeCheatOn();
            TimeCheatConfigUtils::AddTimeOffsetSeconds(count * seconds);
        };
        Register(this, path, onAddTime, {.DefaultValue = 1});
    }
    Register(this, Paths::ResetTimeOffsetTime, TimeCheatConfigUtils::ResetTimeOffsetSeconds);
    Register(this, Paths::EnableCheatSinglePlayerTime, TimeCheatConfigUtils::ToggleEnabled,
             {.DynamicLabel = [] { return TimeCheatConfigUtils::IsEnabled() ? "On" : "Off"; }});
    Register(this, Paths::ShowCurrentTime, &TimeDebugManager::CurrentTime);

    const auto onTimezoneSet = [](const std::string& zoneId) {
        SwitchTimeCheatOn();
        TimeCheatConfigUtils::SetTimezone(zoneId);
    };
    for (const auto& [minutes, zones] : SystemTimeZones()) {
        const std::string path =
            Paths::SetTimezone + fmt::format("UTC{}{:02}:{:02}", minutes < 0 ? '-' : '+',
                                             std::abs(minutes) / 60, std::abs(minutes) % 60);
        Register(this, path, onTimezoneSet,
                 {.DataProvider = [ids = &zones] { return *ids; },
                  .DynamicValue = TimeCheatConfigUtils::GetTimezone});
        DebugMenuRegistry::Instance().SetSortOrder(path, minutes);
    }
}

std::string TimeDebugManager::CurrentTime() const {
    constexpr char TimeDisplayFormat[] = "yyyy-MM-dd hh:mm:ss a xxx";
    return FormatInZone(_mutableTimeProvider->Now(), TimeDisplayFormat,
                        TimeCheatConfigUtils::IsEnabled() ? TimeCheatConfigUtils::GetTimezone() : "");
}

}  // namespace Tallow
