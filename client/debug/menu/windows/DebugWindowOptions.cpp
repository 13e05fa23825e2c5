#include "client/debug/menu/windows/DebugWindowOptions.h"

#include "engine/platform/Screen.h"

namespace Brindle::DebugMenu {

float ImGuiDebugMenuScaler::GetGuiScale() { return Engine::Screen::Height() / SourceScreenHeight; }

// The cached pointers stay valid, because the development program's own assets are never unloaded.
const Engine::Texture& DebugMenuResourceManager::GetTexture(ResourceType type) {
    constexpr const char* kNames[] = {"pin", "move", "resize", "collapsed", "expanded"};
    static const Engine::Texture* textures[std::size(kNames)];
    const Engine::Texture*& texture = textures[int(type)];
    if (!texture) {
        const std::string address =
            std::string("Brindle.DebugMenu.Engine.resources.icon.") + kNames[int(type)];
        texture = Engine::Assets::Load<Engine::Texture>(address).get();
    }
    return *texture;
}

std::string DebugMenuResourceManager::GetFont() {
    return Engine::Assets::Load<Engine::RawAsset>("Brindle.DebugMenu.Engine.resources.font")->bytes;
}

}  // namespace Brindle::DebugMenu
