#include "engine/anim/Tweens.h"

#include <cmath>
#include <numbers>

#include "engine/core/SceneObject.h"
#include "engine/math/Random.h"
#include "engine/render/Renderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"

namespace Engine::Tweens {
namespace {

template <class Target, class V>
Tween Property(Target& target, V (Target::*get)() const, void (Target::*set)(V), V to, float seconds) {
    return To(target, std::bind_front(get, &target), std::bind_front(set, &target), to, seconds);
}

template <class V>
Tween Field(LiveObject& owner, V& field, V to, float seconds) {
    return To(owner, [&field] { return field; }, [&field](V value) { field = value; }, to, seconds);
}

// How to read and how to set one of an object's vectors, such as its local position.
struct Placement {
    Vector3 (SceneObject::*get)() const;
    void (SceneObject::*set)(Vector3);
};
constexpr Placement kWorldPosition{&SceneObject::Position, &SceneObject::SetPosition};
constexpr Placement kLocalPosition{&SceneObject::LocalPosition, &SceneObject::SetLocalPosition};
constexpr Placement kLocalScale{&SceneObject::LocalScale, &SceneObject::SetLocalScale};

// Creates a tween that changes one of the object's vectors. In each frame, `path` gets the vector's start
// value and the tween's progress, and returns the vector to set.
Tween Along(SceneObject& object, Placement placement, float seconds,
            std::function<Vector3(Vector3, float)> path) {
    auto start = std::make_shared<Vector3>();
    return Tween(
        object, seconds, [=, &object](float share) { (object.*placement.set)(path(*start, share)); },
        [=, &object] { *start = (object.*placement.get)(); });
}

// Changes only one axis, so that other code can move the object along the other two.
Tween AlongAxis(SceneObject& object, Placement placement, float Vector3::* axis, float to, float seconds) {
    auto set = [=, &object](float value) {
        Vector3 vector = (object.*placement.get)();
        vector.*axis = value;
        (object.*placement.set)(vector);
    };
    return To(object, [=, &object] { return (object.*placement.get)().*axis; }, set, to, seconds);
}

int SwingsIn(float seconds, int swingsPerSecond) { return std::max(2.0f, seconds * swingsPerSecond); }

}  // namespace

Tween Move(SceneObject& object, Vector3 worldPosition, float seconds) {
    return Property(object, &SceneObject::Position, &SceneObject::SetPosition, worldPosition, seconds);
}

Tween MoveX(SceneObject& object, float worldX, float seconds) {
    return AlongAxis(object, kWorldPosition, &Vector3::x, worldX, seconds);
}

Tween LocalMove(SceneObject& object, Vector3 position, float seconds) {
    return Property(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, position, seconds);
}

Tween LocalMoveY(SceneObject& object, float y, float seconds) {
    return AlongAxis(object, kLocalPosition, &Vector3::y, y, seconds);
}

Tween Jump(SceneObject& object, Vector3 worldPosition, float height, int jumps, float seconds) {
    auto path = [=](Vector3 start, float share) {
        float inJump = std::fmod(std::clamp(share, 0.0f, 1.0f) * jumps, 1.0f);
        return Mix(start, worldPosition, share) + Vector3{0, 4 * height * inJump * (1 - inJump)};
    };
    return Along(object, kWorldPosition, seconds, path).SetEase(Ease::Linear);
}

Tween Turn(SceneObject& object, Vector3 worldDegrees, float seconds) {
    return To(
        object, [&object] { return object.Rotation().EulerAngles(); },
        [&object](Vector3 angles) { object.SetRotation(Quaternion::Euler(angles)); }, worldDegrees, seconds);
}

Tween Scale(SceneObject& object, Vector3 scale, float seconds) {
    return Property(object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, scale, seconds);
}

Tween Scale(SceneObject& object, float scale, float seconds) {
    return Scale(object, {scale, scale, scale}, seconds);
}

Tween Size(SceneObject& object, Vector2 sizeDelta, float seconds) {
    return Property(object, &SceneObject::SizeDelta, &SceneObject::SetSizeDelta, sizeDelta, seconds);
}

Tween PunchScale(SceneObject& object, Vector3 punch, float seconds, int swingsPerSecond, float elasticity) {
    auto path = [=, swings = SwingsIn(seconds, swingsPerSecond)](Vector3 start, float share) {
        float swing = std::sin(share * swings * std::numbers::pi_v<float>) * (1 - share);
        return start + punch * (swing < 0 ? swing * elasticity : swing);
    };
    return Along(object, kLocalScale, seconds, path).SetEase(Ease::Linear);
}

Tween Shake(SceneObject& object, Vector2 strength, float seconds, int swingsPerSecond, float randomness,
            bool fadesOut) {
    int swings = SwingsIn(seconds, swingsPerSecond);
    std::vector<Vector3> stops(swings + 1);
    float degrees = Random::Range(0.0f, 360.0f);
    for (int i = 1; i < swings; ++i) {
        degrees += 180 + Random::Range(-1.0f, 1.0f) * randomness;
        const float angle = degrees * std::numbers::pi_v<float> / 180;
        const float share = fadesOut ? 1 - static_cast<float>(i - 1) / swings : 1;
        stops[i] = {Vector2{std::cos(angle), std::sin(angle)} * strength * share, 0};
    }
    auto path = [stops, swings](Vector3 start, float share) {
        float place = std::clamp(share, 0.0f, 1.0f) * swings;
        int stop = std::min<int>(place, swings - 1);
        return start + Mix(stops[stop], stops[stop + 1], place - stop);
    };
    return Along(object, kLocalPosition, seconds, path).SetEase(Ease::Linear);
}

Tween Colorize(Graphic& graphic, Color color, float seconds) {
    return Property(graphic, &Graphic::Color, &Graphic::SetColor, color, seconds);
}

Tween Fade(CanvasGroup& group, float alpha, float seconds) {
    return Field(group, group.Alpha, alpha, seconds);
}

Tween Fill(UIImage& image, float amount, float seconds) {
    return Property(image, &UIImage::FillAmount, &UIImage::SetFillAmount, amount, seconds);
}

}  // namespace Engine::Tweens
