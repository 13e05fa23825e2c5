#pragma once

#include "client/debug/menu/DebugMenuRegistry.h"

namespace Brindle::DebugMenu {

// A node in the tree of the debug menu. If it has children, it is a level of the menu, or else a command.
struct PathNode {
    PathString Path;
    std::string Name;
    PathNode* Parent = nullptr;
    std::map<std::string, std::unique_ptr<PathNode>> Children;  // by their names
    CommandPtr Data;

    bool IsLeaf() const { return Children.empty(); }
};

// Arranges the visible commands of a registry in a tree, and updates the tree when the commands change.
// Levels without commands are removed.
class DebugMenuTree final : public Larkhill::Object {
  public:
    explicit DebugMenuTree(DebugMenuRegistry& registry);
    ~DebugMenuTree() override;

    const PathNode* GetNode(const PathString& path) const;  // valid until the registry changes
    std::vector<const PathNode*> CreateSortedChildrenList(const PathNode& node) const;

    // Grows whenever a node is added or removed, but not when a command is replaced.
    uint64_t Revision() const { return _revision; }

  private:
    void OptionAdded(const CommandPtr& command);
    void OptionRemoved(const CommandPtr& command);

    DebugMenuRegistry& _registry;
    PathNode _root;
    uint64_t _revision = 0;
};

// Knows which level of the menu a window shows, and whether the window is open.
class DebugMenuViewModel {
  public:
    DebugMenuViewModel(const DebugMenuTree& tree, const PathString& rootPath, bool isOpen)
        : RootPath(rootPath), CurrentPath(rootPath), IsOpen(isOpen), _tree(tree) {}

    const DebugMenuTree& Tree() const { return _tree; }
    const PathNode* CurrentNode() const { return _tree.GetNode(CurrentPath); }
    bool CanGoBack() const;
    void GoBack();
    void ResetToRoot() { CurrentPath = RootPath; }

    const PathString RootPath;
    PathString CurrentPath;
    bool IsOpen;

  private:
    const DebugMenuTree& _tree;
};

}  // namespace Brindle::DebugMenu
