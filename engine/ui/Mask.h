#pragma once

#include "engine/core/Component.h"

namespace Engine {

// Everything on its object and below it is only shown and touched within the object's rectangle. If the
// object is rotated, the mask clips to the upright rectangle around it.
class Mask final : public Component {
  public:
    // The content fades out within this distance from the upper and the lower edge. An edge only fades if the
    // object's first child goes on beyond it, and at most over the height that is hidden there.
    float Fade = 0;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("fade", &T::Fade);
    }
};

}  // namespace Engine
