#include "client/combat/board/CombatBackground.h"

#include "engine/core/Scene.h"
#include "engine/fields/FieldList.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(CombatBackground);

void CombatBackground::Remove() {
    if (const auto* background = Engine::Scene::Get<CombatBackground>())
        Engine::Destroy(background->Object());
}

}  // namespace Tallow
