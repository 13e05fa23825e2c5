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

// Turns a navigation link into actions, and has them run. What is wrong with one of them refuses them all.
class DeeplinkNavigationManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    NavigationActions EvaluateData(DeeplinkOperation& operation);  // runs none of them
    void EvaluateReady(DeeplinkOperation& operation) const { _actionProcessor->EvaluateReady(operation); }
    void ProcessDeeplink(Larkhill::Callback<bool> onComplete, DeeplinkOperation& operation);

  private:
    using Nodes = std::vector<const GenericTreeNode*>;

    Larkhill::Owned<NavigationAction> EvaluateNavigationAction(const NavigationActionData& item,
                                                               DeeplinkOperation& operation);
    // None where it fails, and for a screen that is showing already.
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
