#pragma once

#include <string_view>
#include <vector>

namespace Engine {

class AuthoredValue;
class SceneObject;

// What a node of a template may say about its object itself: its name, its place, its rectangle.
namespace TemplateProperties {

bool Exists(std::string_view name);

struct Given {
    std::string_view name;
    const AuthoredValue* value;
};
// In an order of their own, in which none undoes another. Of two with one name the later holds.
void Apply(SceneObject& object, const std::vector<Given>& given);

}  // namespace TemplateProperties
}  // namespace Engine
