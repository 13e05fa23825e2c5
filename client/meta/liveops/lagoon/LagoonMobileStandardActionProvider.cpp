#include "client/meta/liveops/lagoon/LagoonMobileStandardActionProvider.h"

#include "client/foundation/util/EnumUtil.h"
#include "client/meta/liveops/ads/AdControllerFactory.h"
#include "client/meta/liveops/triggers/LagoonDataManager.h"

namespace Tallow {

namespace {

struct LoadFailureRow {
    LagoonError Error;
    KestrelErrorCode Code;
    const char* Reason;
};

constexpr LoadFailureRow kLoadFailures[] = {
    {LagoonError::NoActionAvailable, KestrelErrorCode::NETWORK_INVALID_SERVER_RESPONSE,
     "No Lagoon action available"},
    {LagoonError::FailedToLoad, KestrelErrorCode::NOT_AVAILABLE, "Failed to Load Lagoon action"},
    {LagoonError::FailedToShow, KestrelErrorCode::NOT_IMPLEMENTED, "Failed to Load Lagoon action"},
    {LagoonError::NetworkTimeOut, KestrelErrorCode::NETWORK_TIMEOUT, "Network Timeout"},
    {LagoonError::ConnectionError, KestrelErrorCode::NETWORK_NO_CONNECTION, "No connection"},
};

KestrelErrorHandle NativeError(KestrelErrorCode code, const std::string& reason) {
    return std::make_shared<KestrelBridge_Error>(code, reason);
}

std::string DescribeUnserved(const LagoonOfferData& offer) {
    return "Lagoon:Service type = " + Larkhill::EnumUtil::ToString(offer.ServiceType) +
           " for Milestone = " + offer.MilestoneName;
}

}  // namespace

INJECT_FIELDS(LagoonMobileStandardActionProvider, Larkhill::Object, _adControllerFactory)

void LagoonMobileStandardActionProvider::Load(const LagoonActionHandle& action, LoadCallback loadCallback) {
    const LagoonOfferData offer = LagoonAction::Of(action).Offer;
    AdControllerBase* controller = _adControllerFactory->GetControllerForServiceType(offer);
    if (!controller)
        return loadCallback(NativeError(KestrelErrorCode::NOT_IMPLEMENTED, DescribeUnserved(offer)));
    if (!controller->PreLoad(offer))
        return loadCallback(NativeError(KestrelErrorCode::NOT_AVAILABLE, "Lagoon action failed to preload "));
    controller->LoadAd(
        [this, action, loadCallback](LagoonActionType type, LagoonError error) {
            loadCallback(TranslateLoadResult(action, type, error));
        },
        AdStateChanged);
}

KestrelErrorHandle LagoonMobileStandardActionProvider::TranslateLoadResult(const LagoonActionHandle& action,
                                                                           LagoonActionType type,
                                                                           LagoonError error) {
    for (const LoadFailureRow& row : kLoadFailures)
        if (row.Error == error) return NativeError(row.Code, row.Reason);
    if (type != LagoonActionType::Cancelled) return nullptr;
    trackRun(action);
    return NativeError(KestrelErrorCode::NOT_A_ERROR, "cancelled by user");
}

void LagoonMobileStandardActionProvider::Run(const LagoonActionHandle& action, RunCallback runCallback) {
    if (!IsWanted()) return runCallback(KestrelBridge_LagoonAction::Event::FINISHED, nullptr);
    const LagoonOfferData offer = LagoonAction::Of(action).Offer;
    AdControllerBase* controller = _adControllerFactory->GetControllerForServiceType(offer);
    if (!controller)
        return runCallback(KestrelBridge_LagoonAction::Event::FINISHED,
                           NativeError(KestrelErrorCode::NOT_IMPLEMENTED, DescribeUnserved(offer) + " "));
    controller->Show([this, action, runCallback](LagoonActionType type, LagoonError error) {
        ReportRunStep(action, runCallback, type, error);
    });
}

void LagoonMobileStandardActionProvider::ReportRunStep(const LagoonActionHandle& action,
                                                       const RunCallback& runCallback, LagoonActionType type,
                                                       LagoonError error) {
    constexpr auto kFinished = KestrelBridge_LagoonAction::Event::FINISHED;
    switch (error == LagoonError::None ? type : LagoonActionType::Failed) {
        case LagoonActionType::Showed:
            return trackRun(action);
        case LagoonActionType::Clicked:
            return trackInteraction(action);
        case LagoonActionType::Cancelled:
            trackRun(action);
            return runCallback(kFinished, nullptr);
        case LagoonActionType::Completed:
            return runCallback(kFinished, nullptr);
        default:
            return runCallback(kFinished,
                               NativeError(KestrelErrorCode::NOT_IMPLEMENTED, "Failed to Run Lagoon action"));
    }
}

}  // namespace Tallow
