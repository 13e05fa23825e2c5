#pragma once

#include <string>

namespace Engine {
class SceneObject;
}

namespace Tallow {

// The current scene of the game. Scenes are templates: "Boot" is content/assets/scene/Boot.json.
namespace Scenes {

const std::string& Active();

// In the next frame, destroys all objects that are not kept, and loads this scene.
void Load(const std::string& name);
// Keeps the object and its children when the scene changes. The object loses its parent.
void Keep(Engine::SceneObject& object);

}  // namespace Scenes

}  // namespace Tallow
