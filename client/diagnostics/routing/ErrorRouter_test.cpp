#include <system_error>
#include <thread>

#include "ApiError.proto.h"
#include "client/diagnostics/routing/Errors_testing.h"
#include "client/diagnostics/routing/NativeAlerts.h"
#include "client/diagnostics/routing/RetryableErrorHandler.h"
#include "client/foundation/files/FileUtils.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/lifecycle/ApplicationExceptionObserver.h"
#include "client/foundation/timers/RetryCallbackWrapper.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Alert.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using enum ClientErrorCode;

constexpr const char* kFatalDialog = "ERROR_GAME_MESSAGE [ERROR_BUTTON_RESTART]";

// A failed operation that counts how often it is retried and how often it is ignored.
struct Operation final : IRetryableObject, IIgnorableObject {
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) override {
        ++retries;
        complete = std::move(onRetryComplete);
    }
    void Ignore(const TallowError&) override { ++ignores; }

    int retries = 0, ignores = 0;
    Larkhill::Callback<> complete;
};

class Routing : public ErrorsTest {
  protected:
    TallowError::ErrorBuilder Retryable(ClientErrorCode code) {
        return TallowError::Builder(code).SetRetryableObject(operation);
    }
    TallowError::ErrorBuilder Ignorable(ClientErrorCode code) {
        return TallowError::Builder(code).SetIgnorableObject(operation);
    }

    Operation operation;
};

TEST_F(Routing, EachKindOfErrorGetsItsDialog) {
    const std::pair<TallowError, const char*> cases[] = {
        {TallowError::Builder(InternalError), kFatalDialog},
        {Retryable(InternalError), "ERROR_GAME_RETRYABLE_MESSAGE [ERROR_BUTTON_RETRY]"},
        {Retryable(InternalError).SetIgnorableObject(operation),
         "ERROR_GAME_RETRYABLE_MESSAGE [ERROR_BUTTON_RETRY] [GENERIC_OK]"},
        {Retryable(InternalError).SetFlag(TallowErrorFlags::Unrecoverable),
         "ERROR_GAME_MESSAGE\nERROR_COME_BACK_LATER"},
        {Ignorable(DeeplinkFailure), "ERROR_GENERIC_NONFATAL_MESSAGE [GENERIC_OK]"},
        {Ignorable(DeeplinkFailure).SetUserErrorMessageOverride("Own words"), "Own words [GENERIC_OK]"},
        {Retryable(NoNetworkConnection), "ERROR_UNABLE_TO_CONNECT_MESSAGE [ERROR_BUTTON_RETRY]"},
        {TallowError::HttpErrorBuilder(500).SetRetryableObject(operation),
         "ERROR_NETWORK_MESSAGE [ERROR_BUTTON_RETRY]"},
        {TallowError::HttpErrorBuilder(503).SetRetryableObject(operation),
         "ERROR_SERVER_DOWN_MESSAGE [ERROR_BUTTON_RETRY]"},
        {TallowError::Builder(grovenova::SessionExpired),
         "ERROR_SERVER_INVALID_SESSION [ERROR_BUTTON_RESTART]"},
        {TallowError::Builder(grovenova::SessionExpired).SetFlag(TallowErrorFlags::Unrecoverable),
         "ERROR_SERVER_UNRECOVERABLE_MESSAGE\nERROR_COME_BACK_LATER"},
        {TallowError::Builder(grovenova::BadData), "ERROR_SERVER_MESSAGE [ERROR_BUTTON_RESTART]"},
        {TallowError::Builder(grovenova::ClientUpdateRequired),
         "CLIENT_OUT_OF_DATE_MESSAGE [CLIENT_OUT_OF_DATE_BUTTON_LABEL]"},
    };
    for (const auto& [error, dialog] : cases) {
        clock.Advance(100);
        Restart();
        errors.clear();
        Route(error);
        EXPECT_EQ(Dialog(), dialog);
        EXPECT_THAT(errors, ElementsAre(error.ToString()));
    }
}

TEST_F(Routing, TextsUseTheirDefaultsUnlessAllDownloadedValuesAreThere) {
    above.texts["ERROR_SERVER_DOWN_MESSAGE"] = "ERROR_SERVER_DOWN_MESSAGE_ANCHOR, WHEN";
    above.untranslatedKey = "ERROR_SERVER_DOWN_HEADER";
    const auto show = [] {
        return Get<ErrorDisplayInfoProvider>().GetDisplayInfo(TallowError::HttpErrorBuilder(503),
                                                              DisplayedErrorAction::Retry);
    };
    above.overrides = {{"ERROR_SERVER_DOWN_MESSAGE_ANCHOR", "News"}, {"WHEN", "WHEN we can"}, {"", "never"}};
    EXPECT_EQ(show().Message, "Grove Siege Forum, WHEN");
    above.overrides["ERROR_SERVER_DOWN_MESSAGE_URL"] = "https://news.example";
    EXPECT_EQ(show().Message, "News, WHEN we can");
    EXPECT_EQ(show().Title, "ERROR_GAME_HEADER");
    EXPECT_EQ(Get<ErrorDisplayInfoProvider>()
                  .GetDisplayInfo(TallowError::HttpErrorBuilder(503).SetUserErrorTitleOverride("Not today"),
                                  DisplayedErrorAction::Retry)
                  .Title,
              "Not today");
    EXPECT_EQ(show().ErrorCode, "1:503");
    EXPECT_EQ(show().DiagnosticMessage, "[001:503]\n\nkey-7\n12:00:00");
    EXPECT_EQ(
        show().WithOverrides("Down", "Later").ToString(),
        "Title: Down, Message: Later, ErrorCode: 1:503, DiagnosticMessage: [001:503]\n\nkey-7\n12:00:00");
}

