#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

class CrashReportWrapper;
class TallowError;

// Reports errors to the crash service only if the player has accepted the EULA. Of the exceptions of one
// boot, it reports only the first. Never throws.
class ICrashReportErrorReporter {
  public:
    virtual void SubmitError(const TallowError& error) = 0;

    bool ForceEnableCrashReportReporting = false;  // true: also reports from developers' own builds
};

class CrashReportErrorReporter final : public Larkhill::Object, public ICrashReportErrorReporter {
    INJECTABLE();

  public:
    void SubmitError(const TallowError& error) override;

  private:
    bool ShouldSubmitError(const TallowError& error);

    CrashReportWrapper* _wrapper = nullptr;
    bool _hasReportedAnException = false;
};

}  // namespace Tallow
