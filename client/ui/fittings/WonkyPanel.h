#pragma once

#include <memory>

#include "engine/ui/Graphic.h"

namespace Tallow {

// A rectangle that looks crooked, because each of its corners is moved a little.
class WonkyPanel final : public Engine::Graphic {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        Graphic::Fields(f);
        f("SWCorner", &T::_southWest)("NWCorner", &T::_northWest);
        f("NECorner", &T::_northEast)("SECorner", &T::_southEast)("texture", &T::_texture);
    }

    void SetTexture(const std::shared_ptr<const Engine::Texture>& texture) { Change(_texture, texture); }

  private:
    void BuildMesh(Engine::GraphicMesh& mesh, float pixelsPerUnit) override;

    Engine::Vector2 _southWest{5, 5}, _northWest{-7.5f, 0}, _northEast{10, 10}, _southEast;
    std::shared_ptr<const Engine::Texture> _texture;  // null: white
};

}  // namespace Tallow
