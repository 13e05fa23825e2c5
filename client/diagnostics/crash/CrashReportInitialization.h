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

// Keeps the key "sessionId" current. The session binds it.
class ICrashReportPlayerSessionAppender : public IInitializable {};

// The step of the client phase: from then on reports tell of the build, the session and the engine's errors.
class CrashReportInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void AppendStreamAndProfile();  // two more keys of the build, which no boot sets

  private:
    void LeaveBreadcrumb(const std::string& message, const Larkhill::StackTrace& trace,
                         Engine::Log::Level level);

    CrashReportWrapper* _wrapper = nullptr;
    IEngineLogObserver* _engineLog = nullptr;
    const IAppSettingsModel* _appSettings = nullptr;
};

// The first step of the player phase: from then on reports say whose they are.
class CrashPlayerInfo final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    ICrashReportEnhancer* _enhancer = nullptr;
    const IIdentityProvider* _identity = nullptr;
};

}  // namespace Tallow
