#pragma once

#include "client/foundation/events/Action.h"
#include "client/meta/liveops/lagoon/LagoonOfferData.h"

namespace Tallow {

class INamedValueService;
class StoreDataManager;

// What a controller tells whoever has asked for the ad.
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

// What it tells the action provider: a step, and what went wrong with it.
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

// Serves the live-ops actions of one kind, one after the other, each in three steps. A load must be answered,
// and a show must end as Completed, Cancelled or Failed: until then the service takes no other request.
class AdControllerBase : public Larkhill::Object {
    INJECTABLE();

  public:
    bool PreLoad(const LagoonOfferData& offerData);  // whether it can be served
    virtual void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) = 0;
    virtual void Show(RunCallbackWrapper runCallback) = 0;

  protected:
    virtual bool IsSwitchedOn() const { return true; }
    virtual bool IsOfferPurchasable(const std::string& offerAlias) const;

    const INamedValueService* _namedValueService = nullptr;
    const StoreDataManager* _storeDataManager = nullptr;
    LagoonOfferData _currentOfferData;
};

// For actions that show nothing: to run one counts it as seen.
class LagoonTrackingEventController final : public AdControllerBase {
  public:
    void LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) override;
    void Show(RunCallbackWrapper runCallback) override;

  private:
    AdStateChangedDelegate _adStateChanged;
};

}  // namespace Tallow
