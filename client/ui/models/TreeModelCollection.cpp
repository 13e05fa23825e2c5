/*
 * Turns a tree of nodes into the flat rows of one backing list, which answers the lookups and
 * actions that reach the tree. Changes to nodes run through ReplaceRowsBelow, which collects the
 * rows below the node before and after the change and passes only the difference to the list. The
 * list's change events are raised again as the tree's own. Models of dropped nodes are disposed
 * after their rows have gone, if the tree was told to dispose them.
 */
#include "client/ui/models/TreeModelCollection.h"

namespace Tallow {

using TreeNode = TreeModelCollection::Node;

int TreeNode::VisibleDescendants() const {
    if (!ShowsChildren()) return 0;
    int count = 0;
    for (const auto& child : _children)
        count += 1 + child->VisibleDescendants();
    return count;
}

// Starts at the first row below the parent and skips the earlier siblings with their visible
// descendants. The root counts as row -1, so its first child is row 0. If that child shows two
// leaves, the next one is at -1 + 1 + (1 + 2) = 3.
int TreeNode::CurrentIndex() const {
    if (!_parent) return -1;
    int index = _parent->CurrentIndex() + 1;
    for (auto sibling = _parent->_children.begin(); sibling->get() != this; ++sibling)
        index += 1 + (*sibling)->VisibleDescendants();
    return index;
}

// Must test ShowsChildren just as VisibleDescendants does, or CurrentIndex would no longer match
// the list.
void TreeNode::AppendRowsBelow(ListModelCollection::Models& rows) const {
    if (!ShowsChildren()) return;
    for (const auto& child : _children) {
        rows.push_back(child->_model);
        child->AppendRowsBelow(rows);
    }
}

// Runs `change`, and updates the rows below this node. Unchanged rows at the beginning and at the end stay in
// the list.
void TreeNode::ReplaceRowsBelow(const std::function<void()>& change) {
    ListModelCollection::Models before, after;
    AppendRowsBelow(before);
    change();
    AppendRowsBelow(after);

    const auto [oldFirst, newFirst] =
        std::ranges::mismatch(before, after, {}, &ModelRef<ModelBase>::Get, &ModelRef<ModelBase>::Get);
    auto oldEnd = before.end();
    auto newEnd = after.end();
    // Stopping at the first difference keeps a row from being matched from both ends. If A B
    // becomes A X B, B is trimmed from both, nothing is removed, and X goes in right after A.
    while (oldEnd != oldFirst && newEnd != newFirst && oldEnd[-1].Get() == newEnd[-1].Get()) {
        --oldEnd;
        --newEnd;
    }
    const int start = CurrentIndex() + 1 + static_cast<int>(oldFirst - before.begin());
    if (oldEnd != oldFirst) _tree._backingList->RemoveRange(start, static_cast<int>(oldEnd - oldFirst));
    _tree._backingList->InsertRange(start, ListModelCollection::Models(newFirst, newEnd));
}

// Below a collapsed ancestor this only stores the flag, since the node has no rows before or
// after.
void TreeNode::SetExpanded(bool isExpanded) {
    ReplaceRowsBelow([&] { _isExpanded = isExpanded; });
}

TreeNode& TreeNode::AddChild(ModelRef<ModelBase> childModel) {
    auto child = std::make_unique<Node>(_tree, this, std::move(childModel));
    // Sorting moves only the owning pointers, so this reference stays valid.
    Node& added = *child;
    ReplaceRowsBelow([&] {
        _children.push_back(std::move(child));
        Sort();
    });
    return added;
}

void TreeNode::SetChildren(const ListModelCollection::Models& childrenModels) {
    std::vector<std::unique_ptr<Node>> dropped;
    ReplaceRowsBelow([&] {
        dropped.swap(_children);
        for (const ModelRef<ModelBase>& model : childrenModels)
            _children.push_back(std::make_unique<Node>(_tree, this, model));
        Sort();
    });
    for (const auto& child : dropped) {
        // A model that is also among the new children must not be disposed, so its old node lets
        // go of it first.
        if (std::count(childrenModels.begin(), childrenModels.end(), child->Model())) child->_model = nullptr;
        child->DisposeModels();
    }
}

void TreeNode::RemoveChild(int index) {
    if (index < 0 || index >= ChildCount()) return;
    std::unique_ptr<Node> dropped;
    ReplaceRowsBelow([&] {
        dropped = std::move(_children[index]);
        _children.erase(_children.begin() + index);
    });
    dropped->DisposeModels();
}

void TreeNode::SortChildren() {
    ReplaceRowsBelow([this] { Sort(); });
}

void TreeNode::Sort() {
    if (Comparer) std::ranges::stable_sort(_children, [&](auto& a, auto& b) { return Comparer(*a, *b); });
}

void TreeNode::DisposeModels() {
    if (!_tree._shouldDisposeItemModels) return;
    if (_model) _model->Dispose();
    for (const auto& child : _children)
        child->DisposeModels();
}

TreeModelCollection::TreeModelCollection(std::string_view name, bool shouldDisposeItemModels)
    : ModelBase(name), _shouldDisposeItemModels(shouldDisposeItemModels) {
    Subscribe<&TreeModelCollection::ForwardChange>(_backingList->PropertyChanged, this);
    Subscribe<&TreeModelCollection::ForwardImmediateChange>(_backingList->PropertyChangedImmediate, this);
}

FoundModel TreeModelCollection::FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) {
    return _backingList->FindModel(key, cast, rebindTriggers);
}

// A binder that asks for a ListModelCollection gets the list of the rows.
FoundModel TreeModelCollection::Resolve(ModelCast cast, RebindTriggers* rebindTriggers) {
    const FoundModel found = ModelBase::Resolve(cast, rebindTriggers);
    return found.isFound ? found : _backingList->Resolve(cast, rebindTriggers);
}

ListModelCollection::Models TreeModelCollection::GetAllModels(bool includeLazyInstantiations) {
    return _backingList->GetAllModels(includeLazyInstantiations);
}

bool TreeModelCollection::TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) {
    return _backingList->TryDefaultActionHandling(actionName, actionParams);
}

ActionContextRef TreeModelCollection::TryGetOwnActionContext(std::string_view actionName) {
    return _backingList->TryGetOwnActionContext(actionName);
}

void TreeModelCollection::OnDispose() {
    // Clearing goes first, because it still removes rows from the list.
    _root.ClearChildren();
    _backingList->Dispose();
    ModelBase::OnDispose();
}

}  // namespace Tallow
