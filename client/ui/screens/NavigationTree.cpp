#include "client/ui/screens/NavigationTree.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(NavigationIdentifier);
INJECT_FIELDS(InitializeStatelyTreeBuilder, Larkhill::Object, _navigationBehaviour, _treeHelper)

const GenericTreeNode* GenericTreeHelper::CreateTreeInstance(Engine::SceneObject& root) {
    if (!_root) _root = BuildTree(root, nullptr);
    return _root;
}

const GenericTreeNode* GenericTreeHelper::BuildTree(Engine::SceneObject& object,
                                                    const GenericTreeNode* parent) {
    const auto* identifier = object.Get<NavigationIdentifier>();
    if (!identifier) return nullptr;
    auto [place, isNew] =
        _registry.try_emplace(identifier->GetId(), GenericTreeNode{identifier->GetId(), object, parent});
    if (!isNew) return nullptr;
    for (Engine::SceneObject* child : object.Children())
        BuildTree(*child, &place->second);
    return &place->second;
}

std::vector<const GenericTreeNode*> GenericTreeHelper::GetTreeNodesToTransition(
    const std::string& sourceNavId, const std::string& targetNavId) const {
    if (!_registry.contains(sourceNavId) || !_registry.contains(targetNavId)) {
        TallowLog::Exception(LogCategory::System,
                             std::runtime_error("Source " + sourceNavId + " or Target " + targetNavId +
                                                " <NavigationIdentifier> Id is not present"));
        return {};
    }
    std::vector<const GenericTreeNode*> aboveSource, path;
    for (const GenericTreeNode* node = &_registry.at(sourceNavId); node; node = node->Parent)
        aboveSource.push_back(node);
    for (const GenericTreeNode* node = &_registry.at(targetNavId); node; node = node->Parent) {
        path.insert(path.begin(), node);
        if (std::ranges::count(aboveSource, node)) break;
    }
    return path;
}

void InitializeStatelyTreeBuilder::Initialize(Larkhill::Callback<> onInitialized) {
    const StatelyNavSpaceModel& first = _navigationBehaviour->ReadOnlyNavSpaces().at(0);
    if (Engine::SceneObject* root = first.NavSpaceStateMachine->Object().Parent())
        _treeHelper->CreateTreeInstance(*root);
    onInitialized();
}

}  // namespace Tallow
