#include "client/combat/presentation/handlers/EventRows.h"
#include "client/combat/presentation/handlers/PuppetThresholdComponent.h"
#include "client/combat/presentation/Presentation_testing.h"
#include "client/combat/presentation/terrain/SubmersibleUnitView.h"
#include "client/combat/presentation/terrain/TerrainTileView.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {
namespace {

struct EventRecorder final : Engine::Component, IPuppetVisualEventHandler {
    std::vector<PuppetEvent> Heard;

    void TriggerVisualEvent(PuppetEvent event, bool) override { Heard.push_back(event); }
};

struct PuppetSounds final : Engine::Component {
    struct Row {
        int32_t Event;
        std::string Sound;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("Event", &T::Event)("Sound", &T::Sound);
        }
    };
    EventRows<Row, &Row::Event> Rows;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Rows", &T::Rows);
    }
};
AUTHORED(PuppetSounds);

using Handlers = PresentationTest;

TEST_F(Handlers, ATemplateReplacesOnlyTheRowsOfTheEventsThatItNames) {
    Engine::Assets::AddJson("test.walker", R"({"components": [{"type": "PuppetSounds", "Rows": [
        {"Event": 1, "Sound": "yawn"}, {"Event": 3, "Sound": "bite"}]}]})");
    Engine::Assets::AddJson("test.hopper",
                            R"({"base": "test.walker", "components": [{"type": "PuppetSounds", "Rows": [
        {"Event": 3, "Sound": "thump"}, {"Event": 3, "Sound": "crack"}, {"Event": 4, "Sound": "hop"}]}]})");
    std::vector<std::pair<int32_t, std::string>> sounds;
    for (const auto& row : objects.Create("test.hopper").Get<PuppetSounds>()->Rows)
        sounds.emplace_back(row.Event, row.Sound);
    EXPECT_THAT(sounds, testing::ElementsAre(testing::Pair(1, "yawn"), testing::Pair(3, "thump"),
                                             testing::Pair(3, "crack"), testing::Pair(4, "hop")));
}

TEST_F(Handlers, EachThresholdRaisesItsEventOnce) {
    using enum PuppetEvent;
    for (const std::string resets : {"false", "true"}) {
        Engine::Assets::AddJson(
            "test.cap_" + resets,
            R"({"components": [{"type": "HealthThresholdComponent", "_resetsOnHeal": )" + resets + R"(,
            "_thresholds": [{"_thresholdPercentValue": 0.66, "_stateId": "Custom1"}, {"_thresholdPercentValue": 0.33, "_stateId": "Custom2"}]}]})");
        SceneObject& unit = objects.Create("test.cap_" + resets);
        const auto& recorder = unit.Add<EventRecorder>();
        PuppetStateChangeController controller;
        controller.Initialize(unit);
        for (float health : {0.9f, 0.5f, 0.4f, 0.3f, 0.9f})
            unit.Get<HealthThresholdComponent>()->CheckState(health, controller);

        std::vector wanted{Custom1, Custom2};
        if (resets == "true") wanted.push_back(ResetHealth);
        EXPECT_EQ(recorder.Heard, wanted);
    }
}

TEST_F(Handlers, ATerrainTileShowsTheFirstFittingEdgeAndHasAllEdgesWhenReused) {
    Engine::Assets::AddJson("test.tile",
                            R"({"components": [{"type": "TerrainTileView", "_terrainEdgeSelectors": ["@"]},
        {"type": "TerrainEdgeSelector", "Edges": [{"Image": "@corner", "Top": true, "Left": true}, {"Image": "@top", "Top": true}]}],
        "children": [{"id": "corner"}, {"id": "top"}]})");
    SceneObject& tile = objects.Create("test.tile");
    auto shown = [&] { return std::pair<bool, bool>(tile.Find("corner"), tile.Find("top")); };
    tile.Get<TerrainTileView>()->RemoveEdge(TerrainEdge::TopLeftCorner);
    EXPECT_EQ(shown(), std::pair(false, true));
    tile.Get<TerrainTileView>()->RemoveEdge(TerrainEdge::Top);
    EXPECT_EQ(shown(), std::pair(false, false));

    objects.Destroy(tile);
    ASSERT_EQ(&objects.Create("test.tile"), &tile);
    EXPECT_EQ(shown(), std::pair(true, false));
}

TEST_F(Handlers, ASubmergedUnitSinksOnceAndItsShadowStaysOnTheGround) {
    Engine::Assets::AddJson(
        "test.wader",
        R"({"components": [{"type": "SubmersibleUnitView", "_unit": "@body", "_shadow": "@shadow"}],
        "children": [{"id": "body", "children": [{"id": "shadow"}]}]})");
    SceneObject& wader = objects.Create("test.wader");
    auto heights = [&] {
        return std::pair(wader.Find("body")->Position().y, wader.Find("shadow")->Position().y);
    };
    wader.Get<SubmersibleUnitView>()->ApplySubmersion({0, -1, 0});
    wader.Get<SubmersibleUnitView>()->ApplySubmersion({0, -0.25f, 0});
    EXPECT_EQ(heights(), std::pair(-0.25f, 0.0f));
    wader.Get<SubmersibleUnitView>()->ClearSubmersion();
    EXPECT_EQ(heights(), std::pair(0.0f, 0.0f));
}

}  // namespace
}  // namespace Tallow
