/*
 * Loads the shared, read-only asset under its fixed name, for callers that need the configured
 * units.
 */
#include "client/debug/cheats/combat/sandbox/CombatCheatUnits.h"

#include "engine/fields/FieldList.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(CombatCheatUnits);

std::shared_ptr<const CombatCheatUnits> CombatCheatUnits::Load() {
    return Engine::Assets::Load<CombatCheatUnits>("data.CombatCheatUnits");
}

}  // namespace Tallow
