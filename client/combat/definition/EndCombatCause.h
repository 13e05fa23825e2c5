#pragma once

#include <cstdint>

namespace Tallow {

enum class EndCombatCause : int32_t { Unknown, Won, Lost, Quit };

}  // namespace Tallow
