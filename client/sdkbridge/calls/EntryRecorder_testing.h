#pragma once

#include <set>
#include <string>

namespace Tallow {

// While this object exists, it replaces all entries of the SDK: it records their calls, and returns empty
// values. Flags are recorded as 0 and 1, native objects as "object", and a function with its data as
// "callback".
class EntryRecorder {
  public:
    EntryRecorder();
    EntryRecorder(const EntryRecorder&) = delete;
    ~EntryRecorder();

    static std::string Take();  // the calls since the last Take, without releases: "Log_setThreshold(1)"
    static std::set<std::string> NeverCalled();
};

}  // namespace Tallow
