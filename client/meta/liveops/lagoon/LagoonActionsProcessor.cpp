#include "client/meta/liveops/lagoon/LagoonActionsProcessor.h"

#include <fmt/format.h>

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/liveops/ads/AdTelemetry.h"

namespace Tallow {

INJECT_FIELDS(LagoonActionsProcessor, Larkhill::Object, _errorRouter, _telemetryProvider)

void LagoonActionsProcessor::ProcessActions(const std::vector<LagoonAction>& actions,
                                            Larkhill::Callback<LagoonServiceState> onComplete,
                                            bool canIgnoreErrors) {
    if (!_actions.empty()) return onComplete(LagoonServiceState::Failed);
    if (actions.empty()) return onComplete(LagoonServiceState::CompletedNoActionsToExecute);
    _actions.assign(actions.begin(), actions.end());
    _onComplete = std::move(onComplete);
    _canIgnoreErrors = canIgnoreErrors;
    _hasFailed = false;
    LoadCurrentAction();
}

void LagoonActionsProcessor::LoadCurrentAction() {
    _actions.front().Native->Load({this, &LagoonActionsProcessor::OnLoaded});
}

void LagoonActionsProcessor::OnLoaded(const LagoonActionHandle&, const LagoonErrorOrNone& error) {
    const LagoonAction& action = _actions.front();
    if (error && !error->IsNull())
        return Fail(fmt::format(
            "Ready to load LagoonAction {} \n Json Data:\n{}\nError loading LagoonAction: {}, error code:{}",
            action.Offer.ActionId, action.Native->GetRawData(), error->GetReason(),
            Larkhill::EnumUtil::ToString(error->GetCode())));

    _telemetryProvider->GenerateCurrentActionTelemetryMessageId(action.Offer.OfferAlias);
    // An action that has failed may still send events. Ignore them: they don't belong to the current action.
    action.Native->Run([this, actionsEnded = _actionsEnded](const auto&... arguments) {
        if (actionsEnded == _actionsEnded) OnRunEvent(arguments...);
    });
}

void LagoonActionsProcessor::OnRunEvent(const LagoonActionHandle&, KestrelBridge_LagoonAction::Event event,
                                        const LagoonErrorOrNone& error) {
    using enum KestrelBridge_LagoonAction::Event;
    if (error && !error->IsNull())
        return Fail(fmt::format(
            "Running action from TriggerID : {} : TelemetryMessageId : {}\nError! Reason: {}, error code: {}",
            _actions.front().Offer.TriggerId, _telemetryProvider->TelemetryMessageId(), error->GetReason(),
            Larkhill::EnumUtil::ToString(error->GetCode())));
    if (event == FINISHED) return EndCurrentAction();
    if (event != RUNNING && event != INTERACTED)
        Fail(fmt::format("Error! Invalid enum value lagoonEvent {}", static_cast<int32_t>(event)));
}

void LagoonActionsProcessor::Fail(const std::string& story) {
    TallowLog::Error(LogCategory::Kestrel, story);
    _hasFailed = true;
    if (!_canIgnoreErrors) {
        _errorRouter->OnError(TallowError::Builder(ClientErrorCode::LagoonServiceError,
                                                   "Action " + _actions.front().Offer.ActionId + " failed")
                                  .SetIgnorableObject(DoNothingIgnorableObject::Instance));
        _actions.resize(1);
    }
    EndCurrentAction();
}

void LagoonActionsProcessor::EndCurrentAction() {
    ++_actionsEnded;
    _actions.pop_front();
    if (!_actions.empty()) return LoadCurrentAction();
    _onComplete(_hasFailed ? LagoonServiceState::Failed : LagoonServiceState::Completed);
}

}  // namespace Tallow
