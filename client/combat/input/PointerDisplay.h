#pragma once

#include <string>

namespace Engine {
struct PointerEvent;
class SceneObject;
}  // namespace Engine

// For whoever has to find out where a touch went.
namespace Tallow::PointerDisplay {

std::string GetPointerEventDisplayData(const Engine::PointerEvent* event);
std::string GetHierarchyPath(const Engine::SceneObject& object);  // 'root' -> 'parent' -> 'object'

}  // namespace Tallow::PointerDisplay
