#pragma once

#include "client/combat/presentation/Names.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// Moves an object to a position, usually along a parabola, by the battle's time.
class PuppetPositionTweener {
  public:
    void SetObject(SceneObject& object) { _object = &object; }

    // height: the height of the arc's top, which is always at least a little above the start.
    void SetTargetPosition(Vector3 position, float moveDuration, float height);
    void Stop() { _shouldMove = false; }
    void Arrive();  // ends a running move at once, at its target
    Vector3 Destination() const { return _shouldMove ? _targetPosition : _object->Position(); }
    bool UpdateFromGameTimer(float deltaTime);  // true in the update in which the object arrives

  private:
    SceneObject* _object = nullptr;
    bool _shouldMove = false;
    float _duration = 0, _elapsedTime = 0, _top = 0;
    Vector3 _initialPosition, _targetPosition;
};

// Changes an object's size smoothly, and can mirror the object at the same time.
class PuppetScaleController {
  public:
    void SetObject(SceneObject& object);

    float GetScale() const { return _scale; }  // the scale to which the object grows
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
