#pragma once

#include <gmock/gmock.h>

#include "app/Player.h"
#include "engine/platform/Input.h"

namespace Tallow {

// A flow, played on a new device. An error in the log that the test did not expect fails it.
class PlayerTest : public testing::Test {
  protected:
    void TearDown() override {
        player.Quit();
        EXPECT_EQ(player.UnexpectedErrors(), "");
    }

    // Both in one frame, as an impatient finger does on a busy device.
    void PressEnterTwice() {
        for (const auto kind : {Engine::InputEvent::Kind::KeyDown, Engine::InputEvent::Kind::KeyUp,
                                Engine::InputEvent::Kind::KeyDown, Engine::InputEvent::Kind::KeyUp})
            Engine::Input::Post({.kind = kind, .key = Engine::Key::Enter});
        player.Frame();
    }

    Player player;
};

}  // namespace Tallow
