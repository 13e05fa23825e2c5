#include "app/dev/DevPlayer_testing.h"
#include "client/foundation/injection/Generation.h"
#include "engine/platform/Clipboard.h"

namespace Tallow {

struct DevelopmentProgram : DevPlayerTest {};

TEST_F(DevelopmentProgram, HasTheSamePathsAfterThreeReboots) {
    player.ReachHub();
    const std::vector<std::string> paths = player.Paths();
    for (int reboot = 0; reboot < 3; ++reboot) {
        const uint32_t generation = Larkhill::Generation::Number();
        player.Run(TallowDebugMenuPaths::AppLifecycle::HardReboot);
        player.WaitUntil("the reset", [&] { return Larkhill::Generation::Number() != generation; });
        player.ReachHub();
    }
    EXPECT_EQ(player.Paths(), paths);

    player.Run(TallowDebugMenuPaths::CopyDebugPaths::MenuPath);
    EXPECT_THAT(Engine::Clipboard::Text(), testing::StartsWith(paths[0] + '\n' + paths[1]));
    EXPECT_THAT(Engine::Clipboard::Text(), testing::EndsWith(paths.back()));
}

}  // namespace Tallow
