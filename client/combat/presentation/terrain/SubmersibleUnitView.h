#pragma once

#include "client/combat/presentation/Names.h"
#include "engine/core/Component.h"

namespace Tallow {

// Lets a unit sink into terrain, while its shadow stays on the ground.
class SubmersibleUnitView final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_unit", &T::_unit)("_shadow", &T::_shadow);
    }

    void ApplySubmersion(Vector3 unitOffset);  // moves _unit along its own axes; replaces the last offset
    void ClearSubmersion();

  private:
    Ref<SceneObject> _unit, _shadow;
    Vector3 _appliedUnitOffset, _appliedShadowOffset;  // each in the space of the object's parent
};

}  // namespace Tallow
