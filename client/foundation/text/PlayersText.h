#pragma once

#include <string>
#include <string_view>

// Each function takes a text of one kind, cuts it to the longest length for that kind, and replaces line
// breaks by blanks. Use these functions for all texts that come from players. The input fields of the game
// limit their texts, too, but a manipulated client could send a name that fills the screen, or a line that
// looks like a message of the game.
namespace Tallow::PlayersText {

std::string Name(std::string_view text);  // the name of a player or a club
// The name that this player has typed, for themselves or for their club. Also removes the blanks around the
// name. Returns an empty text if the name has no visible characters.
std::string OwnName(std::string_view typed);
std::string DisplayName(std::string_view text);  // the name of a player, which may end with "#" and an id
std::string Description(std::string_view text);  // the description of a club
std::string ChatLine(std::string_view text);
// True if the text has a visible character.
bool CanBeSeen(std::string_view text);
// An error message of the system that contains file names. If it is too long, leaves out its middle.
std::string FileNames(std::string_view text);

}  // namespace Tallow::PlayersText
