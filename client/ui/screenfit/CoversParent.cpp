#include <algorithm>

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// Keeps its image just large enough to cover its parent, with the aspect ratio of the sprite. The image must
// be anchored to its parent's corners, and sticks out equally on both sides.
class CoversParent final : public Engine::Component {
  public:
    void OnEnabled() override { Cover(); }
    void OnFrame(float) override { Cover(); }

  private:
    void Cover() {
        const auto* image = Object().Get<Engine::UIImage>();
        if (!image || !image->Sprite() || !Object().Parent()) return;
        const Engine::Vector2 room = Object().Parent()->Size(), native = image->NativeSize();
        if (room.x <= 0 || room.y <= 0 || native.x <= 0 || native.y <= 0) return;
        const Engine::Vector2 scale = room / native;
        const Engine::Vector2 overhang = (native * std::max(scale.x, scale.y) - room) * 0.5f;
        if (overhang != Object().OffsetMax()) Object().SetOffsets(-overhang, overhang);
    }
};
AUTHORED(CoversParent);

}  // namespace Tallow
