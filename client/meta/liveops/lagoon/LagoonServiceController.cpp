#include "client/meta/liveops/lagoon/LagoonServiceController.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/liveops/lagoon/LagoonActionsProcessor.h"
#include "client/meta/liveops/lagoon/LagoonMobileStandardActionProvider.h"
#include "client/meta/liveops/lagoon/LagoonMoments.h"
#include "client/meta/liveops/lagoon/LagoonServiceApi.h"
#include "client/meta/store/catalog/StoreController.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonService.h"
#include "shared/dto/LagoonVariablesDTO.proto.h"
#include "shared/dto/OfferTrackingRequestDTO.proto.h"

namespace Tallow {

INJECT_FIELDS(LagoonServiceController, Larkhill::Object, _appSettingsModel, _lagoonServiceApi,
              _lagoonDataManager, _lagoonDataSource, _storeController, _storeDataManager,
              _interstitialService, _actionsProcessor, _actionProvider)

void LagoonServiceController::Initialize(Larkhill::Callback<> onInitialized) {
    IsEnable = true;
    _actionProvider->IsWanted = [this] { return !_onComplete.IsSilenced(); };
    KestrelBridge_LagoonService::RegisterProvider("message", {}, *_actionProvider);
    KestrelBridge_LagoonService::setEnvironment(_appSettingsModel->UnifiedMessagingEnvironment);
    RegisterLagoonMoments(*_interstitialService);
    onInitialized();
}

void LagoonServiceController::PrefetchLagoonOffers(OnComplete onComplete) {
    if (!IsEnable || _state != LagoonServiceState::AcceptingRequests)
        return onComplete(LagoonServiceState::Failed);
    Request(_lagoonDataManager->GetPrefetchTriggerInfos(), std::move(onComplete), {}, false,
            ActionProcessType::ProcessForImpression);
}

void LagoonServiceController::RequestService(PlacementLocation location, OnComplete onComplete,
                                             AdStateChangedDelegate onAdStateChanged, bool canIgnoreErrors) {
    Request(_lagoonDataManager->GetTriggerInfosForPlacement(location), std::move(onComplete),
            std::move(onAdStateChanged), canIgnoreErrors, ActionProcessType::Process);
}

void LagoonServiceController::RequestService(const LagoonTriggerInfo* triggerInfo, OnComplete onComplete,
                                             AdStateChangedDelegate onAdStateChanged, bool canIgnoreErrors) {
    Request(LagoonTriggerInfos(triggerInfo ? 1 : 0, triggerInfo), std::move(onComplete),
            std::move(onAdStateChanged), canIgnoreErrors, ActionProcessType::Process);
}

void LagoonServiceController::Request(const LagoonTriggerInfos& infos, OnComplete onComplete,
                                      AdStateChangedDelegate onAdStateChanged, bool canIgnoreErrors,
                                      ActionProcessType processType) {
    if (infos.empty()) {
        onAdStateChanged(AdState::FailedToLoad);
        return onComplete(LagoonServiceState::Failed);
    }
    if (_state == LagoonServiceState::Busy) return onComplete(_state);
    if (!IsEnable) {
        SetState(LagoonServiceState::RequestRejected);
        return onComplete(_state);
    }

    _onComplete = std::move(onComplete);
    _actionProvider->AdStateChanged = std::move(onAdStateChanged);
    _canIgnoreErrors = canIgnoreErrors;
    _processType = processType;
    for (const LagoonTriggerInfo* info : infos)
        _processingTriggerIds.push_back(info->Id);
    SetState(LagoonServiceState::Busy);
    _lagoonServiceApi->RequestService(_processingTriggerIds,
                                      {this, &LagoonServiceController::GrantMissingOffers});
}

void LagoonServiceController::GrantMissingOffers() {
    OfferTrackingRequest request;
    for (const ReceivedLagoonTrigger& trigger : _lagoonDataSource->GetTriggers(_processingTriggerIds)) {
        OfferTrackingRequest::TriggerData missing;
        missing.SetTriggerId(trigger.TriggerId);
        for (const LagoonAction& action : trigger.Actions) {
            const std::string& alias = action.Offer.OfferAlias;
            if (!alias.empty() && !StoreDataManagerUtils::IsOfferAvailable(*_storeDataManager, alias))
                *missing.MutableOfferAliases()->Add() = alias;
        }
        if (!missing.OfferAliases().empty()) *request.MutableTriggers()->Add() = std::move(missing);
    }
    if (request.Triggers().empty()) return OnOffersGranted(TallowError::Ok);
    *request.MutableActionRequest() = _lagoonServiceApi->CreateLagoonRequestAction();
    _storeController->GrantLagoonStoreOffers(
        request, {_request.Of(this), [this](const TallowError& error) { OnOffersGranted(error); }});
}

void LagoonServiceController::OnOffersGranted(const TallowError& error) {
    if (!error.IsOk()) return Finish(LagoonServiceState::Failed);

    const bool isPrefetch = _processType == ActionProcessType::ProcessForImpression;
    const auto isOfferOnShow = [this](const LagoonOfferData& offer) {
        return offer.ServiceType == ServiceType::Invalid &&
               StoreDataManagerUtils::IsOfferAvailable(*_storeDataManager, offer.OfferAlias);
    };
    std::vector<LagoonAction> actions;
    for (const ReceivedLagoonTrigger& trigger : _lagoonDataSource->GetTriggers(_processingTriggerIds))
        for (const LagoonAction& action : trigger.Actions)
            if (!isPrefetch || isOfferOnShow(action.Offer)) actions.push_back(action);

    if (isPrefetch && actions.empty()) return Finish(LagoonServiceState::Completed);
    _actionsProcessor->ProcessActions(actions, {this, &LagoonServiceController::Finish}, _canIgnoreErrors);
}

void LagoonServiceController::Finish(LagoonServiceState result) {
    _request.End();
    _onComplete(result);
    _processingTriggerIds.clear();
    SetState(LagoonServiceState::AcceptingRequests);
}

void LagoonServiceController::SetState(LagoonServiceState state) {
    if (std::exchange(_state, state) != state) LagoonServiceStateChanged(state);
}

INJECT_FIELDS(LagoonErrorHandler, Larkhill::Object, _errorRouter, _lagoonServiceController)

void LagoonErrorHandler::HandleWatchAdError(LagoonServiceState state, PlacementLocation location,
                                            bool suppressCrashReport) {
    ClientErrorCode code = ClientErrorCode::AdRequestRejected;
    if (state == LagoonServiceState::Failed) code = ClientErrorCode::AdRequestFailed;
    if (state == LagoonServiceState::CompletedNoActionsToExecute)
        code = ClientErrorCode::AdRequestFailedNoActionsToExecute;
    const std::string message = fmt::format(
        "Lagoon service request failed for placement: {}. Service State : {} Processing Trigger Ids: {}",
        Larkhill::EnumUtil::ToString(location), Larkhill::EnumUtil::ToString(state),
        fmt::join(_lagoonServiceController->ProcessingTriggerIds(), ","));
    _errorRouter->OnError(
        TallowError::Builder(code, message)
            .SetIgnorableObject(DoNothingIgnorableObject::Instance)
            .SetFlag(suppressCrashReport ? TallowErrorFlags::DontSendToCrashReport : TallowErrorFlags::None));
}

}  // namespace Tallow
