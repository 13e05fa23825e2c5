#include "engine/ui/CanvasGroup.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(CanvasGroup);

namespace {

template <class Visit>
void ForEachGroupOver(const SceneObject& object, Visit visit) {
    for (const SceneObject* above = &object; above; above = above->Parent()) {
        const auto* group = above->Get<CanvasGroup>();
        if (!group || !group->Enabled()) continue;
        visit(*group);
        if (group->IgnoresParentGroups) return;
    }
}

}  // namespace

bool CanvasGroup::AllowInteraction(const SceneObject& object) {
    bool isAllowed = true;
    ForEachGroupOver(object, [&](const CanvasGroup& group) { isAllowed &= group.IsInteractable; });
    return isAllowed;
}

float CanvasGroup::AlphaOf(const SceneObject& object) {
    float alpha = 1;
    ForEachGroupOver(object, [&](const CanvasGroup& group) { alpha *= std::clamp(group.Alpha, 0.0f, 1.0f); });
    return alpha;
}

}  // namespace Engine
