#pragma once

namespace Tallow {

// The mood of the battle's host, or of a talking head.
enum class HostMood { Default, Happy, Scared, Excited, Confused, Tired };

}  // namespace Tallow
