#pragma once

#include "client/meta/deeplinks/actions/NavigationActionProcessor.h"
#include "client/meta/deeplinks/format/DeeplinkParser.h"

namespace Tallow {

class FeatureUnlockDataManager;
class GameEventManager;
class GenericTreeHelper;
class INamedValueService;
class INavigationService;
class TallowNavigationBehaviour;
class TrackController;
struct GenericTreeNode;

// Turns a navigation deeplink into actions, and runs them. If one of the actions is invalid, none is run.
class DeeplinkNavigationManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    NavigationActions EvaluateData(DeeplinkOperation& operation);  // creates the actions without running them
    void EvaluateReady(DeeplinkOperation& operation) const { _actionProcessor->EvaluateReady(operation); }
    void ProcessDeeplink(Larkhill::Callback<bool> onComplete, DeeplinkOperation& operation);

  private:
    using Nodes = std::vector<const GenericTreeNode*>;

    Larkhill::Owned<NavigationAction> EvaluateNavigationAction(const NavigationActionData& item,
                                                               DeeplinkOperation& operation);
    // Returns the nodes on the way to the target screen. The result is empty if that screen is already open,
    // or if the operation fails.
    Nodes EvaluateStatelyNodesToTransition(const std::string& target, DeeplinkOperation& operation) const;
    void ReinitializeUiHooks();

    NavigationActionProcessor* _actionProcessor = nullptr;
    const TallowNavigationBehaviour* _navigationBehaviour = nullptr;
    const INavigationService* _navigationService = nullptr;
    const INamedValueService* _namedValues = nullptr;
    const FeatureUnlockDataManager* _features = nullptr;
    GameEventManager* _gameEvents = nullptr;
    const GenericTreeHelper* _treeHelper = nullptr;
    const TrackController* _trackController = nullptr;
};

}  // namespace Tallow
