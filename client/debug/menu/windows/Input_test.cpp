#include <gtest/gtest.h>

#include "client/debug/menu/windows/DebugSwipeTracker.h"
#include "client/debug/menu/windows/NumberInput.h"
#include "engine/platform/Screen.h"

namespace Brindle::DebugMenu {

TEST(NumberInput, ReadsWholeNumbersWithinTheirBounds) {
    const struct {
        DebugMenuCommandOptions options;
        const char* typed;
        int32_t expected;
    } cases[] = {
        {{.Min = 0, .Max = 10}, "25", 10},
        {{.Max = 10, .DefaultValue = 4}, "", 4},
        {{.Min = 3.7}, "", 3},
        {{}, "", 0},
        {{}, "12a3", 123},
        {{}, "1-2", 7},
        {{}, "-", 7},
        {{}, "2147483648", 7},
        {{.Min = -250}, "-300", -250},
    };
    for (const auto& [options, typed, expected] : cases) {
        const DebugMenuCommand command{"A", DebugMenuCommand::ParamAction<int32_t>(), options, {}, 0};
        EXPECT_EQ(NumberInput::ReadInt(typed, 7, command), expected) << typed;
    }
}

TEST(NumberInput, ReadsFractions) {
    for (auto [typed, expected] :
         {std::pair{"", 0.0f}, {"+2.5", 2.5f}, {"3.", 3.0f}, {"-", 7.0f}, {".", 7.0f}, {"0.5", 1.0f}})
        EXPECT_EQ(NumberInput::ReadFloat(typed, 7, {.Min = 1}), expected) << typed;
    for (const char* refused : {"1.2.3", "1e5", "--1", "1-"})
        EXPECT_FALSE(NumberInput::IsFloatText(refused)) << refused;
}

TEST(DebugSwipeTracker, RequiresALongFlatSwipeAlongTheTop) {
    using enum Engine::InputEvent::Kind;
    Engine::Screen::Resize(1280, 720);
    const struct {
        Engine::Vector2 from, to;
        bool isSwipe;
    } cases[] = {
        {{900, 700}, {500, 690}, true},  {{100, 700}, {500, 690}, true},  {{900, 700}, {520, 690}, false},
        {{900, 700}, {516, 700}, false}, {{900, 640}, {400, 640}, false}, {{900, 700}, {400, 556}, false},
    };
    DebugSwipeTracker tracker;
    for (const auto& [from, to, isSwipe] : cases) {
        EXPECT_FALSE(tracker.EndsGesture({.kind = PointerDown, .pointer = 0, .position = from}));
        EXPECT_EQ(tracker.EndsGesture({.kind = PointerUp, .pointer = 0, .position = to}), isSwipe)
            << to.x << ' ' << to.y;
    }
    tracker.EndsGesture({.kind = PointerDown, .position = {900, 700}});
    tracker.EndsGesture({.kind = PointerCancel});
    EXPECT_FALSE(tracker.EndsGesture({.kind = PointerUp, .position = {100, 700}}));
}

}  // namespace Brindle::DebugMenu
