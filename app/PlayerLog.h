#pragma once

#include <mutex>
#include <string>
#include <vector>

namespace Tallow {

// Collects what the engine and the client log on any thread.
class PlayerLog {
  public:
    PlayerLog();
    PlayerLog(const PlayerLog&) = delete;
    ~PlayerLog();

    void ExpectError(std::string part) { _expected.push_back(std::move(part)); }
    std::string UnexpectedErrors() const;  // returns one error per line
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
    // Errors that every test may log. "A value was reported as out of bounds" is logged when the device's
    // clock jumps during a measurement, as in many tests.
    std::vector<std::string> _expected = {"A value was reported as out of bounds"};
    int _engineListener, _clientListener;
};

}  // namespace Tallow
