#include "client/gameflow/machine/RequireGameStateTransition.h"

#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(RequireGameStateTransition);

}  // namespace Tallow
