/*
 * Decides whether a deeplink may be followed now, and follows it. EvaluateDeeplink only checks,
 * while ExecuteDeeplink also runs the link's actions. Both begin with the link's type and collect
 * failures in a DeeplinkOperation, whose state decides whether the later stages run. Navigation
 * links go to DeeplinkNavigationManager, reward links fail, and EvaluateGating refuses links
 * during critical game states or while the checkpoints prevent them.
 */
#include "client/meta/deeplinks/DeeplinkHandler.h"

#include <stdexcept>

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/deeplinks/DeeplinkNavigationManager.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/telemetry/beacon/SmallDispatchers.h"

namespace Tallow {

namespace {

// An empty link fails as InvalidUri, and any other link without a known type fails as InvalidData.
DeeplinkType EvaluateSanity(DeeplinkOperation& operation) {
    const DeeplinkType type = DeeplinkParser::GetDeeplinkType(operation.Link());
    if (type == DeeplinkType::None)
        operation.AddFailure(operation.Link().empty() ? DeeplinkFailureReasons::InvalidUri
                                                      : DeeplinkFailureReasons::InvalidData);
    return type;
}

// Makes the operation fail, because there are no deeplinks that grant rewards yet.
void RefuseReward(const std::string& step, DeeplinkOperation& operation) {
    TallowLog::Exception(
        LogCategory::Deeplink,
        std::logic_error("DeeplinkRewardManager does not have an implementation of " + step + " yet."));
    operation.AddFailure(DeeplinkFailureReasons::ManagerFailedToGetData);
}

}  // namespace

INJECT_FIELDS(DeeplinkHandler, Larkhill::Object, _navigationManager, _criticalGameState, _checkpoints)

bool DeeplinkHandler::IsDeeplinkingAllowed() const {
    DeeplinkOperation operation;
    EvaluateGating(operation);
    return operation.IsSuccessful();
}

DeeplinkOperation DeeplinkHandler::EvaluateDeeplink(const std::string& uri) {
    DeeplinkOperation operation(uri);
    const DeeplinkType type = EvaluateSanity(operation);
    if (type == DeeplinkType::Rewarded) RefuseReward("EvaluateData", operation);
    if (type == DeeplinkType::Navigation) _navigationManager->EvaluateData(operation);
    // The gate comes after the data here, so a navigation link with unusable data reports that
    // reason even during a critical state. ExecuteDeeplink asks the gate first, so there the same
    // link reports the gate's reason.
    if (operation.IsSuccessful()) EvaluateGating(operation);
    if (operation.IsSuccessful() && type == DeeplinkType::Navigation)
        _navigationManager->EvaluateReady(operation);
    return operation;
}

DeeplinkOperation DeeplinkHandler::ExecuteDeeplink(const std::string& uri,
                                                   Larkhill::Callback<bool> onComplete,
                                                   DeeplinkFormat format) {
    DeeplinkOperation operation(uri);
    const DeeplinkType type = EvaluateSanity(operation);
    // An AppLaunch link skips the gate, so it succeeds even in a critical state, and its callback
    // gets true below.
    if (operation.IsSuccessful() && type != DeeplinkType::AppLaunch) EvaluateGating(operation);
    if (operation.IsSuccessful() && type == DeeplinkType::Rewarded)
        RefuseReward("ProcessDeeplink", operation);

    if (operation.IsSuccessful() && type == DeeplinkType::Navigation)
        _navigationManager->ProcessDeeplink(std::move(onComplete), operation);
    else
        onComplete(operation.IsSuccessful());
    // The logged result is the one known when this call ends. If a link's last action is still
    // running and fails later, the link has already been logged as successful.
    if (auto* telemetry = Larkhill::FindService<DeeplinkTelemetryDispatcher>())
        telemetry->LogDeeplinkClicked(DeeplinkParser::WithoutSecrets(uri), format == DeeplinkFormat::Internal,
                                      operation.IsSuccessful());
    return operation;
}

void DeeplinkHandler::DisplayFailure(const DeeplinkOperation& operation) {
    if (operation.HasFailed()) Larkhill::Service<IErrorRouter>().OnError(operation.GetErrorForFailure());
}

// Adds at most one reason: if the checkpoints prevent deeplinks, the critical state is not looked
// at.
void DeeplinkHandler::EvaluateGating(DeeplinkOperation& operation) const {
    if (_checkpoints->PreventDeepLinks())
        operation.AddFailure(DeeplinkFailureReasons::CheckpointProgress);
    else if (_criticalGameState->IsInCriticalGameState())
        operation.AddFailure(DeeplinkFailureReasons::CriticalGameState);
}

}  // namespace Tallow
