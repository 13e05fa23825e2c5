#include "client/sdkbridge/setup/KestrelLifecycleManager.h"

#include <filesystem>

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/sdkbridge/environment/KestrelBridge_ApplicationEnvironment.h"
#include "client/sdkbridge/setup/KestrelBridge_SetUp.h"
#include "engine/platform/DataPath.h"

namespace Tallow {

INJECT_FIELDS(KestrelLifecycleManager, Larkhill::Object, _frames)

KestrelLifecycleManager::KestrelLifecycleManager() : _storagePath(Engine::DataPath::Get() / "personae" / "") {
    std::filesystem::create_directories(_storagePath);
    KestrelLifeCycle::Launch(Configuration());
}

JsonNode KestrelLifecycleManager::Configuration() const {
    using namespace KestrelBridge_ApplicationConfiguration;
    const std::pair<const char*, std::string> settings[] = {
        {KESTREL_CONFIG_APP_NAME, "Grove3"},
        {KESTREL_CONFIG_APP_VERSION, "1.0.0.0"},
        {KESTREL_CONFIG_APP_BUNDLE_ID, KestrelBridge_ApplicationEnvironment::GetApplicationBundleId()},
        {KESTREL_CONFIG_COMPANY_NAME, "Vantor"},
        {KESTREL_CONFIG_DEFAULT_TRACKING_ENABLE_FLAG, ""},
        {KESTREL_CONFIG_DEFAULT_TRACKING_POST_FLAG, ""},
        {KESTREL_CONFIG_SERVER_ENV, "stage"},
        {KESTREL_CONFIG_LAGOON_API_VERSION, "v4.5"},
        {KESTREL_CONFIG_PLATFORM_OVERRIDE, "android"},
        {KESTREL_CONFIG_STORAGE_PATH, _storagePath},
        {KESTREL_CONFIG_LOG_FILE, "TallowKestrelLog.txt"},
        {KESTREL_CONFIG_LOG_LEVEL, "all"},
    };
    JsonNode json = JsonNode::Object();
    for (const auto& [key, value] : settings)
        json.Set(key, value);
    return json;
}

void KestrelLifecycleManager::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&KestrelLifecycleManager::OnApplicationFocus>(_frames->OnApplicationFocused, this);
    Subscribe<&KestrelLifecycleManager::OnApplicationPause>(_frames->OnApplicationPaused, this);
    Subscribe<&KestrelLifecycleManager::OnAppReset>(_frames->OnApplicationExit, this);
    onInitialized();
}

void KestrelLifecycleManager::OnAppReset() {
    _lifeCycle.OnApplicationQuit();
    Unsubscribe<&KestrelLifecycleManager::OnApplicationFocus>(_frames->OnApplicationFocused, this);
    Unsubscribe<&KestrelLifecycleManager::OnApplicationPause>(_frames->OnApplicationPaused, this);
    Unsubscribe<&KestrelLifecycleManager::OnAppReset>(_frames->OnApplicationExit, this);
}

}  // namespace Tallow
