#pragma once

#include "client/sdkbridge/setup/KestrelLifeCycle.h"
#include "engine/core/Component.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

// Starts the SDK with the settings of a scene, and stays until the program ends. The game's own scenes do not
// use it: in the full boot, KestrelLifecycleManager starts the SDK.
class KestrelBridge_LifeCycleHelper final : public Engine::Component {
  public:
    std::string bundleId, appName, appVersion, serverEnvironment, releaseType, platformOverride;
    std::string beaconLintLevel, lagoonAPIVersion, companyName;
    std::string defaultTrackingEnableFlag, defaultTrackingPostFlag;
    std::string storagePath, logLevel, logFile;
    int32_t logMaxFileSize = -1;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("bundleId", &T::bundleId)("appName", &T::appName)("appVersion", &T::appVersion);
        f("serverEnvironment", &T::serverEnvironment)("releaseType", &T::releaseType);
        f("platformOverride", &T::platformOverride)("beaconLintLevel", &T::beaconLintLevel);
        f("lagoonAPIVersion", &T::lagoonAPIVersion)("companyName", &T::companyName);
        f("defaultTrackingEnableFlag", &T::defaultTrackingEnableFlag);
        f("defaultTrackingPostFlag", &T::defaultTrackingPostFlag)("storagePath", &T::storagePath);
        f("logLevel", &T::logLevel)("logFile", &T::logFile)("logMaxFileSize", &T::logMaxFileSize);
    }

    JsonNode Configuration() const;
    void OnPause(bool paused) { _lifeCycle.OnPause(paused); }

    void OnCreated() override;
    void OnFrame(float dt) override;

  private:
    KestrelLifeCycle _lifeCycle;
};

}  // namespace Tallow
