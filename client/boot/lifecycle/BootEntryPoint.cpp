/*
 * Starts the client from a component in the boot scene. OnStart loads the settings, starts the
 * SDK, builds the injector from the program's and the scene's modules, and hands over to
 * LifecycleController. The metrics for the boot states and the whole boot end only in the final
 * callback.
 */
#include "client/boot/lifecycle/EntryPoint.h"
#include "client/boot/lifecycle/LifecycleController.h"
#include "client/boot/modules/MasterModule.h"
#include "client/config/AppSettingsLoader.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/modules/ComponentModule.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/sdkbridge/core/KestrelSdk.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/GameFolder.h"
#include "sdk/backend/auth/Auth.h"

namespace Tallow {

// The start of the client: a component in the scene "Boot", which is loaded once for each boot.
class BootEntryPoint final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_componentModule", &T::_componentModule);
    }

    void OnStart() override;

  private:
    // Filled from the scene's data through Fields. It must be set, because OnStart dereferences
    // it.
    Engine::Ref<ComponentModule> _componentModule;
};
AUTHORED(BootEntryPoint);

void BootEntryPoint::OnStart() {
    namespace Metrics = Larkhill::Metrics;

    TallowLog::Super(LogCategory::System, "Starting Tallow Client\n" + BuildInfo::ToString());
    Metrics::Start("Boot All");
    Metrics::Start("Boot All/BootEntryPoint");
    Metrics::Start("Boot All/Load AppSettings");
    // Must come before KestrelSdk::Start, which receives the content server's URL from these
    // settings.
    AppSettingsLoader::LoadFromStreamingAssets();
    Metrics::End("Boot All/Load AppSettings");

    KestrelSdk::Start({.DeviceUserId = Backend::Auth::Default().DeviceUserId(),
                       .ContentFolder = Engine::GameFolder::Path(),
                       .ContentServerUrl = AppSettingsModel::Instance().CdnServerBaseUrl,
                       .ReplaceDeviceUserId = [](const char* userId) {
                           // Passes a replaced id back to the backend's auth, which supplied the
                           // first one, so that both sides use the same id.
                           Backend::Auth::Default().ReplaceDeviceUserId(userId);
                       }});
    MasterModule master;
    Larkhill::Injector& injector = EntryPoint::Initialize({&master, _componentModule.Get()});
    // Runs after the injector has been built and before the lifecycle starts, so that the scene's
    // components have their dependencies by then.
    _componentModule->InjectAll();
    Metrics::End("Boot All/BootEntryPoint");

    Metrics::Start("Boot All/Boot States");
    // The callback captures nothing, so it does not depend on this component or on the locals of
    // OnStart when the boot ends.
    injector.Get<LifecycleController>()->Initialize([] {
        Metrics::End("Boot All/Boot States");
        Metrics::End("Boot All");
    });
}

}  // namespace Tallow
