#pragma once

#include "client/debug/menu/DebugMenuCommand.h"

// Converts typed text into a number within a command's bounds. An empty text gives a default. If the text
// can't be read, returns `value`, the number before the change.
namespace Brindle::DebugMenu::NumberInput {

int32_t MinOf(const DebugMenuCommandOptions& options);
int32_t MaxOf(const DebugMenuCommandOptions& options);

int32_t ReadInt(std::string text, int32_t value, const DebugMenuCommand& command);

bool IsFloatText(std::string_view text);  // also true for incomplete numbers: "-", "1."
float ReadFloat(std::string_view text, float value, const DebugMenuCommandOptions& options);

}  // namespace Brindle::DebugMenu::NumberInput
