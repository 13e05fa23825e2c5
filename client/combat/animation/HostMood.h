#pragma once

namespace Tallow {

// The mood of the host, who stands beside the HUD's sun counter, or of a talking head.
enum class HostMood { Default, Happy, Scared, Excited, Confused, Tired };

}  // namespace Tallow
