#include "client/ui/lists/fancy/FancyPanel.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Tallow {

using Engine::SceneObject;
using Engine::Vector2;
using Visibility = FancyPanelItemVisibility;

namespace {

constexpr float kLeastChange = 0.0001f;

int32_t nextHandleId = 1;

FancyPanel& AsPanel(FancyPanelItem& item) { return static_cast<FancyPanel&>(item); }

}  // namespace

SceneObject& FancyPanel::CreateContentPanel(std::string name, SceneObject* parent) {
    SceneObject& panel = SceneObject::Create(std::move(name), parent);
    panel.SetAnchors({0, 1}, {1, 1});
    panel.SetPivot({0, 1});
    return panel;
}

std::unique_ptr<FancyPanel> FancyPanel::CreateSubPanelWithSceneObject(std::string name) {
    auto panel = std::make_unique<FancyPanel>();
    panel->SetContentPanel(CreateContentPanel(std::move(name)));
    return panel;
}

void FancyPanel::PositionSoTopAlignsWith(const SceneObject& parent, SceneObject& view, Vector2 offset) {
    const float toTop =
        parent.Size().y * (1 - view.AnchorMax().y) + (view.Pivot().y - 1) * view.SizeDelta().y;
    view.SetAnchoredPosition({offset.x, toTop - offset.y});
}

void FancyPanel::SetContentPanel(SceneObject& content) {
    _content = content;
    if (!_bottomLayer) _bottomLayer = CreateContentPanel("BottomContentPanel", &content);
    if (!_topLayer) _topLayer = CreateContentPanel("TopContentPanel", &content);
    _bottomLayer->SetParent(&content);
    _topLayer->SetParent(&content);
    _isEngineLayoutDirty = true;
}

void FancyPanel::SetLayoutProvider(std::unique_ptr<FancyPanelLayoutProvider> provider) {
    _layoutProvider = std::move(provider);
    _isLayoutStateDirty = true;
}

// ---- Items

FancyPanel::Handle FancyPanel::AddItem(std::unique_ptr<FancyPanelItem> item) {
    const Handle handle{nextHandleId++};
    Child* child = (_children[handle.Id] = std::make_unique<Child>(handle, std::move(item))).get();
    _layoutOrder.push_back(child);
    _renderOrder.push_back(child);
    if (FindContentPanel(handle)) _subPanels.push_back(child);
    child->item->SetContentChangeListener(this);
    child->item->OnAddedToPanel();
    _isLayoutStateDirty = true;
    return handle;
}

void FancyPanel::RemoveItem(Handle handle) {
    Child* child = &ChildOf(handle);
    child->item->OnRemovedFromPanel();
    for (std::vector<Child*>* list : {&_layoutOrder, &_renderOrder, &_subPanels})
        std::erase(*list, child);
    _visibleIds.erase(handle.Id);
    _children.erase(handle.Id);
    _isLayoutStateDirty = true;
}

void FancyPanel::Clear() {
    for (Child* child : _layoutOrder)
        child->item->OnRemovedFromPanel();
    for (std::vector<Child*>* list : {&_layoutOrder, &_renderOrder, &_subPanels})
        list->clear();
    _visibleIds.clear();
    _children.clear();
    _isLayoutStateDirty = true;
}

FancyPanel::Child& FancyPanel::ChildOf(Handle handle) const {
    auto found = _children.find(handle.Id);
    if (found == _children.end())
        throw std::out_of_range("Couldn't find item in FancyPanelDatabase with handle id " +
                                std::to_string(handle.Id) + "!");
    return *found->second;
}

FancyPanelItem* FancyPanel::FindItem(Handle handle) const {
    return _children.contains(handle.Id) ? &GetItem(handle) : nullptr;
}

FancyPanelItem* FancyPanel::FindItemInSelfOrSubPanels(Handle handle) const {
    if (FancyPanelItem* item = FindItem(handle)) return item;
    for (const Child* panel : _subPanels)
        if (FancyPanelItem* item = AsPanel(*panel->item).FindItemInSelfOrSubPanels(handle)) return item;
    return nullptr;
}

std::vector<FancyPanel::Handle> FancyPanel::HandlesOf(const std::vector<Child*>& children) {
    std::vector<Handle> handles;
    for (const Child* child : children)
        handles.push_back(child->handle);
    return handles;
}

Vector2 FancyPanel::GetLayoutOffsetOfChild(Handle handle) const {
    if (FindItem(handle)) return ChildOf(handle).offset;
    for (const Child* panel : _subPanels)
        if (AsPanel(*panel->item).FindItemInSelfOrSubPanels(handle))
            return panel->offset + AsPanel(*panel->item).GetLayoutOffsetOfChild(handle);
    return {};
}

void FancyPanel::SortLayoutOrder(const std::function<bool(Handle, Handle)>& isBefore) {
    std::ranges::stable_sort(_layoutOrder, isBefore, &Child::handle);
    _isLayoutStateDirty = true;
}

void FancyPanel::ReverseRenderOrder() {
    std::ranges::reverse(_renderOrder);
    _isRenderOrderDirty = true;
}

void FancyPanel::RenderLast(Handle handle) {
    std::ranges::stable_partition(_renderOrder, [&](const Child* child) { return child->handle != handle; });
    _isRenderOrderDirty = true;
}

