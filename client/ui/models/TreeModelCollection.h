#pragma once

#include <memory>

#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

// A tree that list binders see as a flat list: each node, then its children if it is expanded. A change
// replaces only the rows from the first to the last that differ.
class TreeModelCollection final : public ModelBase, public IIndexedModelCollection {
  public:
    class Node {
      public:
        std::function<bool(const Node&, const Node&)> Comparer;  // if set, keeps the node's children sorted

        Node(TreeModelCollection& tree, Node* parent, ModelRef<ModelBase> model)
            : _tree(tree), _parent(parent), _model(std::move(model)) {}

        ModelBase* Model() const { return _model; }  // null for the root
        int ChildCount() const { return static_cast<int>(_children.size()); }
        Node& GetChild(int index) const { return *_children.at(index); }
        bool IsVisible() const { return _parent && _parent->ShowsChildren(); }
        int VisibleDescendants() const;
        int CurrentIndex() const;  // the node's row; valid only while it is visible

        bool IsExpanded() const { return _isExpanded; }
        void SetExpanded(bool isExpanded);
        Node& AddChild(ModelRef<ModelBase> childModel);
        void SetChildren(const ListModelCollection::Models& childrenModels);
        void RemoveChild(int index);  // does nothing if there is no such child
        void ClearChildren() { SetChildren({}); }
        void SortChildren();

      private:
        friend class TreeModelCollection;

        bool ShowsChildren() const { return _isExpanded && (!_parent || IsVisible()); }
        void AppendRowsBelow(ListModelCollection::Models& rows) const;
        void ReplaceRowsBelow(const std::function<void()>& change);
        void Sort();
        void DisposeModels();

        TreeModelCollection& _tree;
        Node* _parent;
        ModelRef<ModelBase> _model;
        std::vector<std::unique_ptr<Node>> _children;
        bool _isExpanded = true;
    };

    explicit TreeModelCollection(std::string_view name, bool shouldDisposeItemModels = true);

    Node& GetRoot() { return _root; }

    int Count() const override { return _backingList->Count(); }
    ModelBase* Item(int index) const override { return _backingList->Item(index); }
    int FirstNewIndex() const override { return _backingList->FirstNewIndex(); }
    int FirstItemDataIndex() const override { return _backingList->FirstItemDataIndex(); }
    void SetFirstItemDataIndex(int index) override { _backingList->SetFirstItemDataIndex(index); }

    FoundModel FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) override;
    FoundModel Resolve(ModelCast cast, RebindTriggers* rebindTriggers) override;
    ListModelCollection::Models GetAllModels(bool includeLazyInstantiations) override;
    bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) override;
    ActionContextRef TryGetOwnActionContext(std::string_view actionName) override;

  private:
    void OnDispose() override;
    void ForwardChange(std::string_view propertyName) { PropertyChanged(propertyName); }
    void ForwardImmediateChange(std::string_view propertyName) { PropertyChangedImmediate(propertyName); }

    ModelRef<ListModelCollection> _backingList = ListModelCollection::Create({}, false);
    Node _root{*this, nullptr, nullptr};
    const bool _shouldDisposeItemModels;
};

}  // namespace Tallow
