/*
 * Turns the parts of a navigation link into actions and hands them to NavigationActionProcessor.
 * For a part that opens a screen, it finds the way through the navigation tree from the current
 * screen to the target, and asks the gate of each node on that way. The first part that fails
 * discards the whole list, so a link is never half carried out because of a bad part.
 * ProcessDeeplink evaluates everything anew, so it does not depend on an earlier EvaluateData
 * call.
 */
#include "client/meta/deeplinks/DeeplinkNavigationManager.h"

#include "client/foundation/text/StringUtils.h"
#include "client/meta/deeplinks/actions/EventBroadcast.h"
#include "client/meta/deeplinks/actions/StatelyNavigationAction.h"
#include "client/meta/deeplinks/actions/UiNavigationAction.h"
#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"
#include "client/meta/deeplinks/format/DeeplinkOperation.h"
#include "client/meta/deeplinks/NavigationGateCheck.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/screens/NavigationTree.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

namespace {

// Returns the id of the state's NavigationIdentifier. Battles and the boot have no such component. The
// operation then fails, so that no deeplink interrupts them.
std::string EvaluateNavigationIdentifier(const StatelyState* state, DeeplinkOperation& operation) {
    const auto* identifier = state ? state->Object().Get<NavigationIdentifier>() : nullptr;
    // An identifier with a blank id counts as missing, because the id is needed to find the screen
    // in the tree.
    if (identifier && !StringExtensions::IsNullOrWhiteSpace(identifier->GetId())) return identifier->GetId();
    operation.AddFailure(DeeplinkFailureReasons::NavigationIdentifierNotFoundFailure,
                         state ? state->Name() : "");
    return {};
}

}  // namespace

INJECT_FIELDS(DeeplinkNavigationManager, Larkhill::Object, _actionProcessor, _navigationBehaviour,
              _navigationService, _namedValues, _features, _gameEvents, _treeHelper, _trackController)

NavigationActions DeeplinkNavigationManager::EvaluateData(DeeplinkOperation& operation) {
    const auto items = DeeplinkParser::GetNavigationActionDataObjects(operation.Link());
    // Null means failure, but an empty list does not: the result is then empty and the operation
    // stays successful.
    if (!items) {
        operation.AddFailure(DeeplinkFailureReasons::ManagerFailedToGetData);
        return {};
    }
    NavigationActions actions;
    // All parts are evaluated before the first action runs, so the way to each State part is
    // worked out from the screen that is open now.
    for (const NavigationActionData& item : *items) {
        if (auto action = EvaluateNavigationAction(item, operation)) actions.push_back(std::move(action));
        if (operation.HasFailed()) return {};
    }
    return actions;
}

void DeeplinkNavigationManager::ProcessDeeplink(Larkhill::Callback<bool> onComplete,
                                                DeeplinkOperation& operation) {
    NavigationActions actions = EvaluateData(operation);
    if (operation.IsSuccessful()) EvaluateReady(operation);
    // The processor treats an empty list as a failure, so a link without actions has to end here,
    // where it completes with true. On this path the callback is called at once; otherwise the
    // processor takes it over.
    if (operation.HasFailed() || actions.empty()) return onComplete(operation.IsSuccessful());
    _actionProcessor->Process(std::move(actions), std::move(onComplete), operation);
}

// Creates the NavigationAction for one part of a deeplink. Returns null if the operation has failed.
Larkhill::Owned<NavigationAction> DeeplinkNavigationManager::EvaluateNavigationAction(
    const NavigationActionData& item, DeeplinkOperation& operation) {
    switch (item.ActionType()) {
        case NavigationActionType::State: {
            // When the track is complete, there is no next level to preview. The link then leads to the home
            // screen, whose id in deeplinks is MapStateId.
            const bool leadsHome =
                item.Id == DeeplinkNavigationStateIds::PreviewStateId && _trackController->IsTrackComplete();
            Nodes nodes = EvaluateStatelyNodesToTransition(
                leadsHome ? DeeplinkNavigationStateIds::MapStateId : item.Id, operation);
            if (operation.HasFailed()) return nullptr;
            // Without a failure, empty nodes mean that the target is already open. The hooks are
            // then reactivated by an event. This also happens when a link is only evaluated, since
            // EvaluateData calls this method.
            if (nodes.empty()) ReinitializeUiHooks();
            return Larkhill::New<StatelyNavigationAction>(std::move(nodes));
        }
        case NavigationActionType::Scroll:
            return Larkhill::New<UiScrollNavigationAction>(item);
        case NavigationActionType::MapFocus:
            return Larkhill::New<UiPositionNavigationAction>(item);
        case NavigationActionType::EventBroadcast:
            return Larkhill::New<EventBroadcastNavigationAction>(item);
        case NavigationActionType::Invalid:
            break;
    }
    // Reached for Invalid and for a value that no case names.
    operation.AddFailure(DeeplinkFailureReasons::IncorrectNavigationActionTypeFailure);
    return nullptr;
}

DeeplinkNavigationManager::Nodes DeeplinkNavigationManager::EvaluateStatelyNodesToTransition(
    const std::string& target, DeeplinkOperation& operation) const {
    const StatelyState* state =
        _navigationService->GetCurrentState(_navigationBehaviour->ReadOnlyNavSpaces().at(0).NavSpaceId);
    const std::string source = EvaluateNavigationIdentifier(state, operation);
    // This return also protects the next line from a null state, for which
    // EvaluateNavigationIdentifier has added a failure.
    if (operation.HasFailed()) return {};
    // The target is compared with the id of the state's StateMachine, not with the id of the state
    // itself. HasFailed must stand on the right: the call on the left may add a failure, and with
    // the operands swapped that failure would be missed here.
    if (EvaluateNavigationIdentifier(state->StateMachine(), operation) == target || operation.HasFailed())
        return {};

    const Nodes nodes = _treeHelper->GetTreeNodesToTransition(source, target);
    // A deeplink can't lead to the root of the tree, which has no StatelyState, or to the root state of the
    // navigation space, which has no StateMachine.
    const auto* targetState = nodes.empty() ? nullptr : nodes.back()->Object->Get<StatelyState>();
    // Finding no way must be a failure, because the caller takes an empty result without a failure
    // to mean that the target is already open.
    if (!targetState || !targetState->StateMachine()) {
        operation.AddFailure(DeeplinkFailureReasons::NoNodesToTransition);
        return {};
    }
    // Nodes without a NavigationGateCheck are open. The first node that refuses ends the search:
    // if the second of three nodes is gated, the third is not asked, but the second may have added
    // several reasons.
    for (const GenericTreeNode* node : nodes) {
        if (const auto* gate = node->Object->Get<NavigationGateCheck>())
            gate->EvaluateGatepass(*_namedValues, *_features, operation);
        if (operation.HasFailed()) return {};
    }
    return nodes;
}

void DeeplinkNavigationManager::ReinitializeUiHooks() {
    for (NavigationActionType type : {NavigationActionType::Scroll, NavigationActionType::MapFocus})
        _gameEvents->Broadcast(GameEvents::Deeplink::ReactivateDeeplinkUiHooks, type);
}

}  // namespace Tallow
