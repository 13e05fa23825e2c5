#include "client/combat/presentation/motion/PuppetTweeners.h"

#include <utility>

#include "engine/math/Scalar.h"

namespace Tallow {

void PuppetPositionTweener::SetTargetPosition(Vector3 position, float moveDuration, float height) {
    constexpr float kMinHeight = 0.1f;
    _shouldMove = true;
    _elapsedTime = 0;
    _initialPosition = _object->LocalPosition();
    _targetPosition = position;
    _duration = moveDuration;
    _top = std::max(height, _initialPosition.y + kMinHeight);
}

void PuppetPositionTweener::Arrive() {
    if (std::exchange(_shouldMove, false)) _object->SetLocalPosition(_targetPosition);
}

bool PuppetPositionTweener::UpdateFromGameTimer(float deltaTime) {
    if (!_shouldMove) return false;
    _elapsedTime += deltaTime;
    if (_elapsedTime > _duration || _duration <= 0) {
        Arrive();
        return true;
    }
    const float share = _elapsedTime / _duration;
    const float fromTop = 2 * share - 1;
    Vector3 position = Lerp(_initialPosition, _targetPosition, share);
    // A move straight across the lanes has no arc.
    const bool hasArc = !Engine::Approximately(_initialPosition.x, _targetPosition.x);
    position.y = hasArc ? _top + (_initialPosition.y - _top) * fromTop * fromTop : _targetPosition.y;
    _object->SetLocalPosition(position);
    return false;
}

void PuppetScaleController::SetObject(SceneObject& object) {
    _object = &object;
    _originalScale = object.LocalScale();
}

void PuppetScaleController::SetScale(float scale) {
    _initialScale = _shownScale;
    _scale = scale;
    _elapsedTime = 0;
}

void PuppetScaleController::SetScaleImmediate(float scale) {
    _shownScale = _scale = scale;
    Apply();
}

void PuppetScaleController::Flip() {
    _isFlipped = !_isFlipped;
    Apply();
}

void PuppetScaleController::FlipQueuedRequest() {
    if (std::exchange(_hasFlipQueued, false)) Flip();
}

void PuppetScaleController::Reset() {
    _isFlipped = _hasFlipQueued = false;
    SetScaleImmediate(1);
}

void PuppetScaleController::UpdateFromGameTimer(float deltaTime) {
    constexpr float kSeconds = 0.5f;
    if (_shownScale == _scale) return;
    _elapsedTime += deltaTime;
    _shownScale =
        _elapsedTime < kSeconds ? Engine::SmoothStep(_initialScale, _scale, _elapsedTime / kSeconds) : _scale;
    Apply();
}

void PuppetScaleController::Apply() {
    _object->SetLocalScale(_originalScale *
                           Vector3{_isFlipped ? -_shownScale : _shownScale, _shownScale, _shownScale});
}

}  // namespace Tallow
