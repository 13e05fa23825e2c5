#pragma once

#include "engine/core/Component.h"
#include "engine/math/Vector2.h"

namespace Engine {

// Scales a screen canvas so that content made for ReferenceResolution fits every screen. The canvas is always
// at least that wide and that high, in canvas units.
class CanvasScaler : public Component {
  public:
    Vector2 ReferenceResolution{1920, 1080};

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("referenceResolution", &T::ReferenceResolution);
    }

    // Returns the pixels for each unit of the canvas, on a screen of this size.
    virtual float ScaleFor(Vector2 screenSize) const;

    void OnEnabled() override;
};

}  // namespace Engine
