#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// Shows its object's UIImage in the sprite's own size, with the drawing's origin at the object's position.
class DrawnToScale final : public Engine::Component {
  public:
    void OnFrame(float) override {
        const auto* image = Object().Get<Engine::UIImage>();
        if (!image || !image->Sprite() || image->NativeSize() == Object().SizeDelta()) return;
        Object().SetPivot(image->Sprite()->pivot);
        Object().SetSizeDelta(image->NativeSize());
    }
};
AUTHORED(DrawnToScale);

}  // namespace Tallow
