#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Shows the object _wide if there is room for it, and otherwise _narrow, if there is one.
class ShapeByWidth final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_neededWidth", &T::_neededWidth)("_wide", &T::_wide)("_narrow", &T::_narrow);
    }

    void OnEnabled() override { Choose(); }
    void OnFrame(float) override { Choose(); }

  private:
    void Choose() {
        const float width = Object().Size().x;
        if (width <= 0 || std::exchange(_width, width) == width) return;
        _wide->SetActive(width >= _neededWidth);
        if (_narrow) _narrow->SetActive(width < _neededWidth);
    }

    float _neededWidth = 0, _width = 0;
    Engine::Ref<Engine::SceneObject> _wide, _narrow;
};
AUTHORED(ShapeByWidth);

}  // namespace Tallow
