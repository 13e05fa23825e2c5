#pragma once

#include <string>
#include <string_view>

// Limits the length of texts that come from players, and removes their line breaks. The input fields of the
// game do so already, but a manipulated client could send a name that fills the screen, or a line that looks
// like a message of the game.
namespace Tallow::PlayersText {

std::string Name(std::string_view text);         // of a player or a club
std::string OwnName(std::string_view typed);     // also trims blanks; empty if nothing in it is visible
std::string DisplayName(std::string_view text);  // a player's name, which may end with "#" and an id
std::string Description(std::string_view text);  // of a club
std::string ChatLine(std::string_view text);
std::string FileNames(std::string_view text);  // for errors of the system that contain file names

}  // namespace Tallow::PlayersText
