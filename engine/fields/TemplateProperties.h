#pragma once

#include <string_view>
#include <vector>

namespace Engine {

class AuthoredValue;
class SceneObject;

// The properties that a node of a template may set on its own object, such as its name, position and
// rectangle.
namespace TemplateProperties {

bool Exists(std::string_view name);

struct Given {
    std::string_view name;
    const AuthoredValue* value;
};
// Applies the properties in a fixed order, because some of them depend on others. If a property is given
// twice, the later value counts.
void Apply(SceneObject& object, const std::vector<Given>& given);

}  // namespace TemplateProperties
}  // namespace Engine
