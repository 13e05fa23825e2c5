#pragma once

#include <exception>
#include <functional>
#include <string>

// The engine's own log: what went wrong in a hook, a routine or a file, and what others write there. It goes
// to the console and to those who listen. For the main thread.
namespace Engine::Log {

enum class Level { Info, Warning, Error, Exception };

void Write(Level level, const std::string& message);
inline void Info(const std::string& message) { Write(Level::Info, message); }
inline void Warning(const std::string& message) { Write(Level::Warning, message); }
inline void Error(const std::string& message) { Write(Level::Error, message); }
// The exception being handled; `where` says what was going on.
void CurrentException(const std::string& where);
std::string DescribeException();  // the same as a part of another message

void SetConsoleLevel(Level lowest);  // listeners hear all levels

using Listener = std::function<void(Level, const std::string&)>;
// The number ends it.
int Listen(Listener listener);
void StopListening(int number);

}  // namespace Engine::Log
