// Measurements that check nothing. tools/speed runs each in its own process.

#include <GLES3/gl3.h>
#include <malloc.h>
#include <sys/resource.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <fstream>
#include <optional>

#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/session/CombatOptionsController.h"
#include "engine/content/Operation.h"
#include "engine/core/Frame.h"
#include "engine/platform/Screen.h"
#include "engine/render/Offscreen.h"

namespace Tallow {
namespace {

struct DISABLED_Speed : PlayedBattleTest {
    static constexpr int32_t kLevels[] = {1001, 1002, 1003, 1004, 1005, 1006, 1007, 1008, 1009,
                                          1010, 1011, 1012, 1013, 1014, 1015, 2001, 2002, 2003};

    static double MillisecondsOf(const std::function<void()>& work) {
        const auto start = std::chrono::steady_clock::now();
        work();
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    }

    double MillisecondsOfAFrame(int frames) {
        return MillisecondsOf([&] { player.Wait(frames * Player::kFrameTime); }) / frames;
    }

    // Reads each picture back from the graphics card, and so waits until the frame is really drawn.
    double MillisecondsOfADrawnFrame(int frames) {
        const Engine::Offscreen screen;
        const auto play = [&] {
            for (int frame = 0; frame < frames; ++frame) {
                player.Frame();
                screen.Read();
            }
        };
        return MillisecondsOf(play) / frames;
    }

    // Returns the seconds since the process started, exact to a hundredth of a second.
    static double AgeOfTheProcess() {
        std::ifstream status("/proc/self/stat");
        std::string field;
        for (int number = 1; number <= 22; ++number)
            status >> field;
        timespec now;
        clock_gettime(CLOCK_BOOTTIME, &now);
        return now.tv_sec + now.tv_nsec / 1e9 - std::stod(field) / sysconf(_SC_CLK_TCK);
    }

    static double ResidentMegabytes() {
        double size = 0, resident = 0;
        std::ifstream("/proc/self/statm") >> size >> resident;
        return resident * getpagesize() / 1e6;
    }

    // Returns the most memory that the process has used so far.
    static double MostResidentMegabytes() {
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        return usage.ru_maxrss * 1024 / 1e6;
    }

    // From now on, each frame waits until it is drawn, as in the real game.
    static void WaitForTheDrawing() {
        if (Engine::Screen::Framebuffer() != Engine::Screen::kNoFramebuffer) glFinish();
        Engine::Post(WaitForTheDrawing);
    }
};

TEST_F(DISABLED_Speed, StartAndHub) {
    player.ReachHub();
    Engine::Hand::TakePicture();
    std::printf("From the process's start to the drawn hub, on a new device: %.2f s (goal: 0.6)\n",
                AgeOfTheProcess());

    player.Quit();
    const double again = MillisecondsOf([&] {
        player.ReachHub();
        Engine::Hand::TakePicture();
    });
    std::printf("Once more in that process, with cached data: %.2f s (goal: 0.3)\n", again / 1000);
    player.Wait(5);
    std::printf("A frame of the idle hub: %.3f ms before drawing, %.1f ms with it\n",
                MillisecondsOfAFrame(900), MillisecondsOfADrawnFrame(60));
}

// Prints the longest frame from the start of a battle's loading to the battle's first frames. The assets are
// loaded over several frames, as in the real game. Most tests load them all at once.
TEST_F(DISABLED_Speed, TheWayIntoABattle) {
    player.ReachHub();
    Engine::Hand::TakePicture();
    Engine::Content::Operation::SetFrameBudget(0.008);
    for (const int32_t level : {1001, 1013, 2003}) {
        Request(level);
        double longest = 0;
        for (int left = 30; left > 0; left -= IsInBattle() && Phase() == "RunningGame") {
            longest = std::max(longest, MillisecondsOfADrawnFrame(1));
        }
        std::printf("The longest frame on the way into level %d: %.0f ms (goal: 50)\n", level, longest);
        const Engine::Offscreen screen;  // draws all frames on the way back, as the real game does
        ReturnToHub();
        player.Wait(0.5);
        screen.Read();
    }
    Engine::Content::Operation::SetFrameBudget(INFINITY);
}

// The AI plays. Only one second in ten is drawn, and its frames are measured separately.
TEST_F(DISABLED_Speed, TheFullestBattle) {
    player.ReachHub();
    CombatAiController::SetRunCombatWithAi(true);
    for (const int32_t level : {1013, 1014, 1015}) {
        Request(level);
        WaitUntilRunning();
        double slowest = 0, slowestDrawn = 0;
        for (int second = 0; second < 300 && !IsDecided(); ++second) {
            if (second % 10 == 9)
                slowestDrawn = std::max(slowestDrawn, MillisecondsOfADrawnFrame(30));
            else
                slowest = std::max(slowest, MillisecondsOfAFrame(30));
        }
        std::printf("A frame in the slowest second of level %d: %.2f ms before drawing, %.1f ms with it\n",
                    level, slowest, slowestDrawn);
        ReturnToHub();
    }
}

// Plays 40 battles and prints the memory in use. Loads and draws as the real game does, but saves time by not
// drawing most of each battle. The first battles fill the caches of glyphs and sprites; memory that grows
// later is a leak.
TEST_F(DISABLED_Speed, Memory) {
    std::optional<Engine::Offscreen> screen(std::in_place);
    Engine::Post(WaitForTheDrawing);
    Engine::Content::Operation::SetFrameBudget(0.016);
    player.ReachHub();
    CombatAiController::SetRunCombatWithAi(true);
    for (int battles = 1; battles <= 40; ++battles) {
        Request(kLevels[(battles - 1) % std::size(kLevels)]);
        WaitUntilRunning();
        screen.reset();
        player.Wait(30);
        screen.emplace();
        player.Wait(0.5);
        ReturnToHub();
        player.Wait(0.5);
        if (battles == 1 || battles == 5 || battles % 20 == 0)
            std::printf(
                "After %d battles: %.0f MB resident (%.0f at most; goal: 290), %.2f MB of the heap in use\n",
                battles, ResidentMegabytes(), MostResidentMegabytes(),
                (mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6);
    }
    Engine::Content::Operation::SetFrameBudget(INFINITY);
}

}  // namespace
}  // namespace Tallow
