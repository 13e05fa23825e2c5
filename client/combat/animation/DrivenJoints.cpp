// Components that make some parts of a model follow other parts, once the clips have posed the model. Each
// component lists pairs of a source and a target. It skips a pair if a part is missing or a value is invalid.

#include <algorithm>
#include <optional>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {
namespace {

using Engine::Quaternion;
using Engine::SceneObject;
using Engine::Vector3;
using Engine::Vector4;

enum class JointAttribute { Position, Rotation, Scale };
enum class DriverAttribute { PosX, PosY, PosZ, RotX, RotY, RotZ, RotW, ScaleX, ScaleY, ScaleZ };

// A part, named by its path from the component's object, such as "head/cap".
struct JointPath {
    std::string path;
    Engine::Ref<SceneObject> object;

    void ReadFrom(const Engine::AuthoredValue& value) { path = value.Text(); }
};

void Resolve(Engine::Ref<SceneObject>&, SceneObject&) {}
void Resolve(JointPath& joint, SceneObject& root) {
    SceneObject* object = &root;
    for (std::string_view rest = joint.path; object && !rest.empty();) {
        std::string_view name = rest.substr(0, rest.find('/'));
        rest.remove_prefix(std::min(name.size() + 1, rest.size()));
        auto child = std::ranges::find(object->Children(), name, &SceneObject::Name);
        object = child == object->Children().end() ? nullptr : *child;
    }
    joint.object = object;
}

SceneObject* ObjectOf(const Engine::Ref<SceneObject>& joint) { return joint; }
SceneObject* ObjectOf(const JointPath& joint) { return joint.object; }

Quaternion AsRotation(Vector4 value) { return {value.x, value.y, value.z, value.w}; }

// `swizzle` says which component of `value` to take for x, y and z: {2, 1, 0} swaps x and z. Returns nullopt
// if an index is not 0, 1 or 2.
std::optional<Vector3> Remap(Vector3 value, Vector3 swizzle, Vector3 multiplier, Vector3 offset) {
    for (float axis : {swizzle.x, swizzle.y, swizzle.z})
        if (!(axis >= 0 && axis < 3)) return std::nullopt;
    auto pick = [&](float axis) { return axis < 1 ? value.x : axis < 2 ? value.y : value.z; };
    return Vector3{pick(swizzle.x), pick(swizzle.y), pick(swizzle.z)} * multiplier + offset;
}

void SetVector(SceneObject& target, JointAttribute attribute, Vector3 value) {
    attribute == JointAttribute::Scale ? target.SetLocalScale(value) : target.SetLocalPosition(value);
}

template <class Joint>
struct RotBlendAttributes {
    Joint source, target;
    Vector4 BindPose{0, 0, 0, 1};
    float Blend = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("SrcObjectA", &T::source)("TargetObject", &T::target)("BindPose", &T::BindPose)("Blend", &T::Blend);
    }
    void Apply(const SceneObject& from, SceneObject& to) const {
        float blend = std::same_as<Joint, JointPath> ? std::clamp(Blend, 0.0f, 1.0f) : Blend;
        to.SetLocalRotation(Slerp(AsRotation(BindPose), from.LocalRotation(), blend));
    }
};

template <class Joint>
struct KeyRemapAttributes {
    Joint source, target;
    JointAttribute SourceXform = JointAttribute::Position, TargetXform = JointAttribute::Position;
    Vector3 Swizzle, Multiplier, Offset;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("SourceObject", &T::source)("TargetObject", &T::target);
        f("SourceXform", &T::SourceXform)("TargetXform", &T::TargetXform);
        f("Swizzle", &T::Swizzle)("Multiplier", &T::Multiplier)("Offset", &T::Offset);
    }
    void Apply(const SceneObject& from, SceneObject& to) const {
        Vector3 value = SourceXform == JointAttribute::Scale ? from.LocalScale() : from.LocalPosition();
        if (auto remapped = Remap(value, Swizzle, Multiplier, Offset)) SetVector(to, TargetXform, *remapped);
    }
};

