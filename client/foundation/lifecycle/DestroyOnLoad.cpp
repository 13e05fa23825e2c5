#include "client/foundation/lifecycle/DestroyOnLoad.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

static const Engine::Authored<DestroyOnLoad> authored;

void DestroyOnLoad::OnCreated() { Engine::Destroy(Object()); }

}  // namespace Tallow
