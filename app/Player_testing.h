#pragma once

#include <gmock/gmock.h>

#include "app/Player.h"
#include "engine/platform/Input.h"

namespace Tallow {

// A test that plays on a new device. It fails if it logs an error that it did not expect.
class PlayerTest : public testing::Test {
  protected:
    void TearDown() override {
        player.Quit();
        EXPECT_EQ(player.UnexpectedErrors(), "");
    }

    // Presses the Enter key twice in one frame, as it can happen on a busy device.
    void PressEnterTwice() {
        for (const auto kind : {Engine::InputEvent::Kind::KeyDown, Engine::InputEvent::Kind::KeyUp,
                                Engine::InputEvent::Kind::KeyDown, Engine::InputEvent::Kind::KeyUp})
            Engine::Input::Post({.kind = kind, .key = Engine::Key::Enter});
        player.Frame();
    }

    Player player;
};

}  // namespace Tallow
