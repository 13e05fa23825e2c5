#include "engine/render/Sprite.h"

#include <algorithm>

#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(Sprite);
AUTHORED(SpriteAtlas);

std::shared_ptr<const Sprite> SpriteAtlas::Find(std::string_view sprite) const {
    std::string address = name + "." + std::string(sprite);
    auto found = std::ranges::find(sprites, address, [](const auto& each) { return each->name; });
    return found == sprites.end() ? nullptr : *found;
}

}  // namespace Engine
