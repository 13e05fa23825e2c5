#include "app/dev/DevPlayer_testing.h"
#include "client/debug/game/errors/DebugExceptionPopup.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/diagnostics/routing/messages/ErrorDisplayInfoProvider.h"
#include "engine/fields/Template.h"
#include "engine/platform/Alert.h"
#include "engine/pointer/Hand.h"
#include "server/LocalServer.h"

namespace Tallow {

namespace ErrorPaths = TallowDebugMenuPaths::ErrorHandling;

struct ForcedErrors : DevPlayerTest {
    void SetUp() override {
        player.ExpectError("");
        player.ReachHub();
    }

    // Taps the dialog's button, which reboots the game. Then skips ten minutes, because the game would take
    // errors in quick succession for a loop of reboots.
    void Restart() {
        player.Tap("button1");
        player.WaitFor("LoadingScreen");
        player.WaitForScreen("landing");
        player.Skip(600);
    }
};

TEST_F(ForcedErrors, ReachTheirDialogs) {
    const struct {
        std::string path;
        const char *button, *inLog;
    } cases[] = {
        {ErrorPaths::ForceFatalMultipleLoginErrorResponseBase.Text(), "Restart", "MultipleLoginsDetected"},
        {ErrorPaths::ForceFatalServerErrorResponseBase + "OfferExpired", "Restart", "Http[400]"},
        {ErrorPaths::ForceFatalServerErrorResponseBase + "NotFound", "Restart", "NotFound Error from"},
        {ErrorPaths::ForceHttpErrorBase + "404", "Restart", "Http[404]"},
        {ErrorPaths::ForceApplicationErrorBase + "InternalError", "Restart", "InternalError"},
        {ErrorPaths::FatalErrorWithLargeStackTrace.Text(), "Restart", "forced from the debug menu"},
        {ErrorPaths::FatalErrorThreaded.Text(), "Restart", "forced from the debug menu"},
    };
    for (const auto& [path, button, inLog] : cases) {
        const int before = player.CountInLog(inLog);
        player.Run(path);
        EXPECT_EQ(player.Read("button1"), button) << path;
        EXPECT_GT(player.CountInLog(inLog), before) << path;
        if (&path == &cases[0].path) {
            EXPECT_THAT(player.Read("message"), testing::HasSubstr("another device"));
        }
        Restart();
        player.Wait(3);
        EXPECT_FALSE(player.Sees("button1")) << path;
    }

    player.Run(ErrorPaths::ForceNonFatalError);
    EXPECT_EQ(player.Read("button1"), "OK");
    player.SavePicture("debug-error");
    player.Tap("button1");
    player.WaitUntilGone("button1");
    player.Run(ErrorPaths::ForceRetryableServerErrorResponseBase + "UnhandledException");
    EXPECT_EQ(player.Read("button1"), "Try again");
    player.Run(ErrorPaths::UnrecoverableError);
    player.WaitUntilGone("button1");
}

TEST_F(ForcedErrors, ACannedResponseAnswersOneRequest) {
    const DebugPath& level = ErrorPaths::ForceApiErrorOnNextNetworkResponse;
    player.Run(level + "SelectApiError/BadData");
    player.Run(level + "SelectHttpCode/400");
    EXPECT_EQ(player.Page(level + "Selected Error"), "HttpCode: 400\nApiErrorCode: BadData");
    player.Run(level + "Force Selected Error");
    player.Run(TallowDebugMenuPaths::GameService::TestApi);
    player.WaitFor("button1");
    EXPECT_EQ(player.Server().Requests("test").size(), 0u);
    EXPECT_GT(player.CountInLog("ServerApi["), 0);

    player.Run(TallowDebugMenuPaths::GameService::TestApi);
    player.WaitUntil("the request", [&] { return player.Server().Requests("test").size() == 1; });
}

TEST_F(ForcedErrors, AnErrorForTheNextBootOccursOnce) {
    player.Run(ErrorPaths::RegisterFatalErrorForAfterBootAssets);
    player.SoftReboot();
    Restart();
    const int logged = player.CountInLog("Early Fatal Error Thrower");
    EXPECT_GT(logged, 0);

    player.Run(ErrorPaths::RegisterFatalErrorForBeforeBootAssets);
    player.Quit();
    player.Start();
    player.WaitUntil("the system's alert", [] { return Engine::Alert::Current() != nullptr; });
    player.Quit();
    player.ReachHub();
}

TEST_F(ForcedErrors, IncludeDetailsForDevelopers) {
    const TallowError error = TallowError::Builder(ClientErrorCode::InternalError, "Oh no");
    EXPECT_THAT(player.Get<ErrorDisplayInfoProvider>()
                    .GetDisplayInfo(error, DisplayedErrorAction::Restart)
                    .DiagnosticMessage,
                testing::MatchesRegex(
                    "\\[[-0-9:]+\\]\n\nDEBUG INFO:\n.*Oh no.*\n\nPlayer ID: .+\nTime Stamp: 12:00:.."));

    const auto prefab = Engine::Assets::Load<Engine::Template>("prefab.ui_DebugExceptionPopup");
    auto& popup = *Engine::Instantiate(prefab->Root(), &Engine::Hand::Find("SystemPopupLayer"))
                       ->Get<DebugExceptionPopup>();
    EXPECT_FALSE(player.Sees("stackTrace"));
    std::string trace;
    while (trace.size() < 12000)
        trace += "at Tallow::Frame()\n";
    popup.ShowPopup("First", trace);
    popup.ShowPopup("Second", "");
    EXPECT_EQ(player.Read("message"), "First");
    EXPECT_EQ(player.Read("stackTrace"), trace.substr(0, 12000) + "<truncated>");
    player.SavePicture("debug-exception");
    player.Tap("SystemPopupLayer/close");
    player.WaitUntilGone("stackTrace");
}

}  // namespace Tallow
