#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

class CrashReportWrapper;
class TallowError;

// Sends a report of an error, if the error is worth one and the player has accepted the EULA. Never throws.
class ICrashReportErrorReporter {
  public:
    virtual void SubmitError(const TallowError& error) = 0;

    bool ForceEnableCrashReportReporting = false;  // reports from developers' own builds, too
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
