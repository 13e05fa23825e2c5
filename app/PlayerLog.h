#pragma once

#include <mutex>
#include <string>
#include <vector>

namespace Tallow {

// What the engine and the client log, on any thread, for as long as it exists.
class PlayerLog {
  public:
    PlayerLog();
    PlayerLog(const PlayerLog&) = delete;
    ~PlayerLog();

    void ExpectError(std::string part) { _expected.push_back(std::move(part)); }
    std::string UnexpectedErrors() const;  // one a line
    std::string LastLines(size_t count) const;
    int Count(std::string_view part) const;

  private:
    struct Line {
        std::string text;
        bool isError;
    };

    void Add(std::string text, bool isError);

    mutable std::mutex _mutex;
    std::vector<Line> _lines;
    // The opt-outs have no storage, and say so in each call that opens a session.
    // The last is about a clock that has jumped while something was timed, as only those of tests do.
    std::vector<std::string> _expected = {"No toggle state for", "Cannot set toggle state for",
                                          "A value was reported as out of bounds"};
    int _engineListener, _clientListener;
};

}  // namespace Tallow
