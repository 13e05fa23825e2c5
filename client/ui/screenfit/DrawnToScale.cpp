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
        if (!image || !image->Sprite()) return;
        const Engine::Vector2 pivot = image->Sprite()->pivot, size = image->NativeSize();
        if (Object().Pivot() == pivot && Object().SizeDelta() == size) return;
        Object().SetPivot(pivot);
        Object().SetSizeDelta(size);
    }
};
AUTHORED(DrawnToScale);

}  // namespace Tallow
