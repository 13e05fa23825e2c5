#pragma once

#include "engine/core/Component.h"

namespace Engine {

// Fades, locks or lets touches through all that is on its object and below it. Nobody is told of a change:
// controls ask when they need to know.
class CanvasGroup final : public Component {
  public:
    float Alpha = 1;
    bool IsInteractable = true;
    bool BlocksTouches = true;
    bool IgnoresParentGroups = false;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("alpha", &T::Alpha)("interactable", &T::IsInteractable)("blocksTouches", &T::BlocksTouches);
        f("ignoresParentGroups", &T::IgnoresParentGroups);
    }

    // What all groups on and above the object make of it.
    static bool AllowInteraction(const SceneObject& object);
    static float AlphaOf(const SceneObject& object);
};

}  // namespace Engine
