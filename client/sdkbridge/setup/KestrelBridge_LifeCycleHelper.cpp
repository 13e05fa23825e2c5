#include "client/sdkbridge/setup/KestrelBridge_LifeCycleHelper.h"

#include "client/foundation/lifecycle/Scenes.h"
#include "client/sdkbridge/setup/KestrelBridge_SetUp.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Input.h"

namespace Tallow {

AUTHORED(KestrelBridge_LifeCycleHelper);

JsonNode KestrelBridge_LifeCycleHelper::Configuration() const {
    using namespace KestrelBridge_ApplicationConfiguration;
    JsonNode json = JsonNode::Object();
    const auto setUnlessEmpty = [&](const char* key, const std::string& value) {
        if (!value.empty()) json.Set(key, value);
    };
    json.Set(KESTREL_CONFIG_APP_BUNDLE_ID, bundleId);
    json.Set(KESTREL_CONFIG_APP_NAME, appName);
    json.Set(KESTREL_CONFIG_APP_VERSION, appVersion);
    json.Set(KESTREL_CONFIG_SERVER_ENV, serverEnvironment);
    setUnlessEmpty(KESTREL_CONFIG_RELEASE_TYPE, releaseType);
    setUnlessEmpty(KESTREL_CONFIG_COMPANY_NAME, companyName);
    json.Set(KESTREL_CONFIG_DEFAULT_TRACKING_ENABLE_FLAG, defaultTrackingEnableFlag);
    json.Set(KESTREL_CONFIG_DEFAULT_TRACKING_POST_FLAG, defaultTrackingPostFlag);
    setUnlessEmpty(KESTREL_CONFIG_STORAGE_PATH, storagePath);
    setUnlessEmpty(KESTREL_CONFIG_LOG_LEVEL, logLevel);
    setUnlessEmpty(KESTREL_CONFIG_LOG_FILE, logFile);
    if (logMaxFileSize != -1) json.Set(KESTREL_CONFIG_LOG_MAX_FILE_SIZE, logMaxFileSize);
    setUnlessEmpty(KESTREL_CONFIG_PLATFORM_OVERRIDE, platformOverride);
    setUnlessEmpty(KESTREL_CONFIG_BEACON_LINT_LEVEL, beaconLintLevel);
    setUnlessEmpty(KESTREL_CONFIG_LAGOON_API_VERSION, lagoonAPIVersion);
    return json;
}

void KestrelBridge_LifeCycleHelper::OnCreated() {
    Scenes::Keep(Object());
    KestrelLifeCycle::Launch(Configuration());
}

void KestrelBridge_LifeCycleHelper::OnFrame(float) {
    using Kind = Engine::InputEvent::Kind;
    for (const Engine::InputEvent& event : Engine::Input::Events()) {
        if (event.kind == Kind::FocusGained || event.kind == Kind::FocusLost)
            _lifeCycle.OnApplicationFocus(event.kind == Kind::FocusGained);
        if (event.kind == Kind::Paused || event.kind == Kind::Resumed)
            _lifeCycle.OnApplicationPause(event.kind == Kind::Paused);
        if (event.kind == Kind::Quit) _lifeCycle.OnApplicationQuit();
    }
}

}  // namespace Tallow
