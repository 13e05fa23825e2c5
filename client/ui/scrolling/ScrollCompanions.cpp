#include "client/ui/scrolling/ScrollCompanions.h"

#include <algorithm>
#include <cmath>

#include "client/ui/containers/RelativeBindingContainer.h"
#include "client/ui/core/ActionDispatchers.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/scrolling/ScrollRectExtensions.h"
#include "engine/anim/Tweens.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/layout/Bounds.h"

namespace Tallow {

using Engine::Axis;
using Engine::Vector2;

AUTHORED(ScrollRectLock);
AUTHORED(ScrollEventPropagation);
AUTHORED(ScrollControlledTransform);
AUTHORED(ScrollPositionReporter);
AUTHORED(GlideIntoView);
AUTHORED(ScrollingBackground);
AUTHORED(ProtoScrollPositionSetter);

void ScrollRectLock::OnCreated() {
    _scrollRect = Object().Get<Engine::ScrollRect>();
    _scrollRect->ValueChanged.Listen(*this, [this](Vector2 position) {
        // Stores the position to which the player scrolls. If the size of the content has changed, too, the
        // position may have changed only for that reason, and isn't stored.
        if (_scrollRect->Content->Size() == _lastAbsoluteSize) _lastNormalizedPosition = position;
    });
    _scrollRect->SetNormalizedPosition(_lockNormalizedPosition);
    _lastAbsoluteSize = _scrollRect->Content->Size();
    _lastNormalizedPosition = _scrollRect->NormalizedPosition();
}

void ScrollRectLock::OnFrame(float) {
    if (_scrollRect->Content->Size() == _lastAbsoluteSize) return;
    _lastNormalizedPosition = {PositionAfterResize(Axis::Horizontal), PositionAfterResize(Axis::Vertical)};
    _lastAbsoluteSize = _scrollRect->Content->Size();
    _scrollRect->SetNormalizedPosition(_lastNormalizedPosition);
}

float ScrollRectLock::PositionAfterResize(Axis axis) const {
    const double view = Along(_scrollRect->Viewport().Size(), axis);
    const double oldRange = Along(_lastAbsoluteSize, axis) - view;
    const double newRange = Along(_scrollRect->Content->Size(), axis) - view;
    const float lock = Along(_lockNormalizedPosition, axis);
    if (oldRange <= 0 || newRange <= 0) return lock;  // there was, or is, nothing to scroll

    const double fromFarEnd = (1.0 - Along(_lastNormalizedPosition, axis)) * oldRange;
    const bool isAtLock =
        std::abs(fromFarEnd - (1.0 - lock) * oldRange) < Along(_lockAbsoluteTolerance, axis);
    return isAtLock ? lock : static_cast<float>(1 - fromFarEnd / newRange);
}

void ScrollControlledTransform::OnFrame(float) {
    const float position =
        _toTrack->NormalizedPosition(_toTrack->Horizontal ? Axis::Horizontal : Axis::Vertical);
    Object().SetLocalPosition(Lerp(_minPosition, _maxPosition, std::clamp(position, 0.0f, 1.0f)));
}

INJECT_FIELDS(ScrollPositionReporter, GameComponent, _dataProvidingService)

void ScrollPositionReporter::OnEnabled() {
    const UIDataKeyRoot* key = RelativeBindingUtils::DataKeyOf(_binder);
    if (!_dataProvidingService || !key || key->Empty()) return;
    const float begin = _targetTrackBegin->LocalPosition().x;
    const float length = _targetTrackEnd->LocalPosition().x - begin;
    const float along =
        length == 0 ? 0 : std::clamp((Object().LocalPosition().x - begin) / length, 0.0f, 1.0f);
    DataActionDispatcher(*_dataProvidingService, ReportScrollPositionAction, *key).TriggerAction({along});
}

Engine::Routine GlideIntoView::Glide() {
    constexpr float kSeconds = 0.25f;
    co_await ScrollRectExtensions::WaitForStabilization();
    auto* scrollRect = Object().GetAbove<TallowScrollRect>();
    if (!scrollRect) co_return;
    const Engine::Rect view = scrollRect->Viewport().LocalRect();
    const Engine::Rect own = Engine::BoundsWithin(scrollRect->Viewport(), Object());
    if (own.y < view.y || own.Max().y > view.Max().y || own.x < view.x || own.Max().x > view.Max().x)
        scrollRect->SmoothFocus(&Object(), kSeconds, Engine::Ease::OutQuad);
}

void ScrollingBackground::OnFrame(float) {
    if (_scrollTime <= 0) return;
    Engine::Rect uv = _tileImage->UvRect();
    uv.x = uv.y = static_cast<float>(std::fmod(Engine::Time::Now(), _scrollTime) / _scrollTime);
    _tileImage->SetUvRect(uv);
}

void ProtoScrollPositionSetter::OnEnabled() {
    _canvasGroup->Alpha = 0;
    StartRoutine(SetScrollPosition());
}

void ProtoScrollPositionSetter::OnDisabled() {
    _fade.Kill();
    if (_canvasGroup) _canvasGroup->Alpha = 0;
}

Engine::Routine ProtoScrollPositionSetter::SetScrollPosition() {
    constexpr int kFramesToWait = 5;
    for (int frame = 0; frame < kFramesToWait; ++frame)
        co_await Engine::EndOfFrame();
    _scrollRect->SetNormalizedPosition(Axis::Vertical, 1);
    _fade = Engine::Tweens::Fade(*_canvasGroup, 1, 0.25f).SetEase(Engine::Ease::InOutCirc);
}

}  // namespace Tallow
