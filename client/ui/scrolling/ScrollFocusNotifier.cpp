#include "client/ui/scrolling/ScrollFocusNotifier.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/ui/core/ActionDispatchers.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/scrolling/ScrollRectExtensions.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

using Engine::SceneObject;
using Engine::Vector2;

AUTHORED(ScrollFocusNotifier);
INJECT_FIELDS(ScrollFocusNotifier, GameComponent, _actionRegistry, _dataProvidingService)

namespace {

bool IsActiveAndViewable(const SceneObject* child) {
    return child && child->IsSwitchedOn() && child->SizeDelta() != Vector2{};
}

}  // namespace

void ScrollFocusNotifier::OnCreated() {
    if (_scrollRect) return;
    TallowLog::Exception(
        LogCategory::Ui,
        std::invalid_argument(
            "ScrollFocusUpdated needs an reference to a TallowScrollRect for all functionality!"));
}

void ScrollFocusNotifier::OnEnabled() {
    ResetNotifier();
    if (_scrollRect) _setUp = StartRoutine(SetUp());
}

void ScrollFocusNotifier::OnDisabled() {
    ResetNotifier();
    if (_scrollRect) _scrollRect->ValueChanged.StopListening(*this);
}

void ScrollFocusNotifier::ResetNotifier() {
    _candidates.clear();
    _currentlyFocusedChild = nullptr;
    _setUp.Stop();
}

Engine::Routine ScrollFocusNotifier::SetUp() {
    co_await ScrollRectExtensions::WaitForStabilization();
    _sampledPosition = _scrollRect->Content->AnchoredPosition();
    _sampledTime = Engine::Time::Now();
    _approximateVelocity = _scrollRect->Velocity;
    _scrollRect->ValueChanged.Listen(*this, [this](Vector2) { OnScrolled(); });
    UpdateFocus(true);
}

// Measures the velocity if the scroll rect doesn't know it. The scroll rect knows the velocity only if it has
// inertia and moves the content itself.
void ScrollFocusNotifier::OnScrolled() {
    const Vector2 position = _scrollRect->Content->AnchoredPosition();
    const Vector2 way = position - std::exchange(_sampledPosition, position);
    const auto elapsed =
        static_cast<float>(Engine::Time::Now() - std::exchange(_sampledTime, Engine::Time::Now()));
    if (_scrollRect->Inertia && (way == Vector2{} || _scrollRect->Velocity != Vector2{}))
        _approximateVelocity = _scrollRect->Velocity;
    else if (elapsed > 0)
        _approximateVelocity = way / elapsed;
    UpdateFocus(true);
}

// Returns the last measured velocity. Nothing is measured while the player holds the content still, so the
// velocity counts as 0 if the last measurement is too old.
Vector2 ScrollFocusNotifier::ApproximateVelocity() const {
    constexpr double kSecondsUntilAtRest = 0.1;
    return Engine::Time::Now() - _sampledTime > kSecondsUntilAtRest ? Vector2{} : _approximateVelocity;
}

int ScrollFocusNotifier::GetDirectionalIncrement(int increment) const {
    return ScrollRectExtensions::GetDirectionalValue(*_scrollRect, _approximateVelocity) > 0 ? -increment
                                                                                             : increment;
}

bool ScrollFocusNotifier::IsUsingRelativeListBinderDrivenContent() const {
    return _isScrollContentDrivenByRelativeListBinder && _contentRelativeListBinder;
}

bool ScrollFocusNotifier::AreCandidatesStale() const {
    if (IsUsingRelativeListBinderDrivenContent() &&
        _contentRelativeListBinder->RowCount() != _rowCountOfCandidates)
        return true;
    return _candidates.empty() ||
           std::ranges::any_of(_candidates, [](const SceneObject* child) { return !child; });
}

void ScrollFocusNotifier::CollectCandidates() {
    _candidates.clear();
    if (IsUsingRelativeListBinderDrivenContent()) {
        _rowCountOfCandidates = _contentRelativeListBinder->RowCount();
        for (int index = 0; index < _rowCountOfCandidates; ++index)
            _candidates.push_back(_contentRelativeListBinder->GetIndexedObjectTransform(index));
    } else if (_automaticallyDetectContent) {
        _candidates.assign(_scrollRect->Content->Children().begin(), _scrollRect->Content->Children().end());
    } else {
        return;
    }
    for (SceneObject* fixed : _staticScrollContent)
        if (std::count(_candidates.begin(), _candidates.end(), fixed) == 0) _candidates.push_back(fixed);
    std::erase_if(_candidates, [](const SceneObject* child) { return !IsActiveAndViewable(child); });
    if (!_staticScrollContent.empty())
        std::ranges::stable_sort(_candidates, {},
                                 [](const SceneObject* child) { return child->SiblingIndex(); });
}

void ScrollFocusNotifier::UpdateFocus(bool notifyListenersOnChange) {
    if (AreCandidatesStale()) CollectCandidates();
    const bool isMirrored = _useFocusOffset && _normalizedOffset;
    SceneObject* focus = ScrollRectExtensions::GetFocusedChild(
        *_scrollRect, _candidates, _focusOffset * (isMirrored ? GetDirectionalIncrement(1) : 1));
    if (focus == _currentlyFocusedChild) return;
    _currentlyFocusedChild = focus;
    if (!notifyListenersOnChange) return;
    if (!focus) return TallowLog::Error(LogCategory::Ui, "ScrollFocusNotifier No focused element!");
    ScrollFocusUpdated(*focus);
    SendForFocus(_onFocusChangedAction, _fireDataAction);
}

void ScrollFocusNotifier::SendForFocus(const std::string& actionName, bool asDataAction) const {
    if (StringExtensions::IsNullOrWhiteSpace(actionName)) return;
    const UIDataKeyRoot* key = asDataAction && _currentlyFocusedChild
                                   ? RelativeBindingUtils::DataKeyOf(*_currentlyFocusedChild)
                                   : nullptr;
    if (key)
        DataActionDispatcher(*_dataProvidingService, actionName, *key).TriggerAction();
    else
        _actionRegistry->TriggerAction(actionName);
}

SceneObject* ScrollFocusNotifier::TryGetPredictedFocus(int increment) const {
    if (!_currentlyFocusedChild) return nullptr;  // the notifier has not begun yet, or there are no children
    const auto current = std::find(_candidates.begin(), _candidates.end(), _currentlyFocusedChild.Get());
    if (current == _candidates.end()) {
        TallowLog::Error(LogCategory::Ui, "ScrollFocusNotifier TryGetPredictedFocus current focus " +
                                              _currentlyFocusedChild->Name() +
                                              " is not in managed transforms!");
        return nullptr;
    }
    const int index = static_cast<int>(current - _candidates.begin());
    const int predicted =
        std::clamp<int>(index + GetDirectionalIncrement(increment), 0, _candidates.size() - 1);
    return predicted == index ? nullptr : _candidates[predicted].Get();
}

}  // namespace Tallow
