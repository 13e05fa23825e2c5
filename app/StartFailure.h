#pragma once

#include <exception>
#include <string>

// Messages about errors that end the program. They open in a window, because a player who clicked the
// program's icon sees no console.
namespace Tallow::StartFailure {

// Describes the error in the device's language, and adds the error's own message if that says more.
std::string Describe(const std::exception& error);

// Returns the error's own message. If it contains file names, makes it one short line, because somebody else
// may have chosen the names.
std::string WordsOf(const std::exception& error);

void Show(const std::exception& error);  // opens a message box of the system, and returns when it is closed

}  // namespace Tallow::StartFailure
