/*
 * Converts parsed JSON into engine types and reports what is wrong together with its place.
 * Callers step down with operator[] or ForEachMember, and each step makes a child that points to
 * the value it came from. Errors found here go through Fail, which follows these pointers back to
 * the file's name. Texts that refer to objects are resolved by Target, either through the ids of
 * the same file or by loading another template. Values only refer to the JSON and to their outer
 * value, so both must outlive them.
 */
#include "engine/fields/AuthoredValue.h"

#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/core/SceneObject.h"
#include "engine/fields/Template.h"

namespace Engine {

// ---- Messages

std::string AuthoredValue::Place() const {
    // Builds the path from the outside in. Entry 2 of the member "parts" in the file
    // "prefab.pots.Clay" becomes "prefab.pots.Clay.parts[2]".
    if (!_outer) return std::string(_name);
    std::string step = _name.empty() ? "[" + std::to_string(_index) + "]" : "." + std::string(_name);
    return _outer->Place() + step;
}

void AuthoredValue::Fail(const std::string& why) const { throw ContentError(Place() + ": " + why); }

// ---- Plain values

namespace {

// The kind is checked first because json.get converts between some kinds without complaint: it
// would cut 2.5 down to 2 for an integer.
template <class T>
T Get(const AuthoredValue& value, const nlohmann::json& json, bool isRightKind, const char* kind) {
    if (!isRightKind) value.Fail(std::string("expected ") + kind + ", found " + json.dump());
    return json.get<T>();
}

template <size_t count>
std::array<float, count> GetNumbers(const AuthoredValue& value) {
    if (value.Count() != count) value.Fail("expected " + std::to_string(count) + " numbers");
    std::array<float, count> numbers;
    for (size_t i = 0; i < count; ++i)
        value[i].Read(numbers[i]);
    return numbers;
}

}  // namespace

void AuthoredValue::Read(bool& value) const {
    value = Get<bool>(*this, _json, _json.is_boolean(), "true or false");
}
void AuthoredValue::Read(float& value) const {
    value = Get<float>(*this, _json, _json.is_number(), "a number");
}
void AuthoredValue::Read(double& value) const {
    value = Get<double>(*this, _json, _json.is_number(), "a number");
}
void AuthoredValue::Read(std::string& value) const { value = Text(); }
std::string AuthoredValue::Text() const {
    return Get<std::string>(*this, _json, _json.is_string(), "a text");
}

int64_t AuthoredValue::Integer(int64_t min, int64_t max) const {
    // A number written as 3.0 is refused too, because the parser stores it as a floating-point
    // number. Both limits belong to the range.
    auto value = Get<int64_t>(*this, _json, _json.is_number_integer(), "a whole number");
    if (value < min || value > max)
        Fail(std::to_string(value) + " is not from " + std::to_string(min) + " to " + std::to_string(max));
    return value;
}

void AuthoredValue::Read(Vector2& value) const {
    auto [x, y] = GetNumbers<2>(*this);
    value = {x, y};
}

void AuthoredValue::Read(Vector3& value) const {
    if (Count() == 2) {
        auto [x, y] = GetNumbers<2>(*this);
        value = {x, y, value.z};
    } else {
        auto [x, y, z] = GetNumbers<3>(*this);
        value = {x, y, z};
    }
}

void AuthoredValue::Read(Vector4& value) const {
    auto [x, y, z, w] = GetNumbers<4>(*this);
    value = {x, y, z, w};
}

void AuthoredValue::Read(Quaternion& value) const {
    // Reading goes through Vector3, so two angles are accepted as well, and the third then keeps
    // the value of a new Vector3.
    Vector3 angles;
    Read(angles);
    value = Quaternion::Euler(angles);
}

void AuthoredValue::Read(Rect& value) const {
    auto [x, y, width, height] = GetNumbers<4>(*this);
    value = {x, y, width, height};
}

void AuthoredValue::Read(Color& value) const {
    std::string text = Text();
    // Without opacity, the colour is made opaque: "#80ff00" becomes "#80ff00ff", whose top byte
    // gives red as 128 / 255. Parsing must reach the end of the text, so a letter that is no hex
    // digit fails.
    if (text.size() == 7) text += "ff";
    uint32_t bits = 0;
    const char* end = text.data() + text.size();
    if (text.size() != 9 || text[0] != '#' || std::from_chars(text.data() + 1, end, bits, 16).ptr != end)
        Fail(Text() + " is no colour such as #80ff00 or, with opacity, #80ff00c0");
    value = {(bits >> 24) / 255.0f, (bits >> 16 & 255) / 255.0f, (bits >> 8 & 255) / 255.0f,
             (bits & 255) / 255.0f};
}

void AuthoredValue::Read(Curve& value) const {
    value.keys.clear();
    for (size_t i = 0; i < Count(); ++i) {
        AuthoredValue entry = (*this)[i];
        CurveKey key;
        entry[0].Read(key.time);
        entry[1].Read(key.value);
        if (entry.Count() > 2) {
            entry[2].Read(key.slopeIn);
            key.slopeOut = key.slopeIn;
        }
        // Keys without a slope get that of the straight line to their neighbour. For [0, 0] and
        // [2, 4] it is 2, which becomes the first key's slopeOut and the second's slopeIn. The
        // check of the times also keeps the division from being by zero.
        if (i > 0) {
            CurveKey& last = value.keys.back();
            if (key.time <= last.time) entry.Fail("its time must be later than the last key's");
            float straight = (key.value - last.value) / (key.time - last.time);
            if (entry.Count() == 2) key.slopeIn = straight;
            // A CurveKey doesn't record whether its slope was written, so this looks at the
            // previous entry in the file.
            if ((*this)[i - 1].Count() == 2) last.slopeOut = straight;
        }
        value.keys.push_back(key);
    }
}

// ---- Lists and records

bool AuthoredValue::IsNull() const { return _json.is_null(); }
bool AuthoredValue::IsList() const { return _json.is_array(); }

size_t AuthoredValue::Count() const {
    if (!_json.is_array()) Fail("expected a list, found " + _json.dump());
    return _json.size();
}

// The child keeps a pointer to this value. Chains such as value[0][1].Text() work because
// temporaries live until the end of the full expression, but a child that is stored needs its
// outer value stored too.
AuthoredValue AuthoredValue::operator[](size_t index) const {
    if (index >= Count()) Fail("expected more than " + std::to_string(index) + " entries");
    return {_json[index], "", index, *this};
}

bool AuthoredValue::Has(std::string_view member) const { return _json.is_object() && _json.contains(member); }

AuthoredValue AuthoredValue::operator[](std::string_view member) const {
    auto found = _json.find(member);
    if (found == _json.end()) Fail("it has no \"" + std::string(member) + "\"");
    // The name is taken from the JSON's own key, because the child keeps only a view and the
    // caller's `member` may be gone sooner.
    return {*found, found.key(), 0, *this};
}

void AuthoredValue::ForEachMember(
    const std::function<void(std::string_view, const AuthoredValue&)>& visit) const {
    if (!_json.is_object()) Fail("expected { ... }, found " + _json.dump());
    // Members come sorted by name, not in the order of the file. The value passed to `visit` is a
    // temporary that ends with the call.
    for (auto member = _json.begin(); member != _json.end(); ++member)
        visit(member.key(), {*member, member.key(), 0, *this});
}

// ---- What texts name

namespace {

// Returns the components that the text names: all of a type for "Type", only the second one for "Type:2".
std::vector<Component*> ComponentsOfType(const SceneObject& object, std::string_view text) {
    std::string_view type = text.substr(0, text.find(':'));
    std::vector<Component*> components;
    for (Component* component : object.Components())
        if (component->Type().name == type) components.push_back(component);
    if (type == text) return components;

    // For "Light:2", the number is 2 and the result is the second Light, components[1]. A missing
    // or unreadable number stays 0 and gives an empty list, as does one that is too high.
    size_t number = 0;
    std::from_chars(text.data() + type.size() + 1, text.data() + text.size(), number);
    if (number < 1 || number > components.size()) return {};
    return {components[number - 1]};
}

}  // namespace

AuthoredValue::NamedTarget AuthoredValue::Target(std::string text) const {
    size_t colon = text.find(':');
    std::string name = text.substr(0, colon);
    SceneObject* object;
    if (name.starts_with('@')) {
        object = _ids ? _ids->Find(name.substr(1)) : nullptr;
        if (!object) Fail("no object has the id " + name);
    } else {
        // LoadAsset reads this value's own text, so for an address, `text` must be that same text.
        // The result doesn't hold the template: the asset store does.
        auto asset = std::dynamic_pointer_cast<const Template>(LoadAsset());
        if (!asset) Fail(name + " is no template");
        object = &asset->Root();
    }
    if (colon != std::string::npos) return {*object, true, ComponentsOfType(*object, text.substr(colon + 1))};
    return {*object, false, {object->Components().begin(), object->Components().end()}};
}

SceneObject& AuthoredValue::Object() const {
    NamedTarget target = Target(Text());
    if (target.namesType) Fail("expected an object, not a component");
    return target.object;
}

Component& AuthoredValue::FindComponent(bool (*fits)(Component&), const std::string& wanted) const {
    // The first component that fits wins, in the object's order. If the text names a type, that
    // component must still pass `fits`.
    for (Component* component : Target(Text()).components)
        if (fits(*component)) return *component;
    Fail(Text() + " has no " + wanted);
}

std::shared_ptr<const Asset> AuthoredValue::LoadAsset() const {
    std::string address = Text();
    // Cuts off ":Type". Without a colon, find returns npos, and min then keeps the whole text.
    address.resize(std::min(address.size(), address.find(':')));
    if (!Assets::Exists(address)) Fail("there is no asset " + address);
    return Assets::Load(address);
}

}  // namespace Engine
