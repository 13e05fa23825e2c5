/*
 * Keeps each graphic's mesh until something it was built from changes, and reports changes of
 * preferred size to one listener that the graphics share.
 */
#include "engine/ui/Graphic.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/Mask.h"

namespace Engine {

AUTHORED(Graphic);
AUTHORED(Mask);

namespace {

void (*preferredSizeListener)(SceneObject&) = nullptr;
int64_t meshesBuilt = 0;

}  // namespace

void Graphic::SetColor(Engine::Color color) { Change(_color, color); }

void Graphic::SetPreferredSizeListener(void (*listener)(SceneObject&)) { preferredSizeListener = listener; }

void Graphic::PreferredSizeChanged() {
    if (preferredSizeListener && IsActive()) preferredSizeListener(Object());
}

void Graphic::OnEnabled() { PreferredSizeChanged(); }

// Skips the IsActive check, so that the listener also hears of a graphic that no longer counts as
// active.
void Graphic::OnDisabled() {
    if (preferredSizeListener) preferredSizeListener(Object());
}

const GraphicMesh& Graphic::Mesh(float pixelsPerUnit) {
    Rect rect = Object().LocalRect();
    // The rectangle is compared at each call, so a resize needs no MeshChanged.
    if (_isMeshValid && rect == _meshRect && !IsMeshStale(pixelsPerUnit)) return _mesh;
    _isMeshValid = true;
    _meshRect = rect;
    _mesh.Clear();
    BuildMesh(_mesh, pixelsPerUnit);
    ++meshesBuilt;
    return _mesh;
}

int64_t Graphic::MeshesBuilt() { return meshesBuilt; }

}  // namespace Engine
