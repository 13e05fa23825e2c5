/*
 * Boots the real error handling in a test and drives it from a raised error to the text of the
 * dialog. One fake object stands in for the services that higher-level code would bind. The
 * fixture's constructor does the first boot. After that, a test sets fields of `above`, passes
 * errors to Route, uses Press for the buttons and reads the outcome from Dialog. Restart boots
 * again with the same fixture members, so a test can follow state from one boot to the next.
 */
#pragma once

#include "client/diagnostics/crash/CrashReportConsent.h"
#include "client/diagnostics/crash/CrashReportInitialization.h"
#include "client/diagnostics/crash/CrashReportModule.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogDisplayManager.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"
#include "client/diagnostics/routing/ErrorHandlerModule.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/diagnostics/routing/UnhandledExceptionRouter.h"
#include "client/foundation/files/DataFolder_testing.h"
#include "client/foundation/frame/MainThreadActionRouter.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/lifecycle/IBackendAppProvider.h"
#include "client/foundation/lifecycle/Lifecycle_testing.h"
#include "client/foundation/log/Log_testing.h"
#include "client/foundation/modules/SystemModule.h"
#include "client/foundation/steps/Initializer.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/namedvalues/NamedValueModule.h"
#include "engine/core/DeviceClock.h"

namespace Tallow {

// Implements all interfaces in ErrorServices.h and CrashReportConsent.h, in place of the higher-level code.
// Translate returns the key itself if `texts` has no entry for it.
struct FakeUpperFloors final : Larkhill::Object,
                               IErrorTranslations,
                               IErrorDialogScreen,
                               IErrorDialogOverrides,
                               IErrorTelemetryReporter,
                               IOpenUrlHelper,
                               IEulaAcceptance,
                               IPlayerAge,
                               IBackendAppProvider {
    // Reports every key except `untranslatedKey` as translated, even one that `texts` lacks, so
    // tests need to fill in only the texts that they check.
    bool HasTranslation(std::string_view key) const override { return key != untranslatedKey; }
    std::string Translate(std::string_view key) const override {
        const auto found = texts.find(std::string(key));
        return found != texts.end() ? found->second : std::string(key);
    }
    // Counts instead of setting a flag, so that opening twice without closing gives 2, which
    // Dialog reports as a failure.
    void OpenPopup() override { ++openPopups; }
    bool IsPopupOpen() const override { return openPopups > 0; }
    void ClosePopup() override { --openPopups; }
    void SetInputBlocked(bool isBlocked) override { isInputBlocked = isBlocked; }
    std::map<std::string, std::string> ErrorDialogOverrides() const override { return overrides; }
    void Report(const TallowError& error) override { onReport(error); }
    void OpenUrl(const std::string& url) override { openedUrls.push_back(url); }
    bool IsEulaAccepted() const override { return isEulaAccepted; }
    bool IsOfAge() const override { return isOfAge; }
    bool IsAvailable() const override { return isBackendAvailable; }

    std::map<std::string, std::string> texts, overrides;
    std::string untranslatedKey;
    // Does nothing by default, because calling an empty std::function would throw.
    std::function<void(const TallowError&)> onReport = [](const TallowError&) {};
    std::vector<std::string> openedUrls;
    int openPopups = 0;
    bool isInputBlocked = false, isEulaAccepted = false, isOfAge = false, isBackendAvailable = true;
};

// The real router, dialogs and crash reporting, started as the boot starts them.
class ErrorsTest : public ClientTest {
  protected:
    ErrorsTest() {
        // The counter is a static that outlives each boot and each test, so errors of an earlier
        // test in the same process would otherwise count here. Restart leaves it alone, as a soft
        // reboot does.
        CrossRebootFatalErrorCounter::Instance() = {};
        Restart();
    }
    ~ErrorsTest() override {
        // Must run here, while `above`, `identity` and `lifecycle` still exist: members are
        // destroyed only after this body, and the injector is bound to them. It also comes before
        // the errors are cleared, so that errors logged during the reset are cleared too.
        Larkhill::Generation::Current()->Reset();
        errors.clear();  // otherwise, the errors in the log would fail the test
    }

    // Ends the current boot, if there is one, and starts the next. Pass false to stay in the phase
    // before the game's own error dialog is enabled.
    void Restart(bool withDialogs = true) {
        if (Larkhill::Injector::Instance()) Larkhill::Generation::Current()->Reset();
        // `above` outlives the boot, so a popup left open would still count, and the next one
        // would make 2. Setting the count after the reset also covers popups that the reset itself
        // closes.
        above.openPopups = 0;
        Larkhill::Boot([&](Larkhill::TestModule& module) {
            module.Install<SystemModule>();
            module.Install<NamedValueModule>();
            module.Install<CrashReportModule>();
            module.Install<ErrorHandlerModule>();
            module.BindInterfaceToInstance<IIdentityProvider>(identity);
            module.BindInterfaceToInstance<ILifecycleController>(lifecycle);
            // Binds the one object to all these interfaces, so a change that a test makes to
            // `above` is seen through each of them.
            module.BindInterfaceToInstance<IErrorTranslations>(above)
                .AndShareBindingWith<IErrorDialogScreen>()
                .AndShareBindingWith<IErrorDialogOverrides>()
                .AndShareBindingWith<IErrorTelemetryReporter>()
                .AndShareBindingWith<IOpenUrlHelper>()
                .AndShareBindingWith<IEulaAcceptance>()
                .AndShareBindingWith<IPlayerAge>()
                .AndShareBindingWith<IBackendAppProvider>();
        });
        // The order follows the dependencies: the callback manager hands exceptions to the main
        // thread, and the exception router subscribes to the callback manager's event.
        Initializer::Chain({&Get<MainThreadActionRouter>(), &Get<UnhandledExceptionCallbackManager>(),
                            &Get<UnhandledExceptionRouter>(), &Get<CrashReportInitialization>()},
                           {});
        if (withDialogs) Get<EnableGameUiErrorDialogStep>().Initialize({});
    }

    // Looks in the current injector at each call. Call it again after Restart instead of keeping a
    // reference from the previous boot.
    template <class T>
    static T& Get() {
        return *Larkhill::Injector::Instance()->Get<T>();
    }

    static void Route(const TallowError& error) { Get<IErrorRouter>().OnError(error); }
    static void Press(size_t button) { Get<ErrorDialogManager>().PressButton(button); }

    // Returns the dialog that the player sees two frames later: "message [button] [button]", or "" for none.
    std::string Dialog() {
        Engine::Step(0);
        Engine::Step(0);
        EXPECT_LE(above.openPopups, 1);
        if (!above.IsPopupOpen()) return "";
        // The message "Oops" with the actions "Retry" and "Quit" gives "Oops [Retry] [Quit]".
        std::string text = Get<ErrorDialogDisplayManager>().DisplayInfo().Message;
        for (const ErrorActionInfo& action : Get<ErrorDialogDisplayManager>().Actions())
            text += " [" + action.Text + "]";
        return text;
    }

    // These members are constructed before the constructor's body calls Restart, so the first boot
    // already finds the folder and the clock in place.
    TemporaryDataFolder dataFolder;
    Engine::VirtualClock clock;
    FakeUpperFloors above;
    FakeIdentityProvider identity;
    RecordingLifecycleController lifecycle;
};

}  // namespace Tallow
