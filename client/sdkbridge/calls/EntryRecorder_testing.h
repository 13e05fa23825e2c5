#pragma once

#include <set>
#include <string>

namespace Tallow {

// For as long as it exists it answers in place of every entry, with empty values, and writes the calls down.
// Flags show as 0 and 1, native objects as "object", a function with its data as "callback".
class EntryRecorder {
  public:
    EntryRecorder();
    EntryRecorder(const EntryRecorder&) = delete;
    ~EntryRecorder();

    static std::string Take();  // the calls since the last time, but for releases: "Log_setThreshold(1)"
    static std::set<std::string> NeverCalled();
};

}  // namespace Tallow
