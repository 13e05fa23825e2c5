#include "engine/platform/Input.h"
#include "engine/core/Scene_testing.h"

namespace Engine {
namespace {

using Kind = InputEvent::Kind;

TEST(Input, LastsForOneFrameInTheOrderInWhichItWasPosted) {
    Input::Post({.kind = Kind::KeyDown, .key = Key::Escape});
    Input::Post({.kind = Kind::PointerDown, .pointer = 2, .position = {30, 40}});
    EXPECT_TRUE(Input::Events().empty());

    Step(0.1f);
    ASSERT_EQ(Input::Events().size(), 2u);
    EXPECT_EQ(Input::Events()[1].pointer, 2);
    EXPECT_EQ(Input::PointerPosition(), Vector2(30, 40));
    EXPECT_TRUE(Input::WentDown(Key::Escape) && Input::IsDown(Key::Escape) && !Input::WentUp(Key::Escape));

    Input::Post({.kind = Kind::KeyDown, .key = Key::Escape});  // a held key repeats
    Step(0.1f);
    EXPECT_TRUE(!Input::WentDown(Key::Escape) && Input::IsDown(Key::Escape));

    Input::Post({.kind = Kind::KeyUp, .key = Key::Escape});
    Step(0.1f);
    EXPECT_TRUE(Input::WentUp(Key::Escape) && !Input::IsDown(Key::Escape));
    Step(0.1f);
    EXPECT_TRUE(Input::Events().empty() && !Input::WentUp(Key::Escape));
}

}  // namespace
}  // namespace Engine
