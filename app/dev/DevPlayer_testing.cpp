#include "app/dev/DevPlayer_testing.h"

#include "app/dev/DevelopmentTools.h"

namespace Tallow {

using Brindle::DebugMenu::DebugMenuRegistry;

DevPlayer::DevPlayer() { Program::Tools = &DevelopmentTools(); }

DevPlayer::~DevPlayer() { Program::Tools = nullptr; }

Brindle::DebugMenu::CommandPtr DevPlayer::Command(const Path& path) {
    auto find = [&] { return DebugMenuRegistry::Instance().GetDebugMenuCommand(path); };
    WaitUntil("the command " + path.StringValue(), [&] { return find() != nullptr; });
    return find();
}

void DevPlayer::Run(const Path& path, const std::optional<Value>& value) {
    Command(path)->Run(value);
    Frame();
}

std::string DevPlayer::Page(const Path& path) { return Command(path)->Read(); }

std::vector<std::string> DevPlayer::Paths(const Path& level) {
    const std::string prefix = level == Path() ? "" : level.StringValue() + '/';
    std::vector<std::string> paths;
    for (const auto& [path, command] : DebugMenuRegistry::Instance().Entries())
        if (path.StringValue().starts_with(prefix)) paths.push_back(path.StringValue());
    return paths;
}

}  // namespace Tallow
