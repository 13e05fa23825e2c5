#pragma once

#include <gmock/gmock.h>

#include "app/Player.h"

namespace Tallow {

// A flow, played on a new device. An error in the log that the test did not expect fails it.
class PlayerTest : public testing::Test {
  protected:
    void TearDown() override {
        player.Quit();
        EXPECT_EQ(player.UnexpectedErrors(), "");
    }

    Player player;
};

}  // namespace Tallow
