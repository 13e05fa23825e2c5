#include "client/foundation/lifecycle/DestroyOnLoad.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(DestroyOnLoad);

void DestroyOnLoad::OnCreated() { Engine::Destroy(Object()); }

}  // namespace Tallow
