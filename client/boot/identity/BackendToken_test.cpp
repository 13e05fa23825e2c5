/*
 * Tests the parser with tokens that the backend SDK issues, and with malformed texts.
 */
#include "client/boot/identity/BackendToken.h"

#include "client/foundation/log/Log_testing.h"
#include "client/foundation/time/TimeConversion.h"
#include "sdk/backend/auth/IdToken.h"

namespace Tallow {
namespace {

struct BackendTokenTest : ClientTest {};

TEST_F(BackendTokenTest, ReadsClaimsOfAnyLengthAndCharacters) {
    // These user ids give tokens with each length of padding, and with the two characters that base64url
    // replaces.
    for (const std::string user : {"a", "ab", "abc", "~~~>>>~~~\x7f\x7f\x7f?"}) {
        const auto token = BackendToken::Parse(Backend::IdToken::Issue(user, 500, 1000, "key"));
        ASSERT_TRUE(token) << user;
        EXPECT_EQ(token->Subject, user);
        EXPECT_EQ(TimeConversion::FromDateTimeToTimestamp(token->AuthenticationTime), 500);
        // The 1000 passed to Issue plus 3600 seconds, which is one hour.
        EXPECT_EQ(TimeConversion::FromDateTimeToTimestamp(token->ExpiresAt), 4600);
    }
}

TEST_F(BackendTokenTest, LogsAnErrorForAnInvalidToken) {
    // The texts fail at different stages: some have no dot, others have a payload that can't be
    // decoded or has no expiry.
    for (const char* text : {"", "nodots", ".", "a.!!!.c", "a.e30.c", "a.W10.c"}) {
        EXPECT_FALSE(BackendToken::Parse(text)) << text;
        // The exchange empties the list, so that each text is checked against its own error only.
        EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre("Failed to parse Backend Token"));
    }
}

}  // namespace
}  // namespace Tallow
