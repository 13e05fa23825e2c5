#pragma once

#include <string>
#include <string_view>

// What people write about themselves and to each other, on its way in. The fields that they type into take so
// many characters, and no line break. Whoever sends past them could fill a screen with one name, or add a
// line that reads as if the game had written it.
namespace Tallow::PlayersText {

std::string Name(std::string_view text);      // of a player or a club
std::string OwnName(std::string_view typed);  // without blanks around it; empty if nothing of it can be seen
std::string DisplayName(std::string_view text);  // a player's, that may end in "#" and an id
std::string Description(std::string_view text);  // of a club
std::string ChatLine(std::string_view text);
std::string FileNames(std::string_view text);  // what the system says of files that may be somebody else's

}  // namespace Tallow::PlayersText
