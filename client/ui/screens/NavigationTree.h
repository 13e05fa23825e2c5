#pragma once

#include <map>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class INavigationService;
class TallowNavigationBehaviour;

// Holds the id by which links find the navigation state on the same object. Every object above it needs an
// id, too, up to the navigation root.
class NavigationIdentifier final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_id", &T::_id);
    }

    const std::string& GetId() const { return _id; }
    void SetId(std::string id) { _id = std::move(id); }  // call it before the tree is built

  private:
    std::string _id;
};

struct GenericTreeNode {
    std::string Id;
    Engine::Ref<Engine::SceneObject> Object;
    const GenericTreeNode* Parent = nullptr;
};

// A tree of the states that have an id. It finds the path from one state to another.
class GenericTreeHelper final : public Larkhill::Object {
  public:
    // Builds the tree, at the first call only. Returns null if the root has no id. If two objects have the
    // same id, the second one is left out.
    const GenericTreeNode* CreateTreeInstance(Engine::SceneObject& root);
    // Returns the path to the target, which begins at the lowest common ancestor of both states. If an id is
    // unknown, it returns nothing and logs an error.
    std::vector<const GenericTreeNode*> GetTreeNodesToTransition(const std::string& sourceNavId,
                                                                 const std::string& targetNavId) const;

  private:
    const GenericTreeNode* BuildTree(Engine::SceneObject& object, const GenericTreeNode* parent);

    std::map<std::string, GenericTreeNode> _registry;
    const GenericTreeNode* _root = nullptr;
};

// A step of the boot in which the GenericTreeHelper builds its tree of states. The root of the tree is the
// scene object that contains the first navigation space.
class InitializeStatelyTreeBuilder final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    TallowNavigationBehaviour* _navigationBehaviour = nullptr;
    GenericTreeHelper* _treeHelper = nullptr;
};

}  // namespace Tallow
