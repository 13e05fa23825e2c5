#pragma once

#include "engine/core/Component.h"

namespace Engine {

// Everything on its object and below it is only shown and touched within the object's rectangle. If the
// object is rotated, the mask clips to the upright rectangle around it.
class Mask final : public Component {
  public:
    // The content fades out within this distance from the upper and the lower edge. An edge fades only if the
    // object's first child continues beyond it, and the faded strip is never higher than the hidden part of
    // that child.
    float Fade = 0;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("fade", &T::Fade);
    }
};

}  // namespace Engine
