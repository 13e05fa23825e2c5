#pragma once

#include "engine/core/SceneObject.h"

namespace Tallow {

// Moves one object to the position of another when AlignObjectToPosition is called.
class PositionAligner final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_objectToAlign", &T::_objectToAlign)("_positionToAlignTo", &T::_positionToAlignTo);
        f("AlignObjectToPosition", &T::AlignObjectToPosition);
    }

    void AlignObjectToPosition() {
        if (_objectToAlign && _positionToAlignTo) _objectToAlign->SetPosition(_positionToAlignTo->Position());
    }

  private:
    Engine::Ref<Engine::SceneObject> _objectToAlign, _positionToAlignTo;
};

}  // namespace Tallow
