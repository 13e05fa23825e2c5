#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/Markup.h"

namespace Engine {

// What a letter's neighbours make of it.
struct LetterTraits {
    bool mayBeginLine = false;
    bool beginsCharacter = true;  // as people see them: a flag is two letters, a family up to eleven
    // Odd from right to left. Runs of one level are turned around as a whole, the highest first.
    uint8_t level = 0, paragraphLevel = 0;
};

std::vector<LetterTraits> FindTraits(const std::vector<MarkedText::Letter>& letters);

}  // namespace Engine
