#include "client/debug/menu/DebugMenuTree.h"

#include <algorithm>

namespace Brindle::DebugMenu {

namespace {

// Returns the names in `path`, from the top level down. Removes the blanks at the end of each name, because
// PathString removes them at the end of a path: a level whose name ends with a blank would not be found.
std::vector<std::string> NodeNames(const PathString& path) {
    std::vector<std::string> names = path.Components();
    for (std::string& name : names)
        name.erase(name.find_last_not_of(' ') + 1);
    std::erase(names, "");
    return names;
}

template <class Node>
Node* FindBelow(Node* node, const PathString& path) {
    for (const std::string& name : NodeNames(path)) {
        const auto child = node->Children.find(name);
        if (child == node->Children.end()) return nullptr;
        node = child->second.get();
    }
    return node;
}

}  // namespace

DebugMenuTree::DebugMenuTree(DebugMenuRegistry& registry) : _registry(registry) {
    for (const auto& [path, command] : registry.Entries())
        OptionAdded(command);
    Subscribe<&DebugMenuTree::OptionAdded>(registry.OnDebugOptionAdded, this);
    Subscribe<&DebugMenuTree::OptionRemoved>(registry.OnDebugOptionRemoved, this);
}

DebugMenuTree::~DebugMenuTree() {
    Unsubscribe<&DebugMenuTree::OptionAdded>(_registry.OnDebugOptionAdded, this);
    Unsubscribe<&DebugMenuTree::OptionRemoved>(_registry.OnDebugOptionRemoved, this);
}

const PathNode* DebugMenuTree::GetNode(const PathString& path) const { return FindBelow(&_root, path); }

std::vector<const PathNode*> DebugMenuTree::CreateSortedChildrenList(const PathNode& node) const {
    std::vector<const PathNode*> children;
    for (const auto& [name, child] : node.Children)
        children.push_back(child.get());
    std::ranges::stable_sort(children, {},
                             [this](const PathNode* child) { return _registry.GetSortOrder(child->Path); });
    return children;
}

void DebugMenuTree::OptionAdded(const CommandPtr& command) {
    if (!command->Options.IsRenderedOnScreen) return OptionRemoved(command);
    PathNode* node = &_root;
    for (const std::string& name : NodeNames(command->Path)) {
        std::unique_ptr<PathNode>& child = node->Children[name];
        if (!child) {
            child.reset(new PathNode{node->Path.StringValue() + '/' + name, name, node, {}, {}});
            ++_revision;
        }
        node = child.get();
    }
    node->Data = command;
}

void DebugMenuTree::OptionRemoved(const CommandPtr& command) {
    PathNode* node = FindBelow(&_root, command->Path);
    if (!node || !node->Data || node->Data->Path != command->Path) return;
    node->Data = nullptr;
    while (node->Parent && node->IsLeaf() && !node->Data) {
        PathNode* parent = node->Parent;
        parent->Children.erase(parent->Children.find(node->Name));
        node = parent;
        ++_revision;
    }
}

bool DebugMenuViewModel::CanGoBack() const {
    const PathNode* node = CurrentNode();
    return node && node->Parent && node != _tree.GetNode(RootPath);
}

void DebugMenuViewModel::GoBack() {
    if (CanGoBack()) CurrentPath = CurrentNode()->Parent->Path;
}

}  // namespace Brindle::DebugMenu
