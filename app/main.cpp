#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <iostream>
#include <optional>
#include <utility>

#include "app/CommandLine.h"
#include "app/Player.h"
#include "app/Program.h"
#include "app/StartFailure.h"
#include "app/Tour.h"
#include "client/foundation/preferences/Preferences.h"
#include "engine/audio/SoundEngine.h"
#include "engine/content/Operation.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/DeviceLocale.h"
#include "engine/platform/GameFolder.h"
#include "engine/platform/Links.h"
#include "engine/platform/Window.h"
#include "engine/render/Image.h"

namespace {

using namespace Tallow;

std::string DataFolderOf(const CommandLine& line) {
    if (line.dataFolder.empty())
        Engine::DataPath::SetForProgram(Program::Tools ? "grove-siege-dev" : "grove-siege");
    const std::filesystem::path folder =
        line.dataFolder.empty() ? Engine::DataPath::Get().string() : line.dataFolder;
    return (std::filesystem::absolute(folder) / "").lexically_normal().parent_path();
}

constexpr const char *kExtentKey = "WindowExtent", *kWidthKey = "WindowWidth", *kHeightKey = "WindowHeight";

Engine::Window::Extent ExtentOfLastTime() {
    return {Engine::Window::Extent::Kind(Preferences::GetInt(kExtentKey)), Preferences::GetInt(kWidthKey),
            Preferences::GetInt(kHeightKey)};
}

void Remember(const Engine::Window::Extent& extent) {
    Preferences::SetInt(kExtentKey, extent.kind);
    Preferences::SetInt(kWidthKey, extent.width);
    Preferences::SetInt(kHeightKey, extent.height);
}

// Runs the game in a window until the window is closed. SIGINT and SIGTERM close the window, too.
void PlayInWindow(const CommandLine& line) {
    const std::string dataFolder = DataFolderOf(line);
    Engine::DataPath::Set(dataFolder);
    Engine::Links::SetLaunchLink(line.launchLink);
    std::optional<FolderLock> folder = FolderLock::TakeUnlessRunning(dataFolder, line.launchLink);
    if (!folder) return;
    Engine::Window window("Grove Siege", ExtentOfLastTime());
    window.SetIcon(Engine::Image::LoadPng(Engine::GameFolder::Path("icon.png")));
    const auto speakers = Engine::Audio::OpenSpeakers();
    Engine::Audio::SetDevice(speakers.get());
    Engine::Content::Operation::SetFrameBudget(0.016);
    Program program({.folder = std::move(*folder), .usesFullBoot = line.usesFullBoot});
    window.Run();
    Remember(window.CurrentExtent());  // ~Program saves the extent
}

void Run(const CommandLine& line) {
    Program::Tools = LinkedTools();
    if (line.wantsHelp) {
        std::cout << CommandLine::Help();
    } else if (Engine::Window::IsPossible()) {
        PlayInWindow(line);
    } else {
        std::cout << "There is no display, so the game plays a tour by itself, in a data folder of its own."
                  << std::endl;
        PlayTour(line.usesFullBoot);
        std::cout << "The pictures of the tour are in " << Player::PicturesFolder() << '\n';
    }
}

// Opens closed standard streams. Otherwise, what we print could end up in another file or connection, for
// example the one to the display.
void OpenStandardStreams() {
    for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
        if (fcntl(stream, F_GETFD) < 0) open("/dev/null", O_RDWR);  // takes the lowest free number
}

}  // namespace

int main(int count, char* arguments[]) {
    OpenStandardStreams();
    Engine::DeviceLocale::Set(Engine::DeviceLocale::Read({"en", "es", "ru"}));
    CommandLine line;
    try {
        line = CommandLine::Parse({arguments + 1, arguments + count});
    } catch (const std::invalid_argument& mistake) {
        std::cerr << mistake.what() << '\n';
        return 2;
    }
    try {
        Run(line);
    } catch (const std::exception& error) {
        std::cerr << StartFailure::WordsOf(error) << '\n';
        StartFailure::Show(error);
        return 1;
    }
}
