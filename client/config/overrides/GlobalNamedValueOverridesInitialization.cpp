#include "client/config/overrides/GlobalNamedValueOverridesInitialization.h"

#include "client/config/CrashVersionInfo.h"
#include "client/config/overrides/BootChecks.h"
#include "client/config/overrides/GlobalNamedValueOverridesApi.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/steps/Initializer.h"
#include "client/namedvalues/ConfigModel.h"
#include "client/namedvalues/NamedValueLayers.h"

namespace Tallow {

INJECT_FIELDS(GlobalNamedValueOverridesPrefetch, Larkhill::Object, _api)

void GlobalNamedValueOverridesPrefetch::Initialize(Larkhill::Callback<> onInitialized) {
    _api->RefreshWithoutErrorHandling(
        [onInitialized = std::move(onInitialized)]() mutable { onInitialized(); });
}

INJECT_FIELDS(GlobalNamedValueOverridesInitialization, Larkhill::Object, _api, _configModel, _serverLayer,
              _crashVersionInfo, _availabilityChecker, _versionChecker)

void GlobalNamedValueOverridesInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    _onInitialized = std::move(onInitialized);
    if (_configModel->IsReady()) return ApplyOverrides();
    _api->Refresh({this, &GlobalNamedValueOverridesInitialization::ApplyOverrides});
}

void GlobalNamedValueOverridesInitialization::ApplyOverrides() {
    Initializer::Chain({_serverLayer, _crashVersionInfo, _availabilityChecker, _versionChecker}, [this] {
        Subscribe<&GlobalNamedValueOverridesInitialization::OnOverridesChanged>(
            _configModel->OnOverridesChanged, this);
        _onInitialized();
    });
}

void GlobalNamedValueOverridesInitialization::OnOverridesChanged() {
    IRestartPrompt* prompt = Larkhill::FindService<IRestartPrompt>();
    if (!prompt) return;
    prompt->ShowRestartPrompt("Settings Updated", "Please restart the game to reflect changes.", "Restart",
                              [] {
                                  Larkhill::Injector::Instance()->Get<ILifecycleController>()->SoftReboot(
                                      SoftRebootReason::ContentUpdate);
                              });
}

}  // namespace Tallow
