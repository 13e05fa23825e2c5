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

    // Returns the calls since the last Take, such as "Log_setThreshold(1)". Omits calls that release objects.
    static std::string Take();
    static std::set<std::string> NeverCalled();
};

}  // namespace Tallow
