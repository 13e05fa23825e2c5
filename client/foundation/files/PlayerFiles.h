#pragma once

#include <map>
#include <optional>
#include <string>

// The files that hold what a player would miss: progress, purchases, settings. A thread of their own writes
// them, so that no frame waits for the disk; to read one gives what was written last, whether the disk has it
// yet or not.
//
// Whatever one frame writes and deletes here reaches the disk together, or not at all, should the program die
// meanwhile. So what belongs together needs no order, only the same frame.
//
// They lie below the data path. What can't be written goes to the ApplicationExceptionObserver, stays
// readable, and is tried again with the next frame that stores something, or by the next Flush.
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

// The PlayerFileFlusher calls it after the last step of each frame.
void EndFrame();
// Comes back when the disk has everything, also what the running frame has written so far: in its middle,
// that cuts it in two.
void Flush();

// For the start of the program, before anything is read: brings to its end what a kill has interrupted.
void Recover();

}  // namespace Tallow::PlayerFiles
