#pragma once

#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace Engine {
class SceneObject;
}

namespace Tallow {

// A text or picture that the player sees.
struct Drawn {
    std::string object;   // the names of the object and its parents: "/prefab.ui_Home/purse/lives"
    std::string content;  // the text, or the name of the sprite
    Engine::Rect place;   // in pixels; outside a canvas: the object's position and scale in the world
    Engine::Color color;  // includes the alpha of canvas groups
    float fill = 1;       // how much of a picture is shown, such as that of a bar
};

// Lists the texts and pictures of an object and everything below it, in the order of the tree.
std::vector<Drawn> ListDrawn(const Engine::SceneObject& root);

}  // namespace Tallow
