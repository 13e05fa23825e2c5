#pragma once

#include <map>
#include <optional>
#include <string>

// The files that hold what a player would miss: progress, purchases, settings. A thread of their own writes
// them in the order of the calls, so that no frame waits for the disk; to read one gives what was written
// last, whether the disk has it yet or not. Should the program die meanwhile, a file is whole: old or new.
//
// They lie below the data path. What can't be written goes to the ApplicationExceptionObserver, stays
// readable, and is tried again by the next Flush.
namespace Tallow::PlayerFiles {

void Write(const std::string& path, std::string bytes);  // makes the folder, too
void Delete(const std::string& path);
// None if there is no such file; throws for one that can't be read.
std::optional<std::string> Read(const std::string& path);
bool Exists(const std::string& path);

// Of that file, or of all below that folder: those whose last change the disk does not have yet, with false
// for a deletion.
std::map<std::string, bool> Unsaved(const std::string& place);
// Drops those changes, so that what is then deleted from the disk does not come back.
void Discard(const std::string& place);

// Comes back when the disk has everything.
void Flush();

}  // namespace Tallow::PlayerFiles
