#include "client/foundation/util/SceneObjectUtils.h"

namespace Bluefinch::Utils {

using Engine::SceneObject;

namespace {

void CollectActive(const SceneObject& root, std::vector<SceneObject*>& found) {
    for (SceneObject* child : root.Children()) {
        if (!child->IsActive()) continue;
        found.push_back(child);
        CollectActive(*child, found);
    }
}

void CollectTagged(const SceneObject& root, std::string_view tag, bool withAllBelow,
                   std::vector<SceneObject*>& found) {
    for (SceneObject* child : root.Children()) {
        const bool isTagged = child->Tag() == tag;
        if (isTagged) found.push_back(child);
        if (isTagged && withAllBelow)
            CollectActive(*child, found);
        else
            CollectTagged(*child, tag, withAllBelow, found);
    }
}

}  // namespace

void SceneObjectUtils::SetLayerRecursively(SceneObject& object, int layer) {
    object.SetLayer(layer);
    for (SceneObject* child : object.Children())
        SetLayerRecursively(*child, layer);
}

std::vector<SceneObject*> SceneObjectUtils::GetChildrenByTag(const SceneObject& root, std::string_view tag,
                                                             bool includeAllChildrenUnderTaggedParent) {
    std::vector<SceneObject*> found;
    CollectTagged(root, tag, includeAllChildrenUnderTaggedParent, found);
    return found;
}

}  // namespace Bluefinch::Utils
