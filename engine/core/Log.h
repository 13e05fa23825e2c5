#pragma once

#include <exception>
#include <functional>
#include <string>

// The engine's log. Errors in hooks, routines and files are written to it, and other code may write to it,
// too. Messages go to the console and to the listeners. Use the log only on the main thread.
namespace Engine::Log {

enum class Level { Info, Warning, Error, Exception };

void Write(Level level, const std::string& message);
inline void Info(const std::string& message) { Write(Level::Info, message); }
inline void Warning(const std::string& message) { Write(Level::Warning, message); }
inline void Error(const std::string& message) { Write(Level::Error, message); }
// Logs the exception that is being handled; `where` says what was going on.
void CurrentException(const std::string& where);
std::string DescribeException();  // describes the exception that is being handled

void SetConsoleLevel(Level lowest);  // the console shows only this level and above; listeners get all levels

using Listener = std::function<void(Level, const std::string&)>;
// Returns the number to pass to StopListening.
int Listen(Listener listener);
void StopListening(int number);

}  // namespace Engine::Log
