// Plays the first battle in a window; where there is no display, by itself, and then it keeps pictures.

#include <filesystem>
#include <fstream>
#include <iostream>

#include "app/BattleScene.h"
#include "engine/audio/SoundEngine.h"
#include "engine/content/Installation.h"
#include "engine/content/Operation.h"
#include "engine/core/Frame.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Offscreen.h"

namespace {

void PlayInWindow() {
    Engine::Window window("Grove Siege");
    const auto speakers = Engine::Audio::OpenSpeakers();
    Engine::Audio::SetDevice(speakers.get());
    Engine::Content::Operation::SetFrameBudget(0.008);
    BattleScene::Open();
    window.Run();
}

void PlayUnseen(const std::filesystem::path& folder) {
    constexpr int kFramesPerSecond = 30, kSecondsBetweenPictures = 5, kMostSeconds = 300;

    const BattleScene& battle = BattleScene::Open();
    int seconds = 0;
    auto playOn = [&](int count) {
        for (int frame = 0; frame < count * kFramesPerSecond; ++frame)
            Engine::Step(1.0f / kFramesPerSecond);
        seconds += count;
        Engine::Offscreen screen;
        Engine::Camera::Main()->Draw();
        screen.Read().SavePng(folder / ("after-" + std::to_string(seconds) + "s.png"));
    };
    while (!battle.HasEnded() && seconds < kMostSeconds)
        playOn(kSecondsBetweenPictures);
    playOn(2);  // until the sign hangs

    const char* outcome = !battle.HasEnded() ? "The battle has not ended."
                          : battle.IsWon()   ? "The plants have won."
                                             : "The zombies have won.";
    std::ofstream(folder / "outcome.txt") << outcome << '\n';
    std::cout << outcome << " Pictures are in " << folder.string() << '\n';
}

}  // namespace

int main(int, char* arguments[]) {
    try {
        Engine::Content::OpenShipped();
        if (Engine::Window::IsPossible()) {
            PlayInWindow();
        } else {
            auto pictures = std::filesystem::path(arguments[0]).replace_filename("first-battle");
            std::filesystem::create_directories(pictures);
            PlayUnseen(pictures);
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
