#pragma once

#include <gmock/gmock.h>

#include "app/Player.h"
#include "client/debug/menu/DebugMenuRegistry.h"
#include "client/debug/paths/DebugMenuPaths.h"

namespace Brindle::DebugMenu {
class DebugMenuSystem;
class ImGuiDebugWindowView;
}  // namespace Brindle::DebugMenu

namespace Tallow {

// The Player of the development program.
class DevPlayer : public Player {
  public:
    using Path = Brindle::DebugMenu::PathString;
    using Value = Brindle::DebugMenu::DebugValue;

    DevPlayer();
    ~DevPlayer();

    // ---- Past the windows. Each waits for its command first

    void Run(const Path& path, const std::optional<Value>& value = {});  // and one frame
    std::string Page(const Path& path);                                  // what a label says now
    static std::vector<std::string> Paths(const Path& level = "/");      // of all commands below it

    // ---- Through the windows. A `part` is one of an entry (DebugMenuEntries.h) or of a window
    // (DebugWindow.h)

    static Brindle::DebugMenu::DebugMenuSystem& Menu();
    void ToggleMenu();              // by a right click
    void Choose(const Path& path);  // opens the menu, walks there and taps it
    void TapEntry(const Path& path,
                  const std::string& part = "");  // in the first window that has it; scrolls
    Engine::Vector2 PointOf(const Path& path, const std::string& part = "");
    std::string ReadEntry(const Path& path, const std::string& part = "");
    void TypeInto(const Path& path, const std::string& text);  // in place of what its input holds
    void TypeText(const std::string& text);                    // for whoever listens to the keyboard

  private:
    Brindle::DebugMenu::CommandPtr Command(const Path& path);
};

// A flow of the development program. An error in the log that the test did not expect fails it.
class DevPlayerTest : public testing::Test {
  protected:
    void TearDown() override {
        player.Quit();
        EXPECT_EQ(player.UnexpectedErrors(), "");
    }

    DevPlayer player;
};

}  // namespace Tallow
