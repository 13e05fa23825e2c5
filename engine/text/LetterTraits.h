#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/Markup.h"

namespace Engine {

// The properties of a code point that depend on its neighbours.
struct LetterTraits {
    bool mayBeginLine = false;
    // True if a character, as people see it, begins here. Some characters have several code points: a flag
    // has two, a family up to eleven.
    bool beginsCharacter = true;
    // The levels of Unicode's bidirectional algorithm. Text of an odd level is read from right to left. Runs
    // of one level are reversed as a whole, the highest level first.
    uint8_t level = 0, paragraphLevel = 0;
};

std::vector<LetterTraits> FindTraits(const std::vector<MarkedText::Letter>& letters);

}  // namespace Engine