template <class Joint>
struct DrivenKeyAttributes {
    Joint source, target;
    DriverAttribute DriverAttr = DriverAttribute::PosX;
    JointAttribute DrivenAttr = JointAttribute::Position;
    float RangeStart = 0, RangeEnd = 0;
    Vector4 KeyA, KeyB;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("SrcObjectA", &T::source)("TargetObject", &T::target);
        f("DriverAttr", &T::DriverAttr)("DrivenAttr", &T::DrivenAttr);
        f("RangeStart", &T::RangeStart)("RangeEnd", &T::RangeEnd)("KeyA", &T::KeyA)("KeyB", &T::KeyB);
    }
    void Apply(const SceneObject& from, SceneObject& to) const {
        if (RangeStart == RangeEnd) return;
        Vector3 position = from.LocalPosition(), scale = from.LocalScale();
        Quaternion turn = from.LocalRotation();
        float drivers[] = {position.x, position.y, position.z, turn.x,  turn.y,
                           turn.z,     turn.w,     scale.x,    scale.y, scale.z};
        float share = std::clamp(
            (drivers[static_cast<int>(DriverAttr)] - RangeStart) / (RangeEnd - RangeStart), 0.0f, 1.0f);
        if (DrivenAttr == JointAttribute::Rotation)
            to.SetLocalRotation(Slerp(AsRotation(KeyA), AsRotation(KeyB), share));
        else
            SetVector(to, DrivenAttr, Lerp(KeyA.XYZ(), KeyB.XYZ(), share));
    }
};

template <class Joint>
class JointDriver : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("RotationBlend", &T::_rotationBlend)("KeyRemap", &T::_keyRemap)("DrivenKey", &T::_drivenKey);
    }

    void OnCreated() override {
        ForEachEntry(
            [this](auto& entry) { Resolve(entry.source, Object()), Resolve(entry.target, Object()); });
    }
    void OnLateFrame() override {
        ForEachEntry([](auto& entry) {
            SceneObject *source = ObjectOf(entry.source), *target = ObjectOf(entry.target);
            if (source && target) entry.Apply(*source, *target);
        });
    }

  private:
    void ForEachEntry(auto act) {
        std::ranges::for_each(_rotationBlend, act);
        std::ranges::for_each(_keyRemap, act);
        std::ranges::for_each(_drivenKey, act);
    }

    std::vector<RotBlendAttributes<Joint>> _rotationBlend;
    std::vector<KeyRemapAttributes<Joint>> _keyRemap;
    std::vector<DrivenKeyAttributes<Joint>> _drivenKey;
};

// Makes parts of a model follow other parts. Finds all these parts by their paths, so it works in every model
// that has parts at these paths.
class AnimDrivenJoints final : public JointDriver<JointPath> {};

// Like AnimDrivenJoints, but refers to the parts themselves, not to their paths. Allows a blend above 1,
// which exaggerates the rotation.
class AnimSharingUtilities final : public JointDriver<Engine::Ref<SceneObject>> {};

// Sets a part's position, rotation or scale from another part's position or scale. Entries with the same
// index in the component's lists belong together.
class AnimRemap final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("sourceObject", &T::_sources)("targetObject", &T::_targets);
        f("sourceXform", &T::_sourceXforms)("targetXform", &T::_targetXforms);
        f("swizzle", &T::_swizzles)("multiplier", &T::_multipliers)("offset", &T::_offsets);
    }

    void OnLateFrame() override {
        size_t count = std::min({_sources.size(), _targets.size(), _sourceXforms.size(), _targetXforms.size(),
                                 _swizzles.size(), _multipliers.size(), _offsets.size()});
        for (size_t i = 0; i < count; ++i)
            if (_sources[i] && _targets[i]) Apply(i);
    }

  private:
    void Apply(size_t i) {
        // The source's LocalScale doesn't hold a scale, but three angles, each in degrees + 720.
        constexpr Vector3 kScaleBias{720, 720, 720};
        Vector3 value = _sourceXforms[i] == JointAttribute::Scale ? _sources[i]->LocalScale() - kScaleBias
                                                                  : _sources[i]->LocalPosition();
        std::optional<Vector3> remapped = Remap(value, _swizzles[i], _multipliers[i], _offsets[i]);
        if (!remapped) return;
        if (_targetXforms[i] == JointAttribute::Rotation)
            _targets[i]->SetLocalRotation(Quaternion::Euler(*remapped));
        else
            SetVector(*_targets[i], _targetXforms[i], *remapped);
    }

    std::vector<Engine::Ref<SceneObject>> _sources, _targets;
    std::vector<JointAttribute> _sourceXforms, _targetXforms;
    std::vector<Vector3> _swizzles, _multipliers, _offsets;
};

}  // namespace

AUTHORED(AnimDrivenJoints);
AUTHORED(AnimSharingUtilities);
AUTHORED(AnimRemap);

}  // namespace Tallow