void FancyPanel::SetRenderOnTop(Handle handle, bool onTop) {
    _isEngineLayoutDirty |= std::exchange(ChildOf(handle).isOnTop, onTop) != onTop;
}

void FancyPanel::SetForceVisible(Handle handle, bool forceVisible) {
    _isVisibilityDirty |= std::exchange(ChildOf(handle).isForcedVisible, forceVisible) != forceVisible;
}

// ---- Notifications

void FancyPanel::OnVisibilityStateChanged(Visibility visibility) {
    _visibility = visibility;
    _isVisibilityDirty = true;
}

void FancyPanel::OnVisibleAreaChanged(float top, float bottom) {
    _isVisibilityDirty |= top != _topVisiblePoint || bottom != _bottomVisiblePoint;
    _topVisiblePoint = top;
    _bottomVisiblePoint = bottom;
}

// Called before the outer panel destroys this panel. The items return their views to the pools. The content
// is only hidden, because returned views may still be in it, and would be destroyed with it.
void FancyPanel::OnRemovedFromPanel() {
    Clear();
    if (_content) _content->SetActive(false);
}

void FancyPanel::SizeChanged(FancyPanelItem&) { _isLayoutStateDirty = true; }

void FancyPanel::ObjectAvailabilityChanged(FancyPanelItem&, bool hasView) { _isEngineLayoutDirty |= hasView; }

// ---- Finalising

void FancyPanel::FinalizeJustLayout() {
    for (Child* panel : _subPanels)
        AsPanel(*panel->item).FinalizeJustLayout();
    if (_layoutProvider && std::exchange(_isLayoutStateDirty, false)) UpdateLayoutState();
}

// First, the inner panels calculate their heights. Then this panel places its items, for which it needs these
// heights. The inner panels are finalised last, because their visible parts depend on their positions.
void FancyPanel::FinalizeLayout() {
    FinalizeJustLayout();
    if (std::exchange(_isVisibilityDirty, false)) UpdateChildVisibility();
    if (_content && std::exchange(_isEngineLayoutDirty, false)) UpdateEngineLayout();
    if (std::exchange(_isRenderOrderDirty, false)) UpdateAttachOrder();
    for (Child* panel : _subPanels)
        AsPanel(*panel->item).FinalizeLayout();
}

void FancyPanel::UpdateLayoutState() {
    std::vector<float> heights;
    for (const Child* child : _layoutOrder)
        heights.push_back(child->item->GetLayoutHeight());
    std::vector<Vector2> offsets;
    const float oldHeight = std::exchange(_height, _layoutProvider->ProvideLayout(heights, offsets));
    for (size_t i = 0; i < _layoutOrder.size(); ++i) {
        _layoutOrder[i]->isPlaced = i < offsets.size();
        if (i < offsets.size()) _layoutOrder[i]->offset = offsets[i];
    }
    _isVisibilityDirty = _isEngineLayoutDirty = true;
    if (_listener && std::abs(_height - oldHeight) > kLeastChange) _listener->SizeChanged(*this);
}

// Tells the child which part of it is in the window. Returns false if the child isn't visible. A child that
// only touches the window's edge counts as visible.
bool FancyPanel::ShowWindowTo(Child& child) const {
    const float height = child.item->GetLayoutHeight();
    if (child.isForcedVisible) {
        child.item->OnVisibleAreaChanged(0, height);
        return true;
    }
    const float top = _topVisiblePoint - child.offset.y;
    const float bottom = _bottomVisiblePoint - child.offset.y;
    if (!child.isPlaced || _visibility == Visibility::NotVisible || top > height || bottom < 0) return false;
    child.item->OnVisibleAreaChanged(std::max(top, 0.0f), std::min(bottom, height));
    return true;
}

// First notifies the items that leave the window, so that the items that enter it can reuse their views.
void FancyPanel::UpdateChildVisibility() {
    _newlyVisible.clear();
    for (Child* child : _layoutOrder) {
        if (ShowWindowTo(*child)) {
            if (child->visibility != Visibility::Visible) _newlyVisible.push_back(child);
        } else if (std::exchange(child->visibility, Visibility::NotVisible) != Visibility::NotVisible) {
            _visibleIds.erase(child->handle.Id);
            child->item->OnVisibilityStateChanged(Visibility::NotVisible);
        }
    }
    for (Child* child : _newlyVisible) {
        child->visibility = Visibility::Visible;
        _visibleIds.insert(child->handle.Id);
        child->item->OnVisibilityStateChanged(Visibility::Visible);
    }
}

void FancyPanel::UpdateEngineLayout() {
    for (SceneObject* object : {_content.Get(), _bottomLayer.Get(), _topLayer.Get()})
        object->SetSizeDelta({0, _height});
    for (const Child* child : _layoutOrder) {
        SceneObject* view = child->item->GetTransformForAttach();
        if (!view) continue;
        view->SetParent(child->isOnTop ? _topLayer : _bottomLayer);
        PositionSoTopAlignsWith(*_content, *view, child->offset);
    }
}

void FancyPanel::UpdateAttachOrder() {
    for (const Child* child : _renderOrder)
        if (SceneObject* view = child->item->GetTransformForAttach()) view->MoveToLast();
}

}  // namespace Tallow
