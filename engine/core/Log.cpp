/*
 * Filters messages by level for stderr, then passes each one to the listeners in the order in
 * which they registered. DescribeException rethrows the current exception to learn its type. So it
 * and CurrentException need an exception that is being handled; without one, the bare throw ends
 * the program.
 */
#include "engine/core/Log.h"

#include <cstdio>
#include <map>

#include "engine/core/TypeName.h"

namespace Engine::Log {

namespace {

std::map<int, Listener> listeners;
int lastNumber = 0;
Level consoleLevel = Level::Info;

constexpr const char* kLevelNames[] = {"", "Warning: ", "Error: ", "Exception: "};

}  // namespace

void Write(Level level, const std::string& message) {
    if (level >= consoleLevel)
        std::fprintf(stderr, "%s%s\n", kLevelNames[static_cast<int>(level)], message.c_str());
    // Iterates over a copy, so that a listener may call Listen or StopListening meanwhile.
    for (auto& [number, listener] : std::map(listeners))
        listener(level, message);
}

void CurrentException(const std::string& where) {
    Write(Level::Exception, where + ": " + DescribeException());
}

std::string DescribeException() {
    try {
        throw;
    } catch (const std::exception& exception) {
        return std::string(exception.what()) + " (" + TypeName(typeid(exception)) + ")";
    } catch (...) {
        return "not a std::exception";
    }
}

void SetConsoleLevel(Level lowest) { consoleLevel = lowest; }

int Listen(Listener listener) {
    listeners.emplace(++lastNumber, std::move(listener));
    return lastNumber;
}

void StopListening(int number) { listeners.erase(number); }

}  // namespace Engine::Log
