#pragma once

#include "client/meta/liveops/ads/AdController.h"
#include "client/meta/liveops/lagoon/LagoonServiceState.h"
#include "client/meta/liveops/watchad/WatchAdDataManager.h"
#include "client/ui/core/UIHold.h"
#include "client/ui/models/EnumModel.h"

namespace Tallow {

class CriticalGameStateEvaluator;
class INavigationService;
class LagoonErrorHandler;
class WaitForNetworkScreenController;

// The model of a watch-ad button, for the template "prefab.ads.WatchButton". The owner of the model has to
// grant the reward.
class WatchAdPlacementModel final : public TallowModelBase {
    INJECTABLE();

  public:
    Listeners<bool /* wasWatchedToItsEnd */> OnWatchAdStatusUpdated;  // called once for each click

    explicit WatchAdPlacementModel(std::string_view name,
                                   PlacementLocation location = PlacementLocation::Invalid)
        : TallowModelBase(name), _location(location) {}

    void SetValue(PlacementLocation location);
    // Chooses the location whose video pays for this store offer.
    void SetValue(const std::string& offerAlias);

    PlacementStatus GetStatus() const { return _status->Get(); }
    void OverrideStatus(PlacementStatus status);  // pass Available to end the override
    bool TransactionInProgress() const { return _transactionInProgress->AsBool(); }
    void UpdateTransactionProgressModel(bool isInProgress);
    void SetAdPlayingStatus(bool isPlaying) { _isAdPlaying->SetValue(isPlaying); }

    void HandleWatchAdButtonClick();

  private:
    void PostConstruct() override;
    const WatchAdPlacementInfo* FindInfo() const;
    void OnPlacementsUpdated(const std::vector<PlacementLocation>&) { Refresh(); }
    void Refresh();
    void OnNavTransitionBegin(std::string_view);
    void OnRequestComplete(LagoonServiceState state);
    void OnAdStateChanged(AdState state);
    void Finish(bool isComplete);

    LagoonServiceController* _lagoonServiceController = nullptr;
    const LagoonDataManager* _lagoonDataManager = nullptr;
    WatchAdDataManager* _watchAdDataManager = nullptr;
    LagoonErrorHandler* _errorHandler = nullptr;
    WaitForNetworkScreenController* _waitScreen = nullptr;
    INavigationService* _navigationService = nullptr;
    CriticalGameStateEvaluator* _criticalGameState = nullptr;

    PlacementLocation _location;
    std::string _offerAlias;
    PlacementStatus _overrideStatus = PlacementStatus::Available;
    bool _awaitsOutcome = false;
    Larkhill::HandleSource _request;  // ends if the player leaves before the video starts
    // Keeps the wait screen open, so that the player can't begin a purchase, which the video would interrupt.
    UIHold _waiting;
    UIHold _withoutLinks;  // a link would close the screen that grants the reward

    ModelRef<EnumModel<PlacementStatus>> _status =
        AddModel(EnumModel<PlacementStatus>::Create("WatchAdPlacementStatus"));
    ModelRef<IntModel> _adsWatchedCount = AddModel(IntModel::Create("AdsWatchedCount"));
    ModelRef<IntModel> _adsWatchLimit = AddModel(IntModel::Create("AdsWatchLimit"));
    ModelRef<BoolModel> _transactionInProgress = AddModel(BoolModel::Create("TransactionInProgress"));
    ModelRef<BoolModel> _isAdPlaying = AddModel(BoolModel::Create("IsAdPlaying"));
    ModelRef<BoolModel> _canWatch = AddModel(BoolModel::Create("CanWatch"));
    ModelRef<StringModel> _label = AddModel(StringModel::Create("Label", "", true));
};

}  // namespace Tallow
