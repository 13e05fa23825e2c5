#include "client/diagnostics/crash/CrashReportModule.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"
#include "client/diagnostics/routing/ErrorHandlerModule.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/diagnostics/routing/UnhandledExceptionRouter.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/timers/RetryCallbackWrapper.h"
#include "client/ui/errors/ErrorDialogModule.h"
#include "client/ui/root/UI_testing.h"
#include "engine/platform/Alert.h"

namespace Tallow {
namespace {

class ErrorDialog : public UITest {
  protected:
    ErrorDialog() { CrossRebootFatalErrorCounter::Instance() = {}; }
    ~ErrorDialog() override { Stop(); }

    void InstallErrors(Larkhill::TestModule& module) {
        module.Install<CrashReportModule>();
        module.Install<ErrorHandlerModule>();
        module.Install<ErrorDialogModule>();
        module.BindInterfaceToInstance<ILifecycleController>(lifecycle);
    }

    void Route(const TallowError& error) {
        Get<IErrorRouter>().OnError(error);
        errors.clear();
    }

    RecordingLifecycleController lifecycle;
};

TEST_F(ErrorDialog, AnErrorBeforeAnyTextWasLoadedHasItsWordsInTheAlert) {
    Engine::DeviceLocale::Set("es_ES");
    PersistenceTest::Start([&](Larkhill::TestModule& module) {
        module.Install<NamedValueModule>();
        module.Install<GameResourcesModule>();
        module.Install<LocalizationModule>();
        InstallErrors(module);
    });
    Route(TallowError::HttpErrorBuilder(503));
    ASSERT_TRUE(Engine::Alert::Current());
    EXPECT_THAT(Engine::Alert::Current()->Message,
                testing::EndsWith("Novedades: Grove Siege Forum\nhttps://forum.grovesiege.example"));
    EXPECT_EQ(Engine::Alert::Current()->Button, "Reiniciar");
}

}  // namespace
}  // namespace Tallow
