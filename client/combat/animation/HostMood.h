#pragma once

namespace Tallow {

// Of the battle's host, and of talking heads.
enum class HostMood { Default, Happy, Scared, Excited, Confused, Tired };

}  // namespace Tallow
