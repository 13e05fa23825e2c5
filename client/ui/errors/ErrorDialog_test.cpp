#include "client/diagnostics/crash/CrashReportModule.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"
#include "client/diagnostics/routing/ErrorHandlerModule.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/diagnostics/routing/UnhandledExceptionRouter.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/timers/RetryCallbackWrapper.h"
#include "client/ui/errors/ErrorDialogModule.h"
#include "client/ui/kit/Kit_testing.h"
#include "client/ui/popups/IUIPopupService.h"
#include "engine/platform/Alert.h"

namespace Tallow {
namespace {

using Engine::Hand;

void InstallErrors(Larkhill::TestModule& module) {
    module.Install<CrashReportModule>();
    module.Install<ErrorHandlerModule>();
    module.Install<ErrorDialogModule>();
    module.BindInterfaceFromTo<ILifecycleController, RecordingLifecycleController>();
}

class ErrorDialog : public KitTest {
  protected:
    ErrorDialog() : KitTest(InstallErrors) {
        CrossRebootFatalErrorCounter::Instance() = {};
        Initialize<UnhandledExceptionRouter>();
        Initialize<EnableGameUiErrorDialogStep>();
    }

    void Route(const TallowError& error) {
        Get<IErrorRouter>().OnError(error);
        errors.clear();
        hand.Wait(1);
    }

