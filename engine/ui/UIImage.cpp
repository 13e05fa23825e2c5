#include "engine/ui/UIImage.h"

#include <algorithm>
#include <array>
#include <numbers>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(UIImage);
AUTHORED(RawImage);

namespace {

// How many canvas units a sprite takes if it is one unit large in the world.
constexpr float kCanvasUnitsPerWorldUnit = 100;

struct HalfPlane {
    Vector2 point, inwards;

    float Depth(const Vertex& vertex) const { return Dot(vertex.position.XY() - point, inwards); }
};

// What is left of a rectangle after up to two straight cuts: a polygon with at most six corners.
struct Piece {
    std::array<Vertex, 6> corners;
    size_t count = 0;

    Piece Within(const HalfPlane& side) const {
        Piece rest;
        for (size_t i = 0; i < count; ++i) {
            const Vertex &from = corners[i], &to = corners[(i + 1) % count];
            float a = side.Depth(from), b = side.Depth(to);
            if (a >= 0) rest.Add(from);
            if (a * b >= 0) continue;
            float t = a / (a - b);
            rest.Add({Lerp(from.position, to.position, t), Lerp(from.uv, to.uv, t), from.color, from.extra});
        }
        return rest;
    }

    void Add(const Vertex& corner) {
        if (count < corners.size()) corners[count++] = corner;
    }

    void AddTo(GraphicMesh& mesh) const {
        static constexpr uint16_t kFan[]{0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5};
        if (count >= 3) mesh.Add(std::span(corners).first(count), std::span(kFan).first(3 * (count - 2)));
    }
};

// Returns the part of the piece between two directions, as seen from the centre of `whole`. `from` and `to`
// are fractions of a full turn, clockwise from the top, and may be at most half a turn apart.
Piece Wedge(const Piece& piece, const Rect& whole, float from, float to) {
    auto sideOf = [&](float turn, float sign) {
        float angle = 2 * std::numbers::pi_v<float> * turn;
        Vector2 along = Vector2{std::sin(angle), std::cos(angle)} * whole.Size();
        return HalfPlane{whole.Center(), Vector2{along.y, -along.x} * sign};
    };
    return piece.Within(sideOf(std::min(from, to), 1)).Within(sideOf(std::max(from, to), -1));
}

void AddFilled(GraphicMesh& mesh, const Piece& piece, const Rect& whole, ImageFill fill, float amount) {
    float way = fill == ImageFill::Anticlockwise ? -1 : 1;
    switch (amount < 1 ? fill : ImageFill::None) {
        case ImageFill::None:
            return piece.AddTo(mesh);
        case ImageFill::Rightwards:
            return piece.Within({whole.At({amount, 0}), {-1, 0}}).AddTo(mesh);
        case ImageFill::Leftwards:
            return piece.Within({whole.At({1 - amount, 0}), {1, 0}}).AddTo(mesh);
        case ImageFill::Upwards:
            return piece.Within({whole.At({0, amount}), {0, -1}}).AddTo(mesh);
        case ImageFill::Downwards:
            return piece.Within({whole.At({0, 1 - amount}), {0, 1}}).AddTo(mesh);
        case ImageFill::Clockwise:
        case ImageFill::Anticlockwise:
            for (float from = 0; from < amount; from += 0.25f)
                Wedge(piece, whole, way * from, way * std::min(amount, from + 0.25f)).AddTo(mesh);
    }
}

// The four lines that slice a sprite along one axis: on the canvas, and in the texture.
struct Slices {
    std::array<float, 4> places, uvs;

    // `first` and `last` are the borders as fractions of the sprite's length.
    Slices(float from, float length, float uvFrom, float uvLength, float first, float last,
           float spriteLength)
        : places{from, from + first * spriteLength, from + length - last * spriteLength, from + length},
          uvs{uvFrom, uvFrom + first * uvLength, uvFrom + (1 - last) * uvLength, uvFrom + uvLength} {}
};

// Returns the sprite's borders as fractions of its size: left, lower, right, upper.
Vector4 BorderParts(const Sprite& sprite) {
    auto [left, lower, right, upper] = sprite.border;
    Vector2 size = sprite.rect.Size();
    return {left / size.x, lower / size.y, right / size.x, upper / size.y};
}

// Returns the corners of the map's uv rectangle, from the middle of its first pixel to the middle of its last
// one, so that no neighbour in the atlas shows.
Vector4 ColorMapCorners(const Sprite& map) {
    Rect uv = map.Uv();
    float half = 0.5f / map.texture->Width();
    return {uv.x + half, uv.y, uv.Max().x - half, uv.Max().y};
}

}  // namespace

