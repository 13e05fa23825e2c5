#pragma once

#include "engine/core/Component.h"
#include "engine/ui/GraphicMesh.h"

namespace Engine {

// What a canvas shows in the rectangle of an object, and what catches touches there. By itself it shows
// nothing; derived classes build a mesh, which is kept until they call MeshChanged or the rectangle changes.
class Graphic : public Component {
  public:
    bool IsTouchTarget = true;
    // Multiplies all that it shows, without a new mesh: for controls, which leave its colour to its owner.
    Engine::Color Tint;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("color", &T::_color)("touchTarget", &T::IsTouchTarget);
        f("SetColor", &T::SetColor)("SetAlpha", &T::SetAlpha);
    }

    Engine::Color Color() const { return _color; }
    void SetColor(Engine::Color color);
    void SetAlpha(float alpha) { SetColor(_color.WithAlpha(alpha)); }

    // The room that it would like; the height is that at the object's present width.
    virtual float PreferredWidth() const { return 0; }
    virtual float PreferredHeight() const { return 0; }
    // For the layout: hears of each active graphic whose preferred size may have changed, and of each that is
    // switched on or off.
    static void SetPreferredSizeListener(void (*listener)(SceneObject& object));

    // Built anew if need be. `pixelsPerUnit` says how large it is shown.
    const GraphicMesh& Mesh(float pixelsPerUnit = 1);
    static int64_t MeshesBuilt();  // by all, since the program began

    void OnEnabled() override;
    void OnDisabled() override;

  protected:
    // The mesh is empty when this is called.
    virtual void BuildMesh([[maybe_unused]] GraphicMesh& mesh, [[maybe_unused]] float pixelsPerUnit) {}
    // For a mesh that depends on more than the graphic's own fields.
    virtual bool IsMeshStale([[maybe_unused]] float pixelsPerUnit) const { return false; }

    void MeshChanged() { _isMeshValid = false; }
    void PreferredSizeChanged();

    // Sets a field on which the mesh depends, and tells whether it differed.
    template <class V>
    bool Change(V& field, const V& value) {
        if (field == value) return false;
        field = value;
        MeshChanged();
        return true;
    }

  private:
    Engine::Color _color;
    GraphicMesh _mesh;
    Rect _meshRect;
    bool _isMeshValid = false;
};

}  // namespace Engine
