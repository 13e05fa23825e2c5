#include "client/foundation/lifecycle/Scenes.h"

#include <algorithm>
#include <vector>

#include "engine/core/Frame.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Template.h"

namespace Tallow {

using Engine::Ref;
using Engine::SceneObject;

namespace {

std::string active;
std::vector<Ref<SceneObject>> kept;

void Replace(const std::string& name) {
    auto scene = Engine::Assets::Load<Engine::Template>("scene." + name);
    std::erase(kept, nullptr);
    std::vector<Ref<SceneObject>> roots(SceneObject::Roots().begin(), SceneObject::Roots().end());
    for (const Ref<SceneObject>& root : roots)
        if (root && !std::count(kept.begin(), kept.end(), root.Get())) Engine::DestroyNow(*root);
    active = name;
    Engine::Instantiate(scene->Root());
}

}  // namespace

const std::string& Scenes::Active() { return active; }

void Scenes::Load(const std::string& name) {
    Engine::Post([name] { Replace(name); });
}

void Scenes::Keep(SceneObject& object) {
    object.SetParent(nullptr, Engine::Keep::WorldPlacement);
    kept.push_back(object);
}

}  // namespace Tallow
