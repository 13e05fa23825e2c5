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

// Plays the development program in a test, as Player plays the shipped one. Can also use the debug menu.
class DevPlayer : public Player {
  public:
    using Path = Brindle::DebugMenu::PathString;
    using Value = Brindle::DebugMenu::DebugValue;

    DevPlayer();
    ~DevPlayer();

    // ---- Without the menu's windows. Run and Page first wait for their command

    void Run(const Path& path, const std::optional<Value>& value = {});  // runs a command, and then one frame
    std::string Page(const Path& path);                                  // returns the text of a label
    static std::vector<std::string> Paths(const Path& level = "/");      // lists all commands below a level

    // ---- Through the menu's windows. `part`: see DebugMenuEntries.h for entries, DebugWindow.h for windows

    static Brindle::DebugMenu::DebugMenuSystem& Menu();
    void ToggleMenu();              // uses a right click
    void Choose(const Path& path);  // opens the menu, and taps its way to that entry
    // Scrolls to the entry in the first window that has it, and taps it.
    void TapEntry(const Path& path, const std::string& part = "");
    Engine::Vector2 PointOf(const Path& path, const std::string& part = "");
    std::string ReadEntry(const Path& path, const std::string& part = "");
    void TypeInto(const Path& path, const std::string& text);  // replaces the text in the entry's input field
    void TypeText(const std::string& text);                    // types into whatever has the keyboard focus

  private:
    Brindle::DebugMenu::CommandPtr Command(const Path& path);
};

// A test of the development program. The test fails if the program logs an error that the test did not
// expect.
class DevPlayerTest : public testing::Test {
  protected:
    void TearDown() override {
        player.Quit();
        EXPECT_EQ(player.UnexpectedErrors(), "");
    }

    DevPlayer player;
};

}  // namespace Tallow
