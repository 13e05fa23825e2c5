#pragma once

#include "client/diagnostics/crash/CrashReportInitialization.h"

namespace Tallow {

class PlayerSessionDataModel;

// Adds a digest of the session's token to crash reports. The digest tells sessions apart, but does not reveal
// the token.
class CrashReportPlayerSessionAppender final : public Larkhill::Object,
                                               public ICrashReportPlayerSessionAppender {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void SetSessionId();

    PlayerSessionDataModel* _session = nullptr;
    ICrashReportEnhancer* _enhancer = nullptr;
};

}  // namespace Tallow
