#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/Graphic.h"

namespace Tallow {

// Invisible graphics that catch the touches within their rectangle.
class Touchable : public Engine::Graphic {};
class GraphiclessRaycastTarget final : public Touchable {};

AUTHORED(Touchable);
AUTHORED(GraphiclessRaycastTarget);

}  // namespace Tallow
