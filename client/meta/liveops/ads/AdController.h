#pragma once

#include "client/foundation/events/Action.h"
#include "client/meta/liveops/triggers/LagoonOfferData.h"

namespace Tallow {

class INamedValueService;
class StoreDataManager;

// The states of an ad. Its controller reports them to the code that has requested the ad, but a
// PictureAdController reports none.
enum class AdState : int32_t {
    Loaded,
    FailedToLoad,
    Started,
    FailedToShow,
    Skipped,
    Closed,
    Completed,
    Rewarded
};
ENUM_NAMES(AdState, Loaded, FailedToLoad, Started, FailedToShow, Skipped, Closed, Completed, Rewarded)

// What can happen to a live-ops action while an ad controller loads and shows it. The controller reports
// these steps to the LagoonMobileStandardActionProvider, with a LagoonError, which is None unless the step
// has failed. PreLoaded and NoAction are never used.
enum class LagoonActionType : int32_t {
    PreLoaded,
    Loaded,
    Showed,
    Clicked,
    Cancelled,
    Completed,
    Failed,
    NoAction
};
enum class LagoonError : int32_t {
    NoActionAvailable,
    FailedToLoad,
    FailedToShow,
    NetworkTimeOut,
    ConnectionError,
    None
};

using AdStateChangedDelegate = Larkhill::Action<AdState>;
using LoadCallbackWrapper = Larkhill::Action<LagoonActionType, LagoonError>;
using RunCallbackWrapper = Larkhill::Action<LagoonActionType, LagoonError>;

// Serves live-ops actions, one at a time, in three steps: PreLoad, LoadAd and Show. LoadAd must always call
// back. Show must end by calling back with Completed, Cancelled or Failed. Until then the
// LagoonServiceController takes no other request.
class AdControllerBase : public Larkhill::Object {
    INJECTABLE();

  public:
    bool PreLoad(const LagoonOfferData& offerData);  // false if the offer cannot be served
    virtual void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) = 0;
    virtual void Show(RunCallbackWrapper runCallback) = 0;

  protected:
    virtual bool IsSwitchedOn() const { return true; }
    virtual bool IsOfferPurchasable(const std::string& offerAlias) const;

    const INamedValueService* _namedValueService = nullptr;
    const StoreDataManager* _storeDataManager = nullptr;
    LagoonOfferData _currentOfferData;
};

// Serves live-ops actions that show nothing. Running such an action only makes it count as seen.
class LagoonTrackingEventController final : public AdControllerBase {
  public:
    void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) override;
    void Show(RunCallbackWrapper runCallback) override;

  private:
    AdStateChangedDelegate _adStateChanged;
};

}  // namespace Tallow
