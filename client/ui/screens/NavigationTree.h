#pragma once

#include <map>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class INavigationService;
class TallowNavigationBehaviour;

// The id by which links know its state. Each object above it needs one too, up to the navigation root.
class NavigationIdentifier final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_id", &T::_id);
    }

    const std::string& GetId() const { return _id; }
    void SetId(std::string id) { _id = std::move(id); }  // before the tree is built

  private:
    std::string _id;
};

struct GenericTreeNode {
    std::string Id;
    Engine::Ref<Engine::SceneObject> Object;
    const GenericTreeNode* Parent = nullptr;
};

// The states that have an id, and the ways between them.
class GenericTreeHelper final : public Larkhill::Object {
  public:
    // Once. None if the root has no id. Of two objects with one id the first counts.
    const GenericTreeNode* CreateTreeInstance(Engine::SceneObject& root);
    // From the lowest node above both, or one of them, down to the target. Empty, and logged, for an unknown
    // id.
    std::vector<const GenericTreeNode*> GetTreeNodesToTransition(const std::string& sourceNavId,
                                                                 const std::string& targetNavId) const;

  private:
    const GenericTreeNode* BuildTree(Engine::SceneObject& object, const GenericTreeNode* parent);

    std::map<std::string, GenericTreeNode> _registry;
    const GenericTreeNode* _root = nullptr;
};

// The step of the boot that builds it, around the first navigation space.
class InitializeStatelyTreeBuilder final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    TallowNavigationBehaviour* _navigationBehaviour = nullptr;
    GenericTreeHelper* _treeHelper = nullptr;
};

}  // namespace Tallow
