#include "app/PlayerLog.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "engine/core/Log.h"

namespace Tallow {

PlayerLog::PlayerLog() {
    _engineListener = Engine::Log::Listen([this](Engine::Log::Level level, const std::string& message) {
        Add(message, level >= Engine::Log::Level::Error);
    });
    _clientListener = TallowLog::Listen([this](const Brindle::Logging::LogEntry& entry, const std::string&) {
        const std::string context = entry.Context.empty() ? "" : std::string(entry.Context) + ": ";
        Add(context + std::string(entry.Message),
            entry.Level == LogLevel::Error || entry.Level == LogLevel::Exception);
    });
}

PlayerLog::~PlayerLog() {
    Engine::Log::StopListening(_engineListener);
    TallowLog::StopListening(_clientListener);
}

void PlayerLog::Add(std::string text, bool isError) {
    std::lock_guard lock(_mutex);
    _lines.push_back({std::move(text), isError});
}

std::string PlayerLog::UnexpectedErrors() const {
    std::lock_guard lock(_mutex);
    std::string errors;
    for (const Line& line : _lines) {
        auto isIn = [&](const std::string& part) { return line.text.find(part) != std::string::npos; };
        if (line.isError && std::ranges::none_of(_expected, isIn)) errors += line.text + '\n';
    }
    return errors;
}

std::string PlayerLog::LastLines(size_t count) const {
    std::lock_guard lock(_mutex);
    std::string text;
    for (size_t i = _lines.size() - std::min(count, _lines.size()); i < _lines.size(); ++i)
        text += "  " + _lines[i].text + '\n';
    return text;
}

int PlayerLog::Count(std::string_view part) const {
    std::lock_guard lock(_mutex);
    return std::ranges::count_if(_lines,
                                 [&](const Line& line) { return line.text.find(part) != std::string::npos; });
}

}  // namespace Tallow
