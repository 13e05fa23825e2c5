#include <algorithm>

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Fills its parent. Where that is narrower than its children need, it is scaled down and so gives them their
// width all the same.
class ShrinkToWidth final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_neededWidth", &T::_neededWidth);
    }

    void OnEnabled() override { Fit(); }
    void OnFrame(float) override { Fit(); }

  private:
    void Fit() {
        const Engine::Vector2 room = Object().Parent()->Size();
        if (room.x <= 0 || std::exchange(_fittedRoom, room) == room) return;
        const float scale = std::min(1.0f, room.x / _neededWidth);
        Object().SetLocalScale({scale, scale, 1});
        Object().SetSize(room / scale);
    }

    float _neededWidth = 1;
    Engine::Vector2 _fittedRoom;
};
AUTHORED(ShrinkToWidth);

}  // namespace Tallow
