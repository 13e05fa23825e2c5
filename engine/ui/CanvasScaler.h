#pragma once

#include "engine/core/Component.h"
#include "engine/math/Vector2.h"

namespace Engine {

enum class ScreenMatch {
    Expand,  // the canvas is at least as wide and as high as the reference resolution
    Width,
    Height,
};

// Scales the screen canvas on its object, so that what was made for one resolution fits every screen.
class CanvasScaler : public Component {
  public:
    Vector2 ReferenceResolution{1920, 1080};
    ScreenMatch Match = ScreenMatch::Expand;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("referenceResolution", &T::ReferenceResolution)("match", &T::Match);
    }

    // Returns the pixels for each unit of the canvas, on a screen of this size.
    virtual float ScaleFor(Vector2 screenSize) const;

    void OnEnabled() override;
};

}  // namespace Engine