TEST_F(Routing, TheRetryDialogWaitsForTheRetriesThenShowsNewErrorsAndFinallyCloses) {
    Route(Ignorable(DeeplinkFailure));
    Route(Retryable(InternalError));
    Press(0);
    EXPECT_TRUE(above.isInputBlocked);
    EXPECT_TRUE(Get<RetryableErrorHandler>().IsWaitingForRetries());

    Route(Retryable(RequestTimedOut));
    EXPECT_THAT(Dialog(), testing::StartsWith("ERROR_GAME_RETRYABLE_MESSAGE"));
    operation.complete();
    EXPECT_FALSE(above.isInputBlocked);
    EXPECT_EQ(Dialog(), "ERROR_UNABLE_TO_CONNECT_MESSAGE [ERROR_BUTTON_RETRY]");

    Press(1);
    Press(0);
    operation.complete();
    Route(Ignorable(StoreNotAvailable));
    Route(Ignorable(DeeplinkFailure));  // shares a dialog with the first DeeplinkFailure
    EXPECT_EQ(Dialog(), "ERROR_GENERIC_NONFATAL_MESSAGE [GENERIC_OK]");
    Press(0);
    EXPECT_EQ(operation.ignores, 2);
    EXPECT_EQ(Dialog(), "GENERIC_STORE_NOT_AVAILABLE_MESSAGE [GENERIC_OK]");
    Press(0);
    EXPECT_EQ(Dialog(), "");
    EXPECT_EQ(operation.retries, 2);
    EXPECT_EQ(operation.ignores, 3);
}

TEST_F(Routing, TheMostImportantRetryIsShownAndIgnoreAppliesToAllIgnorableErrors) {
    const auto shown = [] { return Get<ErrorDialogDisplayManager>().DisplayInfo().ErrorCode; };
    Route(Retryable(AdRequestFailed).SetIgnorableObject(operation));
    Route(Retryable(MissingAssets));
    Route(Retryable(InternalError));
    EXPECT_EQ(shown(), "4:1007");
    Route(Retryable(NoNetworkConnection).SetIgnorableObject(operation));
    EXPECT_EQ(shown(), "4:4004");
    Press(1);
    EXPECT_EQ(operation.ignores, 2);
    EXPECT_EQ(shown(), "4:1007");
}

TEST_F(Routing, ARetryThatThrowsBlocksNeitherOtherRetriesNorTheInput) {
    const auto throwing =
        std::make_shared<RetryCallbackWrapper>([](Larkhill::Callback<>) { throw std::logic_error("no"); });
    Route(TallowError::Builder(InternalError).SetRetryableObject(throwing));
    Route(Retryable(InternalError));
    Engine::Post([] { Press(0); });
    Engine::Step(0);
    EXPECT_EQ(operation.retries, 1);
    operation.complete();
    EXPECT_FALSE(above.isInputBlocked);
    EXPECT_FALSE(Get<RetryableErrorHandler>().IsWaitingForRetries());
    EXPECT_EQ(Dialog(), kFatalDialog);
}

TEST_F(Routing, ADialogThatIsAnsweredInItsFirstFrameNeverOpens) {
    Route(TallowError::Builder(InternalError)
              .SetRetryableObject(
                  std::make_shared<RetryCallbackWrapper>([](Larkhill::Callback<> complete) { complete(); })));
    Press(0);
    EXPECT_EQ(Dialog(), "");
    EXPECT_FALSE(above.isInputBlocked);
}

TEST_F(Routing, TheFourthFatalErrorInARowOffersNoRestart) {
    const std::pair<double, const char*> gaps[] = {{0, kFatalDialog},
                                                   {20, kFatalDialog},
                                                   {20, kFatalDialog},
                                                   {60, "ERROR_GAME_MESSAGE\nERROR_COME_BACK_LATER"},
                                                   {60.001, kFatalDialog}};
    for (const auto& [gap, dialog] : gaps) {
        clock.Advance(gap);
        Route(TallowError::Builder(InternalError));
        // The second error must not count as another fatal error, because the first dialog is still open.
        Route(TallowError::Builder(InternalError));
        EXPECT_EQ(Dialog(), dialog) << gap;
        Press(0);
        Restart();
    }
    EXPECT_EQ(lifecycle.reboots, std::vector(4, SoftRebootReason::FatalError));
}

