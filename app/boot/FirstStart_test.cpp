#include "app/Player_testing.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"

namespace Tallow {
namespace {

struct FirstStart : PlayerTest {
    std::string PlayerId() { return player.Get<IIdentityProvider>().CurrentPersonaId(); }
};

TEST_F(FirstStart, AsksForTheAgreementOnceAndKeepsThePlayer) {
    player.Start();
    player.WaitFor("LoadingScreen");
    player.SavePicture("boot-loading");
    player.WaitForScreen("agreement");
    player.SavePicture("boot-agreement");
    player.Tap("accept");
    player.WaitForScreen("home");
    player.SavePicture("boot-home");
    const std::string id = PlayerId();
    EXPECT_NE(id, "");

    for (auto end : {&Player::Kill, &Player::Quit}) {
        (player.*end)();
        player.Start();
        player.WaitForScreen("home");
        EXPECT_EQ(PlayerId(), id);
    }
}

}  // namespace
}  // namespace Tallow