void UIImage::SetSprite(const SpritePointer& sprite) {
    Vector2 preferred = PreferredSize();
    Change(_sprite, sprite);
    if (preferred != PreferredSize()) PreferredSizeChanged();
}

void UIImage::SetFillAmount(float amount) { Change(_fillAmount, amount > 0 ? std::min(amount, 1.0f) : 0); }

Vector2 UIImage::NativeSize() const {
    return _sprite ? _sprite->Size() * kCanvasUnitsPerWorldUnit : Vector2{};
}

bool UIImage::IsSliced() const { return _sprite && !_keepsAspect && _sprite->border != Vector4{}; }

Vector2 UIImage::PreferredSize() const {
    if (!IsSliced()) return NativeSize();
    auto [left, lower, right, upper] = BorderParts(*_sprite);
    return Vector2{left + right, lower + upper} * NativeSize() * _borderScale;
}

Rect UIImage::ShownRect() const {
    Rect rect = Object().LocalRect();
    if (!_sprite || !_keepsAspect) return rect;
    Vector2 room = rect.Size() / NativeSize();
    Vector2 size = NativeSize() * std::min(room.x, room.y);
    Vector2 min = rect.Min() + (rect.Size() - size) * Object().Pivot();
    return Rect::FromCorners(min, min + size);
}

void UIImage::BuildMesh(GraphicMesh& mesh, float) {
    Rect rect = ShownRect();
    if (rect.IsEmpty()) return;
    mesh.SetStyle({.texture = _sprite ? _sprite->texture.get() : nullptr,
                   .colorMap = _colorMap ? _colorMap->texture.get() : nullptr,
                   .shader = _colorMap ? Shader::ColorMap : Shader::Sprite,
                   .blend = _blend});
    Vector4 extra = _colorMap ? ColorMapCorners(*_colorMap) : Vector4{};

    // If there is no room for the corners, they shrink by the same factor in both directions, and so
    // stay round.
    Vector4 border = IsSliced() ? BorderParts(*_sprite) : Vector4{};
    Vector2 room = IsSliced() ? rect.Size() / PreferredSize() : Vector2{1, 1};
    Vector2 size = NativeSize() * _borderScale * std::min({1.0f, room.x, room.y});
    Rect uv = _sprite ? _sprite->Uv() : Rect{0, 0, 1, 1};
    Slices columns(rect.x, rect.width, uv.x, uv.width, border.x, border.z, size.x);
    Slices rows(rect.y, rect.height, uv.y, uv.height, border.y, border.w, size.y);

    auto corner = [&](int x, int y) {
        return Vertex{{columns.places[x], rows.places[y]}, {columns.uvs[x], rows.uvs[y]}, Color(), extra};
    };
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 3; ++x) {
            if (columns.places[x] >= columns.places[x + 1] || rows.places[y] >= rows.places[y + 1]) continue;
            Piece piece{{corner(x, y), corner(x + 1, y), corner(x + 1, y + 1), corner(x, y + 1)}, 4};
            AddFilled(mesh, piece, rect, _fill, _fillAmount);
        }
    }
}

void RawImage::BuildMesh(GraphicMesh& mesh, float) {
    Rect rect = Object().LocalRect();
    if (rect.IsEmpty()) return;
    Vector2 min = Min(_uvRect.Min(), _uvRect.Max()), max = Max(_uvRect.Min(), _uvRect.Max());
    mesh.SetStyle({.texture = _texture.get(), .repeats = min.x < 0 || min.y < 0 || max.x > 1 || max.y > 1});
    mesh.AddRect(rect, _uvRect, Color());
}

}  // namespace Engine
