#include "client/meta/liveops/ads/AdController.h"

#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"

namespace Tallow {

INJECT_FIELDS(AdControllerBase, Larkhill::Object, _namedValueService, _storeDataManager)

bool AdControllerBase::PreLoad(const LagoonOfferData& offerData) {
    if (!IsSwitchedOn()) return false;
    _currentOfferData = offerData;
    return offerData.OfferAlias.empty() || IsOfferPurchasable(offerData.OfferAlias);
}

bool AdControllerBase::IsOfferPurchasable(const std::string& offerAlias) const {
    return StoreDataManagerUtils::IsOfferAvailable(*_storeDataManager, offerAlias);
}

void LagoonTrackingEventController::LoadAd(LoadCallbackWrapper loadCallback,
                                           AdStateChangedDelegate onAdStateChanged) {
    _adStateChanged = std::move(onAdStateChanged);
    loadCallback(LagoonActionType::Loaded, LagoonError::None);
}

void LagoonTrackingEventController::Show(RunCallbackWrapper runCallback) {
    _adStateChanged(AdState::Loaded);
    runCallback(LagoonActionType::Showed, LagoonError::None);
    _adStateChanged(AdState::Completed);
    runCallback(LagoonActionType::Completed, LagoonError::None);
}

}  // namespace Tallow