    void Tap(const char* name) {
        hand.Tap(name);
        hand.Wait(1);
    }
};

TEST_F(ErrorDialog, OffersARetryWaitsForItAndClosesWhenItHasSucceeded) {
    Larkhill::Callback<> complete;
    const auto retry = std::make_shared<RetryCallbackWrapper>(
        [&](Larkhill::Callback<> onComplete) { complete = std::move(onComplete); });
    Route(TallowError::HttpErrorBuilder(503).SetRetryableObject(retry).SetIgnorableObject(
        DoNothingIgnorableObject::Instance));
    hand.PressKey(Engine::Key::Enter);
    hand.Tap(Engine::Vector2{20, 20});
    hand.Wait(1);
    EXPECT_EQ(Hand::Read("code"), "1:503");
    EXPECT_EQ(Hand::Read("button1") + ", " + Hand::Read("button2"), "Try again, OK");
    KeepPicture("error-retry");

    Tap("button1");
    EXPECT_TRUE(IsShown("waiting") && IsInputBlocked());
    EXPECT_FALSE(IsShown("button1") || IsShown("button2"));
    KeepPicture("error-waiting");
    PressBack();
    EXPECT_TRUE(IsShown("waiting"));

    complete();
    hand.Wait(1);
    EXPECT_FALSE(IsShown("message") || IsInputBlocked());

    Route(TallowError::Builder(ClientErrorCode::DeeplinkFailure)
              .SetIgnorableObject(DoNothingIgnorableObject::Instance));
    EXPECT_EQ(Hand::Read("message"), "That didn’t work, but you can keep playing.");
    KeepPicture("error-ignorable");
    Tap("button1");
    EXPECT_FALSE(IsShown("message"));
}

TEST_F(ErrorDialog, IgnoresATapAtTheMomentOfItsAppearance) {
    int retries = 0;
    Get<IErrorRouter>().OnError(TallowError::HttpErrorBuilder(503).SetRetryableObject(
        std::make_shared<RetryCallbackWrapper>([&](Larkhill::Callback<>) { ++retries; })));
    errors.clear();
    while (!IsShown("button1") || !Hand::CanTouch("button1"))
        Engine::Step(kFrame);
    hand.Tap("button1");
    EXPECT_EQ(retries, 0);
    hand.Wait(0.2f);
    hand.Tap("button1");
    EXPECT_EQ(retries, 1);
}

TEST_F(ErrorDialog, ADoubleTapLeavesTheNextMessageOpen) {
    for (const ClientErrorCode code : {ClientErrorCode::DeeplinkFailure, ClientErrorCode::StoreNotAvailable})
        Route(TallowError::Builder(code).SetIgnorableObject(DoNothingIgnorableObject::Instance));
    const std::string first = Hand::Read("message");
    hand.Tap("button1");
    hand.Wait(0.25f);
    hand.Tap("button1");
    hand.Wait(0.5f);
    ASSERT_TRUE(IsShown("message"));
    EXPECT_NE(Hand::Read("message"), first);
    Tap("button1");
    EXPECT_FALSE(IsShown("message"));
}

TEST_F(ErrorDialog, TheBackKeyPressesItsLastButtonAndTheEnterKeyItsOnlyButton) {
    int retries = 0;
    const auto retry = std::make_shared<RetryCallbackWrapper>([&](Larkhill::Callback<> onComplete) {
        ++retries;
        onComplete();
    });
    for (const Engine::Key key : {Engine::Key::Enter, Engine::Key::Escape}) {
        Get<IErrorRouter>().OnError(TallowError::HttpErrorBuilder(503).SetRetryableObject(retry));
        errors.clear();
        for (int slowFrame = 0; slowFrame < 6; ++slowFrame)
            Engine::Step(0.5f);
        hand.PressKey(key);
        hand.Wait(1);
        EXPECT_FALSE(IsShown("message"));
    }
    EXPECT_EQ(retries, 2);
    Route(TallowError::HttpErrorBuilder(503).SetRetryableObject(retry).SetIgnorableObject(
        DoNothingIgnorableObject::Instance));
    PressBack();
    hand.Wait(1);
    EXPECT_FALSE(IsShown("message"));
    EXPECT_EQ(retries, 2);
}

TEST_F(ErrorDialog, ClosesForGoodEvenIfASecondErrorComesWhileItWaitsForAnotherPopupToHide) {
    Get<IUIPopupService>().DisplaySystemDialog({.Title = "GENERIC_YES"}, {{"GENERIC_OK"}});
    hand.Wait(1);
    for (int framesBetween = 0; framesBetween < 20; ++framesBetween) {
        for (int error = 0; error < 2; ++error) {
            Get<IErrorRouter>().OnError(TallowError::Builder(ClientErrorCode::DeeplinkFailure)
                                            .SetIgnorableObject(DoNothingIgnorableObject::Instance));
            hand.Wait(framesBetween * kFrame);
        }
        errors.clear();
        hand.Wait(1);
        EXPECT_FALSE(IsShown("option1"));
        Tap("button1");
        EXPECT_FALSE(IsShown("button1")) << framesBetween;
        EXPECT_TRUE(IsShown("option1")) << framesBetween;
    }
}

TEST_F(ErrorDialog, AThrowingFrameListenerLeadsToARestart) {
    struct Listener : Larkhill::Object {
        void OnUpdate() { throw std::logic_error("in every frame"); }
    } listener;
    Larkhill::Subscribe<&Listener::OnUpdate>(Get<IFrameEventNotifierSystem>().OnUpdated, &listener);
    hand.Wait(1);
    EXPECT_EQ(Hand::Read("button1"), "Restart");
    KeepPicture("error-fatal");
    Tap("button1");
    EXPECT_THAT(static_cast<RecordingLifecycleController&>(Get<ILifecycleController>()).reboots,
                testing::ElementsAre(SoftRebootReason::FatalError));
    errors.clear();
}

using ErrorAlert = LocalizationTest;

TEST_F(ErrorAlert, AnErrorBeforeAnyTextWasLoadedIsStillTranslated) {
    Engine::DeviceLocale::Set("es_ES");
    PersistenceTest::Start([&](Larkhill::TestModule& module) {
        module.Install<NamedValueModule>();
        module.Install<GameResourcesModule>();
        module.Install<LocalizationModule>();
        InstallErrors(module);
    });
    Get<IErrorRouter>().OnError(TallowError::HttpErrorBuilder(503));
    errors.clear();
    ASSERT_TRUE(Engine::Alert::Current());
    EXPECT_THAT(Engine::Alert::Current()->Message,
                testing::EndsWith("Novedades: Grove Siege Forum\nhttps://forum.grovesiege.example"));
    EXPECT_EQ(Engine::Alert::Current()->Button, "Reiniciar");
}

}  // namespace
}  // namespace Tallow
