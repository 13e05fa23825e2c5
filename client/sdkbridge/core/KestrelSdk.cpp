/*
 * Collects the settings, the app's identity and a few callbacks in one record and starts the SDK
 * with it; quitting is passed on through an entry.
 */
#include "client/sdkbridge/core/KestrelSdk.h"

#include "client/foundation/lifecycle/ExitUtil.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/sdkbridge/core/Entries.h"
#include "engine/core/DeviceClock.h"
#include "engine/platform/DataPath.h"

namespace Tallow {

void KestrelSdk::Start(const Settings& settings) {
    // This string and `version` are named variables because `info` contains only pointers into
    // them, which must stay valid during Kestrel_Start. The pointers into `settings` depend on the
    // caller's object in the same way.
    const std::string folder = Engine::DataPath::Get() / "personae";
    const std::string version(BuildInfo::BuildVersion);
    const KestrelStartInfo info{
        .folder = folder.c_str(),
        .contentFolder = settings.ContentFolder.c_str(),
        .bundleId = "com.vantor.grovesiege",
        .applicationName = "Grove Siege",
        .applicationVersion = version.c_str(),
        .contentServerUrl = settings.ContentServerUrl.c_str(),
        .deviceUserId = settings.DeviceUserId.c_str(),
        .unixMicroseconds = Engine::DeviceClock::UnixMicroseconds,
        .endProcess = ExitUtil::HardExit,
        .replaceDeviceUserId = settings.ReplaceDeviceUserId,
    };
    Kestrel_Start(&info);
}

void KestrelSdk::NotifyApplicationQuit() { sdk.notifyApplicationQuit(); }

}  // namespace Tallow
