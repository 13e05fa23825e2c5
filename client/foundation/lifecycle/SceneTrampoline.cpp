#include "client/foundation/lifecycle/SceneTrampoline.h"

#include <utility>

#include "client/foundation/lifecycle/Scenes.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(SceneTrampoline);

void SceneTrampoline::OnCreated() {
    if (std::exchange(_initialized, true) || !Enabled()) return;
    PostBoot = BootBehaviour;
    PostBootScene = Scenes::Active();
    if (PostBootScene != StartupScene) Scenes::Load(StartupScene);
}

}  // namespace Tallow
