#pragma once

#include <array>
#include <stdexcept>
#include <string>

namespace Larkhill {

// Where the program was. It is quick to take; only its text costs time.
class StackTrace {
  public:
    static StackTrace Current();

    // The functions from the innermost on, each in a line of its own, with file and line where the build has
    // kept them.
    std::string ToString() const;

  private:
    std::array<void*, 48> _addresses{};
    int _count = 0;
};

// The base of the client's own exceptions: it knows where it was thrown.
class Exception : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;

    const StackTrace& Trace() const { return _trace; }

  private:
    StackTrace _trace = StackTrace::Current();
};

}  // namespace Larkhill
