#include "engine/fields/TemplateProperties.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/fields/AuthoredValue.h"

namespace Engine {
namespace {

template <class T>
T ReadProperty(const AuthoredValue& value, T read = {}) {
    value.Read(read);
    return read;
}

// The properties of a node, in the order in which they are applied.
constexpr struct {
    std::string_view name;
    void (*apply)(SceneObject& object, const AuthoredValue& value);
} kProperties[] = {
    {"name", [](auto& object, auto& value) { object.SetName(value.Text()); }},
    {"tag", [](auto& object, auto& value) { object.SetTag(value.Text()); }},
    {"layer", [](auto& object, auto& value) { object.SetLayer(value.Integer(0, 31)); }},
    {"active", [](auto& object, auto& value) { object.SetActive(ReadProperty<bool>(value)); }},
    // AnchorMin and AnchorMax: left, lower, right, upper
    {"anchors",
     [](auto& object, auto& value) {
         auto anchors = ReadProperty<Vector4>(value);
         object.SetAnchors({anchors.x, anchors.y}, {anchors.z, anchors.w});
     }},
    {"pivot", [](auto& object, auto& value) { object.SetPivot(ReadProperty<Vector2>(value)); }},
    {"size", [](auto& object, auto& value) { object.SetSizeDelta(ReadProperty<Vector2>(value)); }},
    // How far the edges lie inside of the anchors: left, lower, right, upper
    {"margins",
     [](auto& object, auto& value) {
         auto margins = ReadProperty<Vector4>(value);
         object.SetOffsets({margins.x, margins.y}, {-margins.z, -margins.w});
     }},
    // The object's position: relative to the anchors if the object has a rectangle, and to the parent
    // otherwise
    {"position",
     [](auto& object, auto& value) {
         auto position = ReadProperty<Vector3>(value);
         object.SetLocalPosition({object.LocalPosition().XY(), position.z});
         if (object.HasRect())
             object.SetAnchoredPosition(position.XY());
         else
             object.SetLocalPosition(position);
     }},
    {"rotation", [](auto& object, auto& value) { object.SetLocalRotation(ReadProperty<Quaternion>(value)); }},
    {"scale", [](auto& object, auto& value) { object.SetLocalScale(ReadProperty(value, Vector3{1, 1, 1})); }},
};

}  // namespace

bool TemplateProperties::Exists(std::string_view name) {
    return std::ranges::any_of(kProperties, [&](const auto& property) { return property.name == name; });
}

void TemplateProperties::Apply(SceneObject& object, const std::vector<Given>& given) {
    auto has = [&](std::string_view name) { return std::ranges::count(given, name, &Given::name) > 0; };
    if (!object.HasRect() && !has("size") && (has("margins") || has("pivot")))
        object.SetAnchors({0, 0}, {1, 1});

    for (const auto& property : kProperties)
        for (const auto& [name, value] : given)
            if (name == property.name) property.apply(object, *value);
}

}  // namespace Engine
