/*
 * Chooses the action for a fatal error's button and tracks how closely fatal errors follow each
 * other. The settings are read at each call, not stored. The action provider does not consult the
 * circuit breaker, so a caller that wants restarts limited must ask both.
 */
#include "client/diagnostics/routing/FatalErrorActions.h"

#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(FatalErrorActionProvider, Larkhill::Object, _namedValues, _lifecycle)

FatalErrorActionInfo FatalErrorActionProvider::Get(const TallowError& error) const {
    if (!_namedValues->BoolValue(NamedBools::SoftRebootOnFatalError))
        return {DisplayedErrorAction::Quit, [this] { _lifecycle->Quit(); }};
    // Copies the error's text now, because the button may be pressed when `error` no longer
    // exists.
    return {DisplayedErrorAction::Restart, [this, context = error.ToString()] {
                _lifecycle->SoftReboot(SoftRebootReason::FatalError, context);
            }};
}

CrossRebootFatalErrorCounter& CrossRebootFatalErrorCounter::Instance() {
    static CrossRebootFatalErrorCounter counter;
    return counter;
}

INJECT_FIELDS(FatalErrorRebootCircuitBreaker, Larkhill::Object, _namedValues)

void FatalErrorRebootCircuitBreaker::OnFatalErrorRaised() {
    CrossRebootFatalErrorCounter& counter = CrossRebootFatalErrorCounter::Instance();
    const DateTime now = DateTime::UtcNow();
    // Stores the new time and takes out the old one in one step. With a limit of 60 seconds,
    // errors at 0, 30 and 90 seconds give the counts 0, 1 and 2, since a gap equal to the limit
    // still counts.
    const TimeSpan gap = now - std::exchange(counter.LastFatalErrorRaisedTimestamp, now);
    if (gap.TotalSeconds() >
        _namedValues->IntValue(NamedInts::MaxSecondsBetweenFatalErrorsBeforeResettingTracker))
        counter.NumFatalErrorsRaised = 0;
    else
        ++counter.NumFatalErrorsRaised;
}

// As the first error is not counted, a limit of 3 is reached at the fourth error of a series.
bool FatalErrorRebootCircuitBreaker::IsRebootRestricted() const {
    return CrossRebootFatalErrorCounter::Instance().NumFatalErrorsRaised >=
           _namedValues->IntValue(NamedInts::MaxFatalErrorsWithinTimespanBeforeErrorsAreUnrecoverable);
}

}  // namespace Tallow
