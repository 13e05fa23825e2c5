#pragma once

#include <string>

#include "client/foundation/steps/IInitializable.h"
#include "engine/core/Log.h"

namespace Larkhill {
class StackTrace;
}

namespace Tallow {

class CrashReportWrapper;
class IAppSettingsModel;
class ICrashReportEnhancer;
class IEngineLogObserver;
class IIdentityProvider;

// Keeps the value "sessionId" in crash reports up to date. The NetworkModule binds the implementation.
class ICrashReportPlayerSessionAppender : public IInitializable {};

// A step of the boot's client phase. Adds the server environment, the number of soft resets and the session
// to crash reports. From then on, each crash report also lists the latest errors of the engine.
class CrashReportInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    // Adds the values "Build_Stream" and "Build_Profile" (see BuildInfo) to all later crash reports. The game
    // does not call this function.
    void AppendStreamAndProfile();

  private:
    void LeaveBreadcrumb(const std::string& message, const Larkhill::StackTrace& trace,
                         Engine::Log::Level level);

    CrashReportWrapper* _wrapper = nullptr;
    IEngineLogObserver* _engineLog = nullptr;
    const IAppSettingsModel* _appSettings = nullptr;
};

// The step of the boot that adds the player's id to crash reports, if the player is of age. It runs
// as soon as the player's identity is known.
class CrashPlayerInfo final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    ICrashReportEnhancer* _enhancer = nullptr;
    const IIdentityProvider* _identity = nullptr;
};

}  // namespace Tallow
