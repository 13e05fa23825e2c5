#pragma once

#include <exception>
#include <string>

// Tells the player what ended the program: whoever clicked its icon sees no console.
namespace Tallow::StartFailure {

// In the device's language, and then, if that leaves something open, in the error's own words.
std::string Describe(const std::exception& error);

// The latter. A file that they name may be somebody else's, and its name written for whoever reads this.
std::string WordsOf(const std::exception& error);

void Show(const std::exception& error);  // in the system's message box, until that is closed

}  // namespace Tallow::StartFailure
