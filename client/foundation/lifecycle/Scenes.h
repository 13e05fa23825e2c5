#pragma once

#include <string>

namespace Engine {
class SceneObject;
}

namespace Tallow {

// The scene that the game is in. Scenes are templates: "Boot" is content/assets/scene/Boot.json.
namespace Scenes {

const std::string& Active();

// From the next frame on, this one stands in place of everything that is not kept.
void Load(const std::string& name);
void Keep(Engine::SceneObject& object);  // with all below it; it moves to the top of the scene

}  // namespace Scenes

}  // namespace Tallow
