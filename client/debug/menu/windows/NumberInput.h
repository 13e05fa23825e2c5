#pragma once

#include "client/debug/menu/DebugMenuCommand.h"

// What a typed text makes of a number within a command's bounds. What can't be read leaves the value as it
// was.
namespace Brindle::DebugMenu::NumberInput {

int32_t MinOf(const DebugMenuCommandOptions& options);
int32_t MaxOf(const DebugMenuCommandOptions& options);

int32_t ReadInt(std::string text, int32_t value, const DebugMenuCommand& command);

bool IsFloatText(std::string_view text);  // also while it is not whole yet: "-", "1."
float ReadFloat(std::string_view text, float value, const DebugMenuCommandOptions& options);

}  // namespace Brindle::DebugMenu::NumberInput
