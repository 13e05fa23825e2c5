#pragma once

#include <array>
#include <stdexcept>
#include <string>

namespace Larkhill {

// Records which function calls were in progress at some moment, for logs and error reports. Current is fast,
// but ToString is slow.
class StackTrace {
  public:
    static StackTrace Current();

    // Returns the functions, one in each line and the innermost first, with file and line number if the build
    // contains them.
    std::string ToString() const;

  private:
    std::array<void*, 48> _addresses{};
    int _count = 0;
};

// The base of the client's own exceptions. Trace() tells where the exception was thrown.
class Exception : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;

    const StackTrace& Trace() const { return _trace; }

  private:
    StackTrace _trace = StackTrace::Current();
};

}  // namespace Larkhill
