/*
 * Keeps a generated persona in the device's preferences and provides it as the player's identity.
 * RefreshIdentity loads the stored text, or makes one, and splits it at the first dot into the id
 * and the creation time. Initialize does this once and calls back immediately.
 */
#include "client/boot/identity/DevicePrefsIdentityProvider.h"

#include <fmt/format.h>

#include <charconv>
#include <ctime>

#include "client/foundation/preferences/Preferences.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/util/GuidGenerator.h"

namespace Tallow {

namespace {

// Returns "id.seconds": the persona's id, and the time at which it was created.
std::string LoadOrMakePersona() {
    constexpr const char* kKey = "PersonaIdAndDateCreated";
    std::string stored = Preferences::GetText(kKey);
    if (!StringExtensions::IsNullOrWhiteSpace(stored)) return stored;
    // The mask keeps the hash between 0 and 2147483647, so that the id has no minus sign and at
    // most ten digits.
    stored = fmt::format("{}.{}", std::hash<std::string>()(GuidGenerator().NewGuid()) & INT32_MAX,
                         TimeConversion::FromDateTimeToTimestamp(DateTime::UtcNow()));
    Preferences::SetText(kKey, stored);
    return stored;
}

// Converts seconds since 1970 to a local date and time. Treats a text that is not a number as 0.
std::string LocalTimeOf(std::string_view seconds) {
    std::time_t time = 0;
    // The comparison with the end also rejects trailing text: "3x" stops at the x and gives 0.
    if (std::from_chars(seconds.begin(), seconds.end(), time).ptr != seconds.end()) time = 0;
    std::tm local{};
    localtime_r(&time, &local);
    char text[64];
    return {text, std::strftime(text, sizeof text, "%x %X", &local)};
}

}  // namespace

void DevicePrefsIdentityProvider::Initialize(Larkhill::Callback<> onInitialized) {
    RefreshIdentity();
    onInitialized();
}

bool DevicePrefsIdentityProvider::IsIdentityAvailable() const {
    return !StringExtensions::IsNullOrWhiteSpace(_persona.personaId);
}

void DevicePrefsIdentityProvider::RefreshIdentity() {
    const std::string stored = LoadOrMakePersona();
    const size_t dot = stored.find('.');
    // Without a dot, substr(0, npos) makes the whole text the id, and the time below becomes 0.
    _persona.personaId = stored.substr(0, dot);
    _persona.anonymousPlayerKey = _persona.personaId + ".anonymous_player_key";
    _persona.dateCreated = LocalTimeOf(dot == std::string::npos ? "" : stored.substr(dot + 1));
    // Comes last, so that listeners see the complete persona.
    OnPersonaUpdated();
}

}  // namespace Tallow
