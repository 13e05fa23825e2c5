#pragma once

#include "engine/anim/Tween.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"

namespace Engine {

class CanvasGroup;
class Graphic;
class Renderer;
class SceneObject;
class UIImage;

// The functions that create the usual tweens, such as for moving or fading an object. The tween's owner is
// the object that it changes. All tweens but those of FromTo start from the value that the owner has when
// they begin to move.
namespace Tweens {

inline float Mix(float from, float to, float share) { return share == 1 ? to : from + (to - from) * share; }
template <class V>
V Mix(V from, V to, float share) {
    return share == 1 ? to : Lerp(from, to, share);
}

// Changes a number, vector or colour from one given value to another.
template <class V, class Set>
Tween FromTo(Ref<LiveObject> owner, V from, V to, float seconds, Set set) {
    return Tween(owner, seconds, [=](float share) { set(Mix(from, to, share)); });
}

// Like FromTo, but starts from the value that `get` returns when the tween begins to move.
template <class V, class Get, class Set>
Tween To(Ref<LiveObject> owner, Get get, Set set, V to, float seconds) {
    auto from = std::make_shared<V>();
    return Tween(owner, seconds, [=](float share) { set(Mix(*from, to, share)); }, [=] { *from = get(); });
}

Tween Move(SceneObject& object, Vector3 worldPosition, float seconds);
Tween MoveX(SceneObject& object, float worldX, float seconds);
Tween LocalMove(SceneObject& object, Vector3 position, float seconds);
Tween LocalMoveY(SceneObject& object, float y, float seconds);
// Moves the object to a position in the world, in jumps that rise `height` above the straight line.
Tween Jump(SceneObject& object, Vector3 worldPosition, float height, int jumps, float seconds);

// Turns the object to exactly the given angles, even if another way is shorter: from 0 to 720 degrees, it
// goes round twice. The object's present angles are taken as 0 to below 360, so after a turn to 720, the next
// turn starts at 0.
Tween Turn(SceneObject& object, Vector3 worldDegrees, float seconds);

Tween Scale(SceneObject& object, Vector3 scale, float seconds);
Tween Scale(SceneObject& object, float scale, float seconds);
Tween Size(SceneObject& object, Vector2 sizeDelta, float seconds);

// Swings the scale by `punch`, less and less, until it is back where it began. `elasticity`, from 0 to 1, is
// how far it swings to the opposite side.
Tween PunchScale(SceneObject& object, Vector3 punch, float seconds, int swingsPerSecond = 10,
                 float elasticity = 1);
// Shakes the object around its position, to which it returns at the end. Each swing goes in the direction
// opposite to the swing before, plus or minus a random angle of up to `randomness` degrees.
Tween Shake(SceneObject& object, Vector2 strength, float seconds, int swingsPerSecond = 10,
            float randomness = 90, bool fadesOut = true);

Tween Colorize(Graphic& graphic, Color color, float seconds);
Tween Fade(CanvasGroup& group, float alpha, float seconds);
Tween Fill(UIImage& image, float amount, float seconds);

}  // namespace Tweens
}  // namespace Engine
