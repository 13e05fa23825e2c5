#pragma once

#include "client/combat/presentation/Names.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// Hops an object to a place along a parabola, by the battle's time.
class PuppetPositionTweener {
  public:
    void SetObject(SceneObject& object) { _object = &object; }

    // height: where the top of the arc is, but at least a little above the start.
    void SetTargetPosition(Vector3 position, float moveDuration, float height);
    void Stop() { _shouldMove = false; }
    void Arrive();  // at once, if it is still on its way
    Vector3 Destination() const { return _shouldMove ? _targetPosition : _object->Position(); }
    bool UpdateFromGameTimer(float deltaTime);  // true in the update in which it arrives

  private:
    SceneObject* _object = nullptr;
    bool _shouldMove = false;
    float _duration = 0, _elapsedTime = 0, _top = 0;
    Vector3 _initialPosition, _targetPosition;
};

// Grows an object smoothly, and mirrors it. The two do not disturb each other.
class PuppetScaleController {
  public:
    void SetObject(SceneObject& object);

    float GetScale() const { return _scale; }  // the scale to which it grows
    void SetScale(float scale);
    void SetScaleImmediate(float scale);
    void Flip();
    void QueueFlip() { _hasFlipQueued = true; }
    void FlipQueuedRequest();
    void Reset();
    void UpdateFromGameTimer(float deltaTime);

  private:
    void Apply();

    SceneObject* _object = nullptr;
    Vector3 _originalScale;
    float _initialScale = 1, _shownScale = 1, _scale = 1, _elapsedTime = 0;
    bool _isFlipped = false, _hasFlipQueued = false;
};

}  // namespace Tallow
