#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/platform/FileWithCopy.h"

// Stores the files that a player would miss: progress, purchases, settings. A thread of its own writes them,
// so that no frame waits for the disk. Read returns the newest content, even if it is not on the disk yet.
//
// Each file is written twice: the file itself, and a copy in the folder "copies" of the data path. Load uses
// the copy if the disk or another program has damaged the file.
//
// All changes of one frame reach the disk together, or not at all if the program dies meanwhile. So make
// changes that belong together in the same frame; their order does not matter.
//
// The files must be below the data path. If a file can't be written, the error goes to the
// ApplicationExceptionObserver. The new content stays readable. The next frame that changes a file tries
// again, and so does the next Flush.
namespace Tallow::PlayerFiles {

void Write(const std::string& path, std::string bytes);  // creates the folder, too
void Delete(const std::string& path);
// Returns nullopt if there is no such file. Throws if the file can't be read.
std::optional<std::string> Read(const std::string& path);
// Passes the newest content to `parse`, or the copy's content if the file is missing, damaged or cut off (see
// Engine::FileWithCopy).
Engine::FileState Load(const std::string& path, const Engine::FileWithCopy::Parser& parse);
bool HasCopy(const std::string& path);  // false if the file is from an earlier version, which wrote no copies
bool Exists(const std::string& path);

// Returns the files at or below `place` whose last change is not on the disk yet. The keys are the paths of
// these files. The value is false if the last change deletes the file.
std::map<std::string, bool> Unsaved(const std::string& place);
// Call this before you delete files at or below `place` from the disk. Otherwise unsaved changes or the
// copies may bring the files back.
void Discard(const std::string& place);

// Lets the changes of this frame be written. Only for the PlayerFileFlusher, which calls this at the end of
// the frame.
void EndFrame();
// Waits until all changes are on the disk or have failed. Don't call this between two changes that belong
// together: if the program dies after the call, only the first one is saved.
void Flush();

// Completes the changes that were interrupted because the program was killed. Call it at the start of the
// program, before any file is read.
void Recover();

}  // namespace Tallow::PlayerFiles
