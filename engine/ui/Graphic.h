#pragma once

#include "engine/core/Component.h"
#include "engine/ui/GraphicMesh.h"

namespace Engine {

// The base class of everything that a canvas shows. A graphic is shown in its object's rectangle, and catches
// touches there if IsTouchTarget is true. A plain Graphic shows nothing. Derived classes build a mesh, which
// is kept until they call MeshChanged, IsMeshStale returns true, or the rectangle changes.
class Graphic : public Component {
  public:
    bool IsTouchTarget = true;
    // Multiplies the colours of the mesh without building a new one. Controls change the Tint, and leave the
    // Color to the graphic's owner.
    Engine::Color Tint;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("color", &T::_color)("touchTarget", &T::IsTouchTarget);
        f("SetColor", &T::SetColor)("SetAlpha", &T::SetAlpha);
    }

    Engine::Color Color() const { return _color; }
    void SetColor(Engine::Color color);
    void SetAlpha(float alpha) { SetColor(_color.WithAlpha(alpha)); }

    // The size that the graphic asks the layout for. The height is for the object's present width.
    virtual float PreferredWidth() const { return 0; }
    virtual float PreferredHeight() const { return 0; }
    // Only for the layout. The listener is called for each active graphic whose preferred size may have
    // changed, and for each that is enabled or disabled.
    static void SetPreferredSizeListener(void (*listener)(SceneObject& object));

    // Returns the mesh, and rebuilds it if necessary. `pixelsPerUnit` says how large the graphic is shown.
    const GraphicMesh& Mesh(float pixelsPerUnit = 1);
    static int64_t MeshesBuilt();  // how many meshes all graphics have built since the program began

    void OnEnabled() override;
    void OnDisabled() override;

  protected:
    // Adds the graphic's triangles to the mesh, which is empty before the call.
    virtual void BuildMesh([[maybe_unused]] GraphicMesh& mesh, [[maybe_unused]] float pixelsPerUnit) {}
    // Override this if the mesh depends on more than the graphic's own fields.
    virtual bool IsMeshStale([[maybe_unused]] float pixelsPerUnit) const { return false; }

    void MeshChanged() { _isMeshValid = false; }
    void PreferredSizeChanged();

    // Sets a field on which the mesh depends. Returns true if that changed the field.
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
