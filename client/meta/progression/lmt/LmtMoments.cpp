#include "client/meta/progression/lmt/LmtMoments.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/progression/TrackController.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(ShowLmtCompletePopupMoment, InterstitialMoment, _trackController)
INJECT_FIELDS(ShowLmtEndingPopupMoment, InterstitialMoment, _serverClock)

bool ShowLmtCompletePopupMoment::ShouldTrigger(InterstitialPlacementId placement) {
    return placement == InterstitialPlacementId::LevelPreviewEntry ? _trackController->IsTrackComplete()
                                                                   : _trackController->IsTrackEndNews();
}

void ShowLmtCompletePopupMoment::Execute(InterstitialPlacementId) {
    _navigationService->HandleNavigationRequest("show_lmt_complete_popup");
}

bool ShowLmtEndingPopupMoment::ShouldTrigger(InterstitialPlacementId) {
    if (_namedValueService->IsDisabled(NamedThrottles::LMTEndingSoonEnabled)) return false;
    const std::string& text = _namedValueService->StringValue(NamedStrings::LMTEndingSoonStartTime);
    const std::optional<DateTime> start = TimeConversion::TryParseUtc(text);
    if (!start)
        TallowLog::Error(LogCategory::System,
                         "Invalid Data Time format '" + text + "' for LMTEndingSoonShowTime", this);
    return start && *start < _serverClock->Now();
}

void ShowLmtEndingPopupMoment::Execute(InterstitialPlacementId) {
    _navigationService->HandleNavigationRequest("show_lmt_ending_soon_popup");
}

}  // namespace Tallow
