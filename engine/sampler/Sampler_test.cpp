// Shows nearly all kinds of graphics and controls together, on the screen of Sampler.json. If
// SAMPLER_PICTURES is set to a folder, the pictures are saved there. With --gtest_also_run_disabled_tests the
// tests also measure the time of a frame, and open the screen in a window.

#include <chrono>
#include <cstdlib>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/anim/Tweens.h"
#include "engine/controls/ScrollRect.h"
#include "engine/core/Allocations_testing.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/Template.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/pointer/Hand.h"
#include "engine/render/Offscreen.h"
#include "engine/text/Font_testing.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"

namespace Engine {
namespace {

// Returns a white sprite with round corners and a dark edge.
std::shared_ptr<Sprite> RoundSprite(int side, float radius) {
    Image image{side, side};
    for (int i = 0; i < side * side; ++i) {
        Vector2 fromMiddle{std::abs(i % side + 0.5f - side / 2), std::abs(i / side + 0.5f - side / 2)};
        float inside = radius - 1 - Max(fromMiddle - Vector2{1, 1} * (side / 2 - radius), {}).Length();
        uint8_t grey = 70 + 185 * std::clamp(inside - 3.5f, 0.0f, 1.0f);
        image.pixels.insert(image.pixels.end(),
                            {grey, grey, grey, uint8_t(255 * std::clamp(inside + 0.5f, 0.0f, 1.0f))});
    }
    auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(image));
    if (2 * radius < side) sprite->border = {radius, radius, radius, radius};
    return sprite;
}

class Sampler : public SceneTest {
  protected:
    static void SetUpTestSuite() {
        auto add = [](const std::string& name, std::shared_ptr<Asset> asset) {
            Assets::Add("sampler." + name, [asset] { return Assets::Loaded{asset}; });
        };
        auto colors = std::make_shared<Texture>(Image{2, 1, {200, 0, 60, 255, 90, 220, 255, 255}});
        add("font", Font::FromFile(TEST_FONT));
        add("tile", RoundSprite(64, 28));
        add("disc", RoundSprite(64, 32));
        add("colors", colors);
        add("map", std::make_shared<Sprite>(colors));
        auto file = nlohmann::json::parse(std::ifstream("engine/sampler/Sampler.json"), nullptr, true, true);
        for (const auto& [address, asset] : file.items())
            Assets::AddJson(address, asset.dump());
        Font::AddFallback(TestFallbackFont());
    }

    static SceneObject& Open() {
        SceneObject& screen = *Instantiate(Assets::Load<Template>("sampler.Screen")->Root());
        for (int row = 1; row <= 100; ++row)
            Instantiate(Assets::Load<Template>("sampler.Row")->Root(), screen.Find("rows"))
                ->GetBelow<Label>()
                ->SetText("Row number " + std::to_string(row));
        Tweens::Fade(*screen.Find("fading")->Get<CanvasGroup>(), 0.4f, 1).SetLoops(-1, Loop::Yoyo);
        return screen;
    }

    static Image Play(int width, int height) {
        Screen::Resize(width, height);
        Font::ClearGlyphs();  // as when the program has just started
        SceneObject& screen = Open();
        Hand hand;
        hand.Wait(0.1f);
        hand.Tap("show");
        hand.Tap("toggle");
        hand.Drag("knob", {60, 0});
        hand.Drag("list", {0, 130});
        hand.Tap("field");
        hand.Type("Añil <b>");
        EXPECT_EQ(Hand::Read("typed"), "Añil <b>");
        EXPECT_EQ(Hand::Read("note"), "The button was pressed.");
        Image picture = Hand::TakePicture();
        DestroyNow(screen);
        return picture;
    }
};

TEST_F(Sampler, GivesTheSamePictureInTwoRuns) {
    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}}) {
        Image first = Play(width, height);
        EXPECT_TRUE(first == Play(width, height)) << width;
        if (const char* folder = std::getenv("SAMPLER_PICTURES"))
            first.SavePng(std::string(folder) + "/sampler-" + std::to_string(width) + ".png");
    }
}

TEST_F(Sampler, BuildsNoMeshRunsNoLayoutAndAllocatesNothingWhileIdle) {
    Offscreen picture;
    SceneObject& screen = Open();
    ASSERT_GE(screen.GetAllBelow<Graphic>().size(), 400u);
    Hand().Wait(0.25f);

    auto counts = [] { return std::tuple(Graphic::MeshesBuilt(), Layout::PassCount(), allocations); };
    auto before = counts();
    for (int frame = 0; frame < 5; ++frame)
        Step(Hand::kFrameTime);
    EXPECT_EQ(counts(), before);
}

TEST_F(Sampler, DISABLED_TellsHowLongAFrameTakesWhileItScrolls) {
    Offscreen picture;
    auto& list = *Open().GetBelow<ScrollRect>();
    Hand().Wait(0.1f);
    constexpr int kFrames = 120;
    auto start = std::chrono::steady_clock::now();
    for (int frame = 0; frame < kFrames; ++frame) {
        list.Velocity = {0, 1500};
        Step(Hand::kFrameTime);
        picture.Read();  // waits until OpenGL has drawn the frame
    }
    std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    std::cout << time.count() / kFrames << " ms for each frame\n";
}

// Run this test alone, because what other tests have drawn belongs to another context of OpenGL.
TEST_F(Sampler, DISABLED_RunsInAWindow) {
    Window window("Sampler", {});
    Open();
    window.Run();
}

}  // namespace
}  // namespace Engine
