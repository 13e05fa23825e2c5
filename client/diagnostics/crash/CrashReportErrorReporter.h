#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

class CrashReportWrapper;
class TallowError;

// Sends a report of an error, if it is worth one and the player has agreed. It never throws.
class ICrashReportErrorReporter {
  public:
    virtual void SubmitError(const TallowError& error) = 0;

    bool ForceEnableCrashReportReporting = false;  // in a developer's own build too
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
