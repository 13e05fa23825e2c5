#pragma once

#include "client/diagnostics/crash/CrashReportInitialization.h"

namespace Tallow {

class PlayerSessionDataModel;

// Lets crash reports tell sessions apart, by a digest that does not reveal the token.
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
