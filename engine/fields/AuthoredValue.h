#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector4.h"

namespace Engine {

struct Asset;
class Component;
class SceneObject;
class TemplateIds;

// Thrown if something in a content file is wrong. The message says what, and where.
struct ContentError : std::runtime_error {
    using runtime_error::runtime_error;
};

// A value in a content file. It knows where in the file it is, for error messages, and which objects the ids
// in it mean.
class AuthoredValue {
  public:
    AuthoredValue(const nlohmann::json& json, std::string_view file, const TemplateIds* ids = nullptr)
        : _json(json), _name(file), _ids(ids) {}

    // Returns a copy of this value that looks up the ids of objects in `ids`.
    AuthoredValue With(const TemplateIds& ids) const {
        AuthoredValue value = *this;
        value._ids = &ids;
        return value;
    }
    const TemplateIds* Ids() const { return _ids; }

    [[noreturn]] void Fail(const std::string& why) const;
    std::string Place() const;

    // Reads the value, or throws a ContentError if it is of another kind than the argument.
    void Read(bool& value) const;
    void Read(float& value) const;
    void Read(double& value) const;
    void Read(std::string& value) const;
    void Read(Vector2& value) const;
    void Read(Vector3& value) const;  // if the file has only two numbers, z stays as it is
    void Read(Vector4& value) const;
    void Read(Quaternion& value) const;  // written as three angles, in degrees
    void Read(Rect& value) const;
    void Read(Color& value) const;  // "#rrggbb" or "#rrggbbaa"
    // Expects a list of keys: [time, value], with straight lines between them, or [time, value, slope].
    void Read(Curve& value) const;
    int64_t Integer(int64_t min, int64_t max) const;

    const nlohmann::json& Json() const { return _json; }
    bool IsNull() const;
    bool IsList() const;
    std::string Text() const;
    size_t Count() const;  // the number of entries in a list
    AuthoredValue operator[](size_t index) const;
    bool Has(std::string_view member) const;
    AuthoredValue operator[](std::string_view member) const;
    void ForEachMember(
        const std::function<void(std::string_view name, const AuthoredValue& value)>& visit) const;

    // The object or component to which a text in a content file refers. "@id" is an object in the same file,
    // "@" is the root of that file, and an address is the root of another template. With ":Type" added, the
    // text means the object's component of that type, and with ":Type:2" the second such component. Without
    // ":Type", the field decides: the text means the object, or a component of it that fits the field.
    struct NamedTarget {
        SceneObject& object;
        bool namesType;
        // The components that the field may refer to: those that the text names if it names a type, otherwise
        // all components of the object.
        std::vector<Component*> components;
    };
    NamedTarget Target(std::string text) const;
    SceneObject& Object() const;
    Component& FindComponent(bool (*fits)(Component&), const std::string& wanted) const;
    std::shared_ptr<const Asset> LoadAsset() const;

  private:
    AuthoredValue(const nlohmann::json& json, std::string_view name, size_t index, const AuthoredValue& outer)
        : _json(json), _name(name), _index(index), _outer(&outer), _ids(outer._ids) {}

    const nlohmann::json& _json;
    const std::string_view _name;  // the name of the file or of the member; empty for an entry of a list
    const size_t _index = 0;
    const AuthoredValue* const _outer = nullptr;
    const TemplateIds* _ids;
};

}  // namespace Engine
