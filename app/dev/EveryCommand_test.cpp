#include <filesystem>

#include "app/dev/DevPlayer_testing.h"
#include "app/Player_testing.h"
#include "client/debug/menu/windows/DebugMenuSystem.h"
#include "client/foundation/injection/Generation.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/network/http/HttpClient.h"
#include "server/LocalServer.h"

namespace Tallow {

using Brindle::DebugMenu::CommandPtr;
using Brindle::DebugMenu::DebugMenuCommandType;
using Brindle::DebugMenu::DebugMenuRegistry;

// Commands that end the process, each with a check of the exit status.
const std::map<std::string, std::function<bool(int)>> kLastCommands = {
    {"/System/Kestrel/Persistence/Wipe All PersistenceService Data", testing::ExitedWithCode(0)},
    {"/System/CrashReport/Force Abort", testing::KilledBySignal(SIGABRT)},
    {"/System/CrashReport/Force FatalError", testing::KilledBySignal(SIGABRT)},
    {"/System/CrashReport/Force PureVirtualFunction", testing::KilledBySignal(SIGABRT)},
    // A sanitizer may end the process before the signal does.
    {"/System/CrashReport/Force AccessViolation", [](int status) { return status != 0; }},
};

// The parameter: true for the full boot.
struct EveryCommand : DevPlayerTest, testing::WithParamInterface<bool> {
    static CommandPtr Find(const DevPlayer::Path& path) {
        return DebugMenuRegistry::Instance().GetDebugMenuCommand(path);
    }

    void Show(const DevPlayer::Path& label) {
        player.Menu().PinnedWindows().CreateStickyDebugWindow(label);
        player.Frame();
        const std::string text = player.ReadEntry(player.Menu().OpenWindows().at(0)->Model.RootPath, "text");
        for (const auto& [name, value] : AppSettingsModel::Instance().DeploymentStrings)
            if (name.find("Token") != name.npos || name.find("Api") != name.npos) {
                EXPECT_EQ(text.find(value), text.npos) << label.StringValue() << " shows " << name;
            }
        player.Menu().PinnedWindows().DestroyStickyDebugWindow(label);
    }

    void Run(const CommandPtr& command) {
        const uint32_t generation = Larkhill::Generation::Number();
        if (command->CommandType() != DebugMenuCommandType::ToggleGroup)
            command->Run(command->InitialValue());
        else if (const auto choices = command->Options.DataProvider(); !choices.empty())
            command->Run(choices.back());
        player.Frame();
        if (Larkhill::Generation::Number() != generation) StartAgain();
    }

    // Up to two boots may fail: two commands register an error for the next boot.
    void StartAgain() {
        for (int failures = 0;; ++failures) {
            player.Quit();
            try {
                return player.ReachHub();
            } catch (const std::runtime_error&) {
                if (failures == 2) throw;
            }
        }
    }
};

TEST_P(EveryCommand, IsShownOrRun) {
    player.UseFullBoot(GetParam());
    player.ReachHub();
    std::vector<DevPlayer::Path> paths;
    for (const auto& [path, command] : DebugMenuRegistry::Instance().Entries())
        paths.push_back(path);
    for (const DevPlayer::Path& path : paths)
        if (Find(path)->CommandType() == DebugMenuCommandType::Label) Show(path);
    EXPECT_EQ(player.UnexpectedErrors(), "");

    // Errors and overrides run last, because the game may not start again after them.
    for (const char* level : {"/System/Errors/", "/NamedValues/"})
        std::ranges::stable_partition(
            paths, [&](const auto& path) { return !path.StringValue().starts_with(level); });
    player.ExpectError("");
    for (const DevPlayer::Path& path : paths) {
        SCOPED_TRACE(path.StringValue());
        const CommandPtr command = Find(path);
        EXPECT_TRUE(command) << "It was gone before its turn";
        if (command && command->CommandType() != DebugMenuCommandType::Label &&
            !kLastCommands.contains(path.StringValue()))
            Run(command);
    }
}

INSTANTIATE_TEST_SUITE_P(Boots, EveryCommand, testing::Bool());

TEST(LastCommandDeathTest, EndsTheProcess) {
    // The child processes can't remove their data folders, so the test collects these in one folder.
    const std::filesystem::path temporary = std::filesystem::temp_directory_path();
    std::string scratch = temporary / "grove-XXXXXX";
    setenv("TMPDIR", mkdtemp(scratch.data()), true);
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    auto run = [](const std::string& path) {
        DevPlayer player;
        player.UseFullBoot();
        player.ReachHub();
        player.Run(path);
    };
    for (const auto& [path, hasEndedSo] : kLastCommands)
        EXPECT_EXIT(run(path), hasEndedSo, "") << path;
    setenv("TMPDIR", temporary.c_str(), true);
    std::filesystem::remove_all(scratch);
}

struct ShippedProgram : PlayerTest {};

TEST_F(ShippedProgram, HasNoCommandsAndItsServerNoDevelopmentRows) {
    player.ReachHub();
    EXPECT_TRUE(DevPlayer::Paths().empty());
    for (auto [method, path] : {std::pair{HttpMethod::Post, "dev/v1/forceError"},
                                {HttpMethod::Post, "cheat/registration/v1/addWarning"},
                                {HttpMethod::Get, "test"}}) {
        NetworkRequest request(Uri(player.Server().GameServerBaseUrl() + path));
        request.Method = method;
        request.Payload = "";
        int32_t status = 0;
        HttpClient::Send(request, {}, {},
                         [&](NetworkResponse response) { status = response.HttpResponseCode; });
        player.WaitUntil("the answer", [&] { return status != 0; });
        EXPECT_EQ(status, 404) << path;
    }
}

}  // namespace Tallow
