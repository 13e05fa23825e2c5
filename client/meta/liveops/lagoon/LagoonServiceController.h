#pragma once

#include "client/meta/liveops/ads/AdController.h"
#include "client/meta/liveops/lagoon/LagoonServiceState.h"
#include "client/meta/liveops/triggers/LagoonDataManager.h"

namespace Tallow {

class IAppSettingsModel;
class IErrorRouter;
class IUIInterstitialService;
class LagoonActionsProcessor;
class LagoonMobileStandardActionProvider;
class LagoonServiceApi;
class StoreController;
class StoreDataManager;
class TallowError;

// Handles all requests to the live-ops service, one at a time: fetches the triggers of a request, lets the
// server grant missing offers, and runs the actions of the triggers. Calls the callback of each request
// exactly once. Don't start the next request in the callback, because the state is still Busy then.
class LagoonServiceController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    using OnComplete = Larkhill::Callback<LagoonServiceState>;

    Larkhill::Event<LagoonServiceState> LagoonServiceStateChanged;
    bool IsEnable = false;  // true once Initialize has run

    void Initialize(Larkhill::Callback<> onInitialized) override;
    LagoonServiceState State() const { return _state; }
    const std::vector<std::string>& ProcessingTriggerIds() const { return _processingTriggerIds; }

    // Requests the actions of all triggers whose Prefetch is true, but shows nothing. Runs only the actions
    // that are plain store offers, so that these offers count as seen.
    void PrefetchLagoonOffers(OnComplete onComplete);
    void RequestService(PlacementLocation location, OnComplete onComplete,
                        AdStateChangedDelegate onAdStateChanged, bool canIgnoreErrors);
    void RequestService(const LagoonTriggerInfo* triggerInfo, OnComplete onComplete,
                        AdStateChangedDelegate onAdStateChanged, bool canIgnoreErrors);

  private:
    enum class ActionProcessType { ProcessForImpression, Process };

    void Request(const LagoonTriggerInfos& infos, OnComplete onComplete,
                 AdStateChangedDelegate onAdStateChanged, bool canIgnoreErrors,
                 ActionProcessType processType);
    void GrantMissingOffers();
    void OnOffersGranted(const TallowError& error);
    void Finish(LagoonServiceState result);
    void SetState(LagoonServiceState state);

    const IAppSettingsModel* _appSettingsModel = nullptr;
    LagoonServiceApi* _lagoonServiceApi = nullptr;
    const LagoonDataManager* _lagoonDataManager = nullptr;
    const LagoonDataSource* _lagoonDataSource = nullptr;
    Larkhill::Provider<StoreController> _storeController;
    const StoreDataManager* _storeDataManager = nullptr;
    IUIInterstitialService* _interstitialService = nullptr;
    LagoonActionsProcessor* _actionsProcessor = nullptr;
    LagoonMobileStandardActionProvider* _actionProvider = nullptr;

    LagoonServiceState _state = LagoonServiceState::AcceptingRequests;
    Larkhill::HandleSource _request;  // ends with the request, so that a late retry can't affect the next one
    std::vector<std::string> _processingTriggerIds;
    OnComplete _onComplete;
    ActionProcessType _processType = ActionProcessType::Process;
    bool _canIgnoreErrors = false;
};

// Tells the player that a video ad, requested by a watch-ad button, cannot be shown.
class LagoonErrorHandler final : public Larkhill::Object {
    INJECTABLE();

  public:
    void HandleWatchAdError(LagoonServiceState state, PlacementLocation location, bool suppressCrashReport);

  private:
    IErrorRouter* _errorRouter = nullptr;
    const LagoonServiceController* _lagoonServiceController = nullptr;
};

}  // namespace Tallow
