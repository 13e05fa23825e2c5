#pragma once

#include <cstddef>
#include <string_view>
#include <utility>
#include <vector>

// Where the characters and words of a text in UTF-8 begin and end, as people see them: a flag or a family of
// emoji is one character. Positions count bytes.
namespace Engine::TextBreaks {

size_t NextCharacter(std::string_view text, size_t position);
size_t PreviousCharacter(std::string_view text, size_t position);
std::vector<std::string_view> Characters(std::string_view text);
// Returns the text up to `position`. A character that would be cut in two is left out, unless it is
// the first.
std::string_view CutBefore(std::string_view text, size_t position);

size_t NextWord(std::string_view text, size_t position);      // the end of the next word
size_t PreviousWord(std::string_view text, size_t position);  // the beginning of the previous word
// Returns the beginning and the end of the word at a position, or of the spaces or punctuation there.
std::pair<size_t, size_t> WordAt(std::string_view text, size_t position);

}  // namespace Engine::TextBreaks
