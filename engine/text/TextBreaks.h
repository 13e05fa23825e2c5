#pragma once

#include <cstddef>
#include <string_view>
#include <utility>
#include <vector>

// Where the characters and words of a text in UTF-8 begin and end, as people see them: a flag or a family of emoji is
// one character. Positions count bytes.
namespace Engine::TextBreaks {

size_t NextCharacter(std::string_view text, size_t position);
size_t PreviousCharacter(std::string_view text, size_t position);
std::vector<std::string_view> Characters(std::string_view text);
// Without the character within which the text would be cut, unless it is the only one.
std::string_view CutBefore(std::string_view text, size_t position);

size_t NextWord(std::string_view text, size_t position);      // the end of one
size_t PreviousWord(std::string_view text, size_t position);  // the beginning of one
// The word at a position, or what stands between two.
std::pair<size_t, size_t> WordAt(std::string_view text, size_t position);

}  // namespace Engine::TextBreaks
