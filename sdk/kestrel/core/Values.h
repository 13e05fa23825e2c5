#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "sdk/kestrel_api.h"

// Between the stand-in's values and those of the C interface.
namespace Kestrel {

inline std::string Text(const char* lent) { return lent ? lent : ""; }

// For the caller to free.
char* NewText(const std::string& text);
char* NewTextOrNull(const std::optional<std::string>& text);
char** NewTexts(const std::vector<std::string>& texts);
KestrelBridge_Map NewMap(const std::map<std::string, std::string>& entries);

// Of what was passed in and is ours now: reads and frees it.
std::vector<std::string> Take(char** texts);
std::map<std::string, std::string> Take(KestrelBridge_Map map);
std::string Take(KestrelBridge_Data data);
inline void Take(const KestrelBridge_GroupsGroupRoleImpl& role) { Take(role.activities); }

}  // namespace Kestrel
