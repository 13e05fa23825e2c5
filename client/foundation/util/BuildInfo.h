#pragma once

#include <string>
#include <string_view>

// The version and the origin of this build. Each release gets its own values.
namespace Tallow::BuildInfo {

inline constexpr std::string_view MajorMinorVersion = "1.0";
inline constexpr std::string_view BuildId = "15";
inline constexpr std::string_view BuildVersion = "1.0.15";  // MajorMinorVersion and BuildId
inline constexpr std::string_view BuildProfile = "lmt_final_signed";
inline constexpr std::string_view SourceStream = "release_1";
inline constexpr bool IsAutomationBuild = true;  // if false, analytics and crash reports are off by default

std::string ToString();  // for the log and the debug menu

}  // namespace Tallow::BuildInfo
