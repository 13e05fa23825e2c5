/*
 * Links binding containers into a tree that follows the scene, and passes a key prefix and the
 * permission to bind down through it. A container joins the nearest container above its object and
 * subscribes to that one's events. When something changes there, it works out its own state again
 * and raises its own event, so changes travel down level by level. A relative key needs the
 * parent's prefix and may be resolved only later, through InitializeKey. Binders register with
 * their container, and counts and readiness are gathered over the whole subtree.
 */
#include "client/ui/binding/BindingContainer.h"

#include <algorithm>

#include "client/ui/binding/SmartBinder.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

BindingContainerImpl::BindingContainerImpl(Engine::SceneObject& sceneNode, bool isBindingEnabled,
                                           const UIDataKeyRoot* initialKey)
    : _sceneNode(sceneNode), _isBindingEnabled(isBindingEnabled) {
    // Only the pointer is kept, so the caller's key must outlive its use here.
    if (initialKey) _initialKey = initialKey;
    Start();
}

BindingContainerImpl::BindingContainerImpl(Engine::SceneObject& sceneNode, bool isBindingEnabled,
                                           bool inheritRelativeKeyPrefix)
    : _sceneNode(sceneNode), _ownKey({}, inheritRelativeKeyPrefix), _isBindingEnabled(isBindingEnabled) {
    Start();
}

// Leaves the parent container here, too, because OnDestroy isn't called if the owner was never active.
BindingContainerImpl::~BindingContainerImpl() { LeaveParent(); }

void BindingContainerImpl::Start() {
    // An absolute key needs no parent and is built at once. A relative one waits until
    // InitializeKey or a key change.
    if (!_initialKey->IsRelative()) ConstructPrefix();
    JoinParent();
    // Sets the starting point for AnnouncePermission, which raises its event only when the result
    // differs from this.
    _lastDispatchedBindingPermission = IsBindingPermitted();
}

void BindingContainerImpl::OnDestroy() {
    SetBindingEnabled(false);
    LeaveParent();
}

// ---- The tree

BindingContainerImpl* BindingContainerImpl::Around(Engine::SceneObject* object) {
    auto* owner = object ? object->GetAbove<IBindingContainer>(Engine::Include::Inactive) : nullptr;
    return owner ? &owner->GetBindingContainerImplementation() : nullptr;
}

void BindingContainerImpl::JoinParent() {
    // The search starts at the parent object, so a container can't find itself.
    _parent = Around(_sceneNode->Parent());
    if (!_parent) return;
    _parent->_children.push_back(this);
    Subscribe<&BindingContainerImpl::OnParentKeyChanged>(_parent->KeyChanged, this);
    Subscribe<&BindingContainerImpl::AnnouncePermission>(_parent->BindingPermissionChanged, this);
    Subscribe<&BindingContainerImpl::RequestRebind>(_parent->RebindRequested, this);
}

void BindingContainerImpl::LeaveParent() {
    BindingContainerImpl* parent = std::exchange(_parent, nullptr);
    // Makes a second call harmless, as both OnDestroy and the destructor come here.
    if (!parent) return;
    std::erase(parent->_children, this);
    // Must mirror the subscriptions in JoinParent, or the old parent would keep calling this
    // container.
    Unsubscribe<&BindingContainerImpl::OnParentKeyChanged>(parent->KeyChanged, this);
    Unsubscribe<&BindingContainerImpl::AnnouncePermission>(parent->BindingPermissionChanged, this);
    Unsubscribe<&BindingContainerImpl::RequestRebind>(parent->RebindRequested, this);
}

void BindingContainerImpl::Reorient() {
    LeaveParent();
    JoinParent();
    // Passes a copy because _prefix may point to _constructedRelativeKey, which ConstructPrefix
    // overwrites. With a reference, the old and new segments would always be equal and KeyChanged
    // wouldn't be raised.
    if (_initialKey->IsRelative()) ReplacePrefix(std::vector(_prefix->Segments()));
    AnnouncePermission();
}

// ---- Permission

void BindingContainerImpl::SetBindingEnabled(bool isEnabled) {
    _isBindingEnabled = isEnabled;
    AnnouncePermission();
}

bool BindingContainerImpl::IsBindingPermitted() const {
    // Asks upward to the root, so one container without permission blocks all those below it.
    return IsBindingPermittedLocally() && (!_parent || _parent->IsBindingPermitted());
}

void BindingContainerImpl::AnnouncePermission() {
    const bool isPermitted = IsBindingPermitted();
    // Children answer the event with their own AnnouncePermission. Where a child's result stays
    // the same, the chain ends.
    if (std::exchange(_lastDispatchedBindingPermission, isPermitted) != isPermitted)
        BindingPermissionChanged.RaiseForEach(isPermitted);
}

// ---- The prefix

void BindingContainerImpl::ConstructPrefix() {
    _isKeyInitialized = false;
    if (_initialKey->IsRelative()) {
        // Asks the parent to resolve its own key first, which can go on up the tree. If that
        // fails, _prefix keeps its old value, but the key counts as not initialized.
        if (!_parent || !_parent->InitializeKey()) return;
        _constructedRelativeKey = _parent->RelativeKeyPrefix() + *_initialKey;
    }
    _prefix = _initialKey->IsRelative() ? &_constructedRelativeKey : _initialKey;
    _isKeyInitialized = true;
}

bool BindingContainerImpl::InitializeKey() {
    if (_isKeyInitialized) return true;
    ConstructPrefix();
    AnnouncePermission();
    return _isKeyInitialized;
}

void BindingContainerImpl::SetRelativeKeyPrefix(const UIDataKeyRoot& key) {
    // Copied before Override, since _prefix may already point to _ownKey.
    const std::vector<UIDataKeySegment> before = _prefix->Segments();
    _ownKey.Override(key);
    _initialKey = &_ownKey;
    ReplacePrefix(before);
}

void BindingContainerImpl::OnParentKeyChanged() { ReplacePrefix(std::vector(_prefix->Segments())); }

void BindingContainerImpl::ReplacePrefix(const std::vector<UIDataKeySegment>& before) {
    const bool hadPrefix = _isKeyInitialized;
    ConstructPrefix();
    // Raised when a prefix becomes available for the first time or its segments differ, but not
    // when the same prefix is rebuilt.
    if (_isKeyInitialized && (!hadPrefix || before != _prefix->Segments())) KeyChanged.RaiseForEach(*this);
    AnnouncePermission();
}

// ---- Binders

void BindingContainerImpl::RegisterBinder(SmartBinderBase& binder) {
    // A second registration is ignored, so the binder isn't listed or counted twice.
    if (std::ranges::count(_binders, &binder)) return;
    _binders.push_back(&binder);
    BinderRegistered(binder);
}

void BindingContainerImpl::UnregisterBinder(SmartBinderBase& binder) {
    std::erase(_binders, &binder);
    BinderUnregistered(binder);
}

int BindingContainerImpl::NumRegisteredBinders() const {
    int count = static_cast<int>(_binders.size());
    for (const BindingContainerImpl* child : _children)
        count += child->NumRegisteredBinders();
    return count;
}

bool BindingContainerImpl::AreAllBindersReadyForDisplay() const {
    for (const SmartBinderBase* binder : _binders)
        if (binder->IsPreparingForDisplay() && binder->Object().IsActive()) return false;
    return std::ranges::all_of(_children, &BindingContainerImpl::AreAllBindersReadyForDisplay);
}

}  // namespace Tallow
