#pragma once

#include <memory>

#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"

namespace Engine {

enum class ImageFill {
    None,
    Rightwards,
    Leftwards,
    Upwards,
    Downwards,
    Clockwise,  // starts at the top
    Anticlockwise,
};

// Shows a sprite in its rectangle, or a plain rectangle of its colour if it has no sprite. A sprite with a
// border is sliced in nine: its corners keep their size, unless the rectangle is too small for them.
class UIImage : public Graphic {
  public:
    using SpritePointer = std::shared_ptr<const Engine::Sprite>;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Graphic::Fields(f);
        f("sprite", &T::_sprite)("colorMap", &T::_colorMap)("keepsAspect", &T::_keepsAspect);
        f("borderScale", &T::_borderScale)("fill", &T::_fill)("fillAmount", &T::_fillAmount);
        f("blend", &T::_blend);
        f("SetSprite", &T::SetSprite)("SetFillAmount", &T::SetFillAmount);
    }

    const SpritePointer& Sprite() const { return _sprite; }
    void SetSprite(const SpritePointer& sprite);

    // If there is a map, the brightness of each pixel of the sprite picks a colour from the map: from the
    // map's left for dark pixels, from its right for bright ones.
    const SpritePointer& ColorMap() const { return _colorMap; }
    void SetColorMap(const SpritePointer& map) { Change(_colorMap, map); }

    // If true, shows the whole sprite as large as it fits into the rectangle, neither stretched nor sliced.
    // The object's pivot says where in the rectangle the sprite lies.
    void SetKeepsAspect(bool keeps) { Change(_keepsAspect, keeps); }

    // The direction in which the image fills, and how much of it is shown: from 0 to 1.
    ImageFill Fill() const { return _fill; }
    void SetFill(ImageFill fill) { Change(_fill, fill); }
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount);

    // The sprite's own size, in canvas units.
    Vector2 NativeSize() const;
    // The size of the borders if the sprite is sliced, otherwise NativeSize.
    float PreferredWidth() const override { return PreferredSize().x; }
    float PreferredHeight() const override { return PreferredSize().y; }

  protected:
    void BuildMesh(GraphicMesh& mesh, float pixelsPerUnit) override;

  private:
    bool IsSliced() const;
    Vector2 PreferredSize() const;
    Rect ShownRect() const;

    SpritePointer _sprite, _colorMap;
    bool _keepsAspect = false;
    float _borderScale = 1;
    ImageFill _fill = ImageFill::None;
    float _fillAmount = 1;
    Blend _blend = Blend::Normal;
};

// Shows a part of a texture, for example of one that a camera draws into. The part is given in fractions of
// the texture. Outside of 0 to 1, the texture repeats.
class RawImage : public Graphic {
  public:
    using TexturePointer = std::shared_ptr<const Engine::Texture>;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Graphic::Fields(f);
        f("texture", &T::_texture)("uvRect", &T::_uvRect);
    }

    const TexturePointer& Texture() const { return _texture; }
    void SetTexture(const TexturePointer& texture) { Change(_texture, texture); }
    Rect UvRect() const { return _uvRect; }
    void SetUvRect(Rect uv) { Change(_uvRect, uv); }

  protected:
    void BuildMesh(GraphicMesh& mesh, float pixelsPerUnit) override;

  private:
    TexturePointer _texture;
    Rect _uvRect{0, 0, 1, 1};
};

}  // namespace Engine
