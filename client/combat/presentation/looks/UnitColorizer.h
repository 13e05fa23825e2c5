#pragma once

#include <vector>

#include "client/combat/presentation/Names.h"
#include "engine/core/Component.h"

namespace Engine {
class Renderer;
}

namespace Tallow {

// Writes one colour into all parts of a unit: as the tint of its sprites, and as emission.
class UnitColorizer final : public Engine::Component {
  public:
    void SetColor(Engine::Color color);
    void SetDefaultColor();  // restores the colours from before the first change

  private:
    struct Part {
        Ref<Engine::Renderer> Renderer;
        bool IsSprite;
        Engine::Color Tint, Emission;
    };

    std::vector<Part> _parts;
};

}  // namespace Tallow
