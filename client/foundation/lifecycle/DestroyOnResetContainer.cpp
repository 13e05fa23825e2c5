#include "client/foundation/lifecycle/DestroyOnResetContainer.h"

#include "client/foundation/injection/Generation.h"
#include "client/foundation/lifecycle/Scenes.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

void DestroyOnResetContainer::OnCreated() {
    Scenes::Keep(Object());
    if (Larkhill::Generation* generation = Larkhill::Generation::Current()) generation->Register(*this);
}

void DestroyOnResetContainer::OnAppReset() { Engine::Destroy(Object()); }

}  // namespace Tallow
