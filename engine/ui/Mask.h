#pragma once

#include "engine/core/Component.h"

namespace Engine {

// What is on its object and below it shows and catches touches only within the object's rectangle. A turned
// mask clips to the upright rectangle around it.
class Mask final : public Component {
  public:
    // How far from its upper and lower edge things begin to fade out. That is only so where its first child goes
    // on beyond the edge, and never further in than that child reaches out.
    float Fade = 0;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("fade", &T::Fade);
    }
};

}  // namespace Engine
