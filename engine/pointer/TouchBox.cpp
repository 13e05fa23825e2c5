#include "engine/pointer/TouchBox.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(TouchBox);

namespace {

std::vector<TouchBox*>& enabledBoxes = *new std::vector<TouchBox*>;

}  // namespace

TouchBox::~TouchBox() { std::erase(enabledBoxes, this); }
void TouchBox::OnEnabled() { enabledBoxes.push_back(this); }
void TouchBox::OnDisabled() { std::erase(enabledBoxes, this); }

TouchBox* TouchBox::Cast(const Ray& ray) {
    TouchBox* nearest = nullptr;
    float least = std::numeric_limits<float>::infinity();
    for (TouchBox* box : enabledBoxes) {
        const std::optional<float> distance = box->Distance(ray);
        if (!distance || *distance >= least) continue;
        nearest = box;
        least = *distance;
    }
    return nearest;
}

// Returns how far along the ray the box begins. On each axis, a part of the ray lies between two walls of the
// box. The ray is inside the box where the parts of all three axes overlap.
std::optional<float> TouchBox::Distance(const Ray& ray) const {
    const Matrix4 fromWorld = Object().WorldMatrix().Inverse();
    const Vector3 origin = fromWorld.TransformPoint(ray.origin) - Center;
    const Vector3 direction = fromWorld.TransformDirection(ray.direction);
    if (direction == Vector3()) return std::nullopt;  // the object is scaled to 0

    float enters = 0;
    float leaves = std::numeric_limits<float>::infinity();
    for (float Vector3::* axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        const float half = std::abs(Size.*axis) / 2;
        if (direction.*axis == 0) {
            if (std::abs(origin.*axis) > half) return std::nullopt;
            continue;
        }
        const float first = (-half - origin.*axis) / direction.*axis;
        const float second = (half - origin.*axis) / direction.*axis;
        enters = std::max(enters, std::min(first, second));
        leaves = std::min(leaves, std::max(first, second));
    }
    return enters <= leaves ? std::optional(enters) : std::nullopt;
}

}  // namespace Engine
