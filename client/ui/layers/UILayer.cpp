/*
 * Counts who needs a layer's content and scrims, and acts when the counts change. A hold raises a
 * count and lowers it again when it ends. The first hold on a scrim type fetches a scrim from the
 * provider; after the last one ends, the scrim animates out and goes back. Layer events pass
 * through the children, and safe area insets become offsets of the layer's rectangle.
 */
#include "client/ui/layers/UILayer.h"

#include <cmath>

#include "client/ui/layers/Scrims.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(UILayer);

void LayerContent::SetContainingLayer(UILayer* layer) {
    _containingLayer = layer;
    // Content that is registered takes its registration along to the new layer; hidden content
    // stays uncounted until PreAnimateIn.
    if (_registration) _registration = layer ? layer->RegisterActiveContent() : UIHold();
}

void LayerContent::PreAnimateIn() {
    HidableUIElement::PreAnimateIn();
    if (!_containingLayer) _containingLayer = Object().GetAbove<UILayer>(Engine::Include::Inactive);
    if (_containingLayer) _registration = _containingLayer->RegisterActiveContent();
}

void LayerContent::OnHideComplete() {
    if (CurrentAnimationState() == UIAnimationStateBasic::AnimatingOut) _registration.Release();
    HidableUIElement::OnHideComplete();
}

const std::string& UILayer::GetStringId() const { return Object().Name(); }

UIHold UILayer::RegisterActiveContent() {
    ++_activeContentCount;
    return UIHold({this, [this] { --_activeContentCount; }});
}

bool UILayer::HandleLayerEvent(int32_t eventId, ActionParams eventParameters) {
    // The last sibling is drawn in front, hence the reverse order. Handlers may change the
    // children, so the loop runs over a copy whose destroyed entries turn null.
    const std::vector<Engine::Ref<Engine::SceneObject>> children(Object().Children().rbegin(),
                                                                 Object().Children().rend());
    for (Engine::SceneObject* child : children) {
        auto* content = child ? child->Get<LayerContent>() : nullptr;
        if (content && content->CanHandleLayerEvent() && content->HandleLayerEvent(eventId, eventParameters))
            return true;
    }
    return false;
}

// ---- Scrims

UIHold UILayer::HoldScrim(ScrimTypeId type, float outroTime) {
    if (type == ScrimTypeId::None) return {};
    ScrimUsageTracker& tracker = _scrimTrackers[type];
    // Counted even if no scrim can be fetched yet, so that SetScrimProvider can show it later.
    ++tracker.ActiveRequesterCount;
    ShowScrim(type, tracker);
    return UIHold({this, [=, this] { UnregisterForScrim(type, outroTime); }});
}

void UILayer::SetScrimProvider(ScrimProvider* provider) {
    _scrimProvider = provider;
    for (auto& [type, tracker] : _scrimTrackers)
        if (tracker.ActiveRequesterCount > 0) ShowScrim(type, tracker);
}

void UILayer::ShowScrim(ScrimTypeId type, ScrimUsageTracker& tracker) {
    if (!tracker.Scrim) {
        tracker.Scrim = _scrimProvider ? _scrimProvider->FetchScrim(type) : nullptr;
        if (!tracker.Scrim) return;
        Subscribe<&UILayer::OnScrimAnimateOutComplete>(tracker.Scrim->AnimateOutComplete, this);
        Engine::SceneObject& object = tracker.Scrim->Object();
        object.SetParent(&Object());
        // The first sibling is drawn first, which puts the scrim behind the layer's content.
        object.MoveToFirst();
        object.SetLocalScale({1, 1, 1});
    }
    tracker.Scrim->Show();
}

void UILayer::UnregisterForScrim(ScrimTypeId type, float outroTime) {
    ScrimUsageTracker& tracker = _scrimTrackers[type];
    // The tracker keeps the scrim while it animates out, so a new hold can show the same one
    // again.
    if (--tracker.ActiveRequesterCount == 0 && tracker.Scrim) tracker.Scrim->Hide(outroTime <= 0);
}

void UILayer::OnScrimAnimateOutComplete(UIScrim& scrim) {
    ScrimUsageTracker& tracker = _scrimTrackers[scrim.ScrimType];
    if (tracker.ActiveRequesterCount > 0) return scrim.Show();
    // The provider may give this scrim to another layer next, so this layer must stop listening
    // first.
    Unsubscribe<&UILayer::OnScrimAnimateOutComplete>(scrim.AnimateOutComplete, this);
    tracker.Scrim = nullptr;
    if (_scrimProvider) _scrimProvider->ReleaseScrim(scrim);
}

// ---- The safe area

void UILayer::OnCreated() {
    auto isNearZero = [](Engine::Vector2 offset) { return std::hypot(offset.x, offset.y) < 0.1f; };
    // Measured once, because RefreshSafeArea later changes these same offsets.
    _isStretchedRect =
        Object().HasRect() && isNearZero(Object().OffsetMin()) && isNearZero(Object().OffsetMax());
}

void UILayer::RefreshSafeArea(const SafeAreaOffsets& offsets) {
    if (!ConstrainToSafeArea || !_isStretchedRect || !Object().Parent()) return;
    const Engine::Vector2 size = Object().Parent()->Size();
    // With a parent 2000 wide, an xMin of 0.05 moves the left edge by 100, and an xMax of -0.05
    // the right edge by -100.
    Object().SetOffsets({offsets.xMin * size.x, offsets.yMin * size.y},
                        {offsets.xMax * size.x, offsets.yMax * size.y});
}

}  // namespace Tallow
