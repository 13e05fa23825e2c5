#include "sdk/backend/auth/Auth.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/Frame.h"
#include "sdk/backend/auth/IdToken.h"
#include "sdk/backend/auth/Secrets.h"

namespace Backend {
namespace {

TEST(IdToken, IsValidOnlyIfItIsGenuineAndHasNotExpired) {
    const std::string token = IdToken::Issue("ann", 50, 100, "key");
    EXPECT_EQ(IdToken::Verify(token, 3699, "key"), "ann");
    EXPECT_EQ(IdToken::Verify(token, 3700, "key"), std::nullopt);

    const std::string other = IdToken::Issue("bob", 50, 100, "another key");
    const std::string spliced = other.substr(0, other.rfind('.')) + token.substr(token.rfind('.'));
    for (const std::string& forged : {other, spliced, token.substr(0, token.rfind('.') + 1), std::string()})
        EXPECT_EQ(IdToken::Verify(forged, 100, "key"), std::nullopt) << forged;
}

TEST(Auth, TheDeviceKeepsItsUser) {
    const std::string folder = testing::TempDir() + Secrets::RandomHex(8);
    const auto clock = [] { return 100; };
    Auth first(folder, "key", clock);
    std::vector<Auth::Result> results;
    const auto keep = [&](const Auth::Result& result) { results.push_back(result); };

    first.FailNext(Auth::Step::SignIn, Auth::Outcome::Cancelled);
    first.SignInAnonymously(keep);
    EXPECT_EQ(first.CurrentUser(), std::nullopt);
    first.SignInAnonymously(keep);
    Auth second(folder, "new key", clock);
    second.GetIdToken(keep);
    EXPECT_TRUE(results.empty());

    Engine::Step(0);
    ASSERT_EQ(results.size(), 3u);
    EXPECT_EQ(results[0].outcome, Auth::Outcome::Cancelled);
    EXPECT_EQ(IdToken::Verify(results[2].value, 100, "new key"), first.DeviceUserId());

    // Auth writes to this path first. A folder there makes the writing fail.
    std::filesystem::create_directory(folder + "/user~wip");
    EXPECT_THROW(second.ReplaceDeviceUserId("bob"), std::filesystem::filesystem_error);
    EXPECT_EQ(second.DeviceUserId(), first.DeviceUserId()) << "as the next start has it";
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace Backend