TEST_F(Routing, TheUpdateDialogComesBeforeTheUiAndStays) {
    Restart(false);
    Route(TallowError::Builder(ClientOutOfDate));
    EXPECT_FALSE(Engine::Alert::Current());
    Press(0);
    EXPECT_THAT(above.openedUrls, ElementsAre(testing::StartsWith("https://")));
    EXPECT_EQ(Dialog(), "CLIENT_OUT_OF_DATE_MESSAGE [CLIENT_OUT_OF_DATE_BUTTON_LABEL]");
}

TEST_F(Routing, BeforeTheUiTheFirstErrorIsAnAlertWhoseButtonRestarts) {
    Restart(false);
    Route(Retryable(NoNetworkConnection));
    Route(TallowError::Builder(InternalError));
    EXPECT_EQ(Dialog(), "");
    ASSERT_TRUE(Engine::Alert::Current());
    EXPECT_EQ(Engine::Alert::Current()->Message, "ERROR_UNABLE_TO_CONNECT_MESSAGE");
    EXPECT_EQ(Engine::Alert::Current()->Button, "ERROR_BUTTON_RESTART");
    Engine::Alert::Press();
    EXPECT_TRUE(lifecycle.reboots.empty());
    Engine::Step(0);
    EXPECT_THAT(lifecycle.reboots, ElementsAre(SoftRebootReason::FatalError));
}

TEST_F(Routing, AnExceptionInAFrameListenerIsFatalButALoggedExceptionIsNot) {
    TallowLog::Exception(LogCategory::System, std::logic_error("only a line"));
    Engine::Log::Error("only a line");
    EXPECT_EQ(Dialog(), "");

    struct Listener : Larkhill::Object {
        void OnUpdate() { throw std::logic_error("in every frame"); }
    } listener;
    Larkhill::Subscribe<&Listener::OnUpdate>(Get<IFrameEventNotifierSystem>().OnUpdated, &listener);
    Engine::Step(0);
    EXPECT_EQ(Dialog(), kFatalDialog);
    EXPECT_EQ(Get<ErrorDialogDisplayManager>().DisplayInfo().ErrorCode, "4:1101");
}

TEST_F(Routing, AnExceptionOfAnotherThreadIsRoutedInTheNextFrame) {
    std::vector<TallowError> reported;
    above.onReport = [&](const TallowError& error) { reported.push_back(error); };
    Restart();
    std::thread([] {
        ApplicationExceptionObserver::Report(std::make_exception_ptr(std::logic_error("far away")));
    }).join();
    EXPECT_TRUE(reported.empty());
    Engine::Step(0);
    ASSERT_EQ(reported.size(), 1u);
    EXPECT_TRUE(reported[0].IsCode(UnhandledException));
    EXPECT_THAT(errors, ElementsAre("logic_error: far away"));
}

TEST_F(Routing, AFullDiskShowsTheStorageDialogAndKeepsTheOldRecord) {
    const std::string record = dataFolder.Path() + "/Persistence/lives";
    PlayerFiles::Write(record, "old");
    PlayerFiles::Flush();
    Engine::SafeFile::Watch(
        [] { throw std::system_error(std::make_error_code(std::errc::no_space_on_device)); });
    PlayerFiles::Write(record, "new");
    PlayerFiles::Flush();
    EXPECT_EQ(Dialog(), "INSUFFICIENT_STORAGE_ERROR_MESSAGE [ERROR_BUTTON_RESTART]");
    EXPECT_EQ(Larkhill::FileUtils::ReadFileBytes(record), "old");
    PlayerFiles::Discard(record);
    Engine::SafeFile::Watch({});
}

TEST_F(Routing, AFailureInTheRouterItselfIsLoggedAndNotRouted) {
    int reports = 0;
    above.onReport = [&](const TallowError&) {
        ++reports;
        Engine::Log::Write(Engine::Log::Level::Exception, "caught by the engine");
        throw std::logic_error("in a report");
    };
    Route(Ignorable(DeeplinkFailure));
    EXPECT_EQ(reports, 1);
    EXPECT_THAT(errors, testing::Contains("ErrorRouter: logic_error: in a report"));
    EXPECT_EQ(Dialog(), "ERROR_GENERIC_NONFATAL_MESSAGE [GENERIC_OK]");
}

TEST_F(Routing, TheIosAlertCallsBackOnlyItsLastCallerAndTheEditorAlertNone) {
    Larkhill::Generation::Current()->Reset();
    Larkhill::Boot(
        [](Larkhill::TestModule& module) { module.BindConcreteType<IosNativeAlertCallbackReceiver>(); });
    std::string closed;
    const auto ios = Larkhill::New<IosNativeAlertWrapper>();
    ios->DisplayAlert("", "", "", [&] { closed += "first"; });
    ios->DisplayAlert("", "", "", [&] { closed += "second"; });
    EditorNativeAlertAlertWrapper().DisplayAlert("T", "M", "B", [&] { closed += "editor"; });
    Get<IosNativeAlertCallbackReceiver>().OnAlertClosed("");
    EXPECT_EQ(closed, "second");
    EXPECT_THAT(errors, ElementsAre(testing::EndsWith("Title: T\nMessage: M\nButton Text: B")));
}

}  // namespace
}  // namespace Tallow
