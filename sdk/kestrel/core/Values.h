#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// Functions that convert between C++ types, such as std::string, and the C types of the SDK's interface in
// kestrel_api.h.
namespace Kestrel {

inline std::string Text(const char* lent) { return lent ? lent : ""; }

// The caller frees the result.
char* NewText(const std::string& text);
char* NewTextOrNull(const std::optional<std::string>& text);
char** NewTexts(const std::vector<std::string>& texts);
KestrelBridge_Map NewMap(const std::map<std::string, std::string>& entries);

// Reads and frees an argument that the SDK now owns.
std::vector<std::string> Take(char** texts);
std::map<std::string, std::string> Take(KestrelBridge_Map map);
std::string Take(KestrelBridge_Data data);
inline void Take(const KestrelBridge_GroupsGroupRoleImpl& role) { Take(role.activities); }

}  // namespace Kestrel
