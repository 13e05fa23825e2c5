/*
 * Tests that providers on one device share a persona, and that a missing or malformed creation
 * time counts as 0.
 */
#include "client/boot/identity/DevicePrefsIdentityProvider.h"

#include <gmock/gmock.h>

#include "client/foundation/files/DataFolder_testing.h"

namespace Tallow {
namespace {

TEST(DevicePrefsIdentityProvider, CreatesOnePersonaPerDeviceAndAcceptsAMalformedDate) {
    const TemporaryDataFolder device;
    DevicePrefsIdentityProvider first, second;
    EXPECT_FALSE(first.IsIdentityAvailable());
    first.Initialize({});
    // Finds the text that the first provider stored, so it must not generate another id.
    second.Initialize({});
    EXPECT_THAT(first.CurrentPersonaId(), testing::MatchesRegex("[0-9]+"));
    EXPECT_EQ(second.AnonymousPlayerKey(), first.CurrentPersonaId() + ".anonymous_player_key");

    Preferences::SetText("PersonaIdAndDateCreated", "12.0");
    first.RefreshIdentity();
    for (const char* stored : {"12", "12.3x"}) {
        Preferences::SetText("PersonaIdAndDateCreated", stored);
        second.RefreshIdentity();
        // Both "12" and "12.3x" must give the same persona as "12.0".
        EXPECT_EQ(second.CurrentPersona().ToString(), first.CurrentPersona().ToString()) << stored;
    }
}

}  // namespace
}  // namespace Tallow
