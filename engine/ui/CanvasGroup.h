#pragma once

#include "engine/core/Component.h"

namespace Engine {

// Fades everything on its object and below it, locks the controls there, or lets touches through. Controls
// aren't notified when a group changes: they call AllowInteraction when they need to know.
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

    // These functions combine the effects of the groups on the object and above it.
    static bool AllowInteraction(const SceneObject& object);
    static float AlphaOf(const SceneObject& object);
};

}  // namespace Engine
