#pragma once

#include <string>

namespace Engine {
struct PointerEvent;
class SceneObject;
}  // namespace Engine

// Texts that show a developer which object a touch has hit.
namespace Tallow::PointerDisplay {

std::string GetPointerEventDisplayData(const Engine::PointerEvent* event);
std::string GetHierarchyPath(const Engine::SceneObject& object);  // 'root' -> 'parent' -> 'object'

}  // namespace Tallow::PointerDisplay
