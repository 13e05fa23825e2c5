#include <gmock/gmock.h>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Injector.h"
#include "client/ui/animation/AnimationBinders.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/kit/Kit_testing.h"
#include "engine/core/SceneObject.h"

// Tests the HUD's binders that no template uses at present.
namespace Tallow {

namespace {

struct SpareBinders : KitTest {
    void Pass(double seconds) { Settle(static_cast<int>(seconds / kFrame)); }
};

TEST_F(SpareBinders, UpdateMarksIconsAndSpeedFromTheirModels) {
    IntModel& count = Add<IntModel>("Count", 4);
    FloatModel& speed = Add<FloatModel>("Speed", 1.0f);
    Show(R"({"components": [
        {"type": "HashMarkBinder", "DataKey": "Count", "_startPosition": "@from", "_endPosition": "@to", "_hashMarkTemplate": "@mark"},
        {"type": "PlantFoodMeterIconBinder", "DataKey": "Count", "_visibilityConfig": [{"TargetObject": "@icon", "ValueToMatch": 4}]},
        {"type": "GameSpeedBinder", "DataKey": "Speed", "_programmaticAnimation": "@from:Spin"}], "children": [
        {"id": "from", "position": [-200, 0], "components": [{"type": "Spin"}]}, {"id": "to", "position": [200, 0]},
        {"id": "mark"}, {"id": "icon"}]})");
    const auto marks = [&] {
        std::vector<int> places;
        for (const Engine::SceneObject* child : shown->Children())
            if (child->Name().starts_with("mark") && child->IsActive())
                places.push_back(static_cast<int>(std::lround(child->LocalPosition().x)));
        return places;
    };
    EXPECT_THAT(marks(), testing::ElementsAre(-100, 0, 100));
    EXPECT_TRUE(IsShown("icon"));

    count.SetValue(2);
    speed.SetValue(2);
    Settle(2);
    EXPECT_THAT(marks(), testing::ElementsAre(0));
    EXPECT_FALSE(IsShown("icon"));
    EXPECT_EQ(The<ProgrammaticAnimation>().AnimationSpeed(), 2);
}

TEST_F(SpareBinders, ShowABonusTooltipDuringADragThatBeganWithoutTheFlag) {
    BoolModel& flag = Add<BoolModel>("Flag", false);
    Show(
        R"({"components": [{"type": "DraggingTooltipInTacoTimeDetectionBinder", "DataKey": "Flag", "_bonusTooltip": "@bonus"}],
        "children": [{"id": "bonus"}]})");
    auto& events = Larkhill::Service<GameEventManager>();
    for (bool holds : {false, true}) {
        EXPECT_FALSE(IsShown("bonus"));
        flag.SetValue(holds);
        events.Broadcast(GameEvents::Combat::BoardDragBegin, {});
        flag.SetValue(!holds);  // too late for this drag
        Settle(2);
        EXPECT_EQ(IsShown("bonus"), !holds);
        events.Broadcast(GameEvents::Combat::BoardDragEnd, {});
    }
}

TEST_F(SpareBinders, SkipAndReplayTheScoreCountOnCommand) {
    Add<IntModel>("Stars", 0);
    Add<IntModel>("Score", 5000);
    auto& command = Add<AnimChainCommandModel>("Command");
    Show(R"({"components": [
        {"type": "EndGameStarsAwardedCountUpBinder", "UseMultipleDataKeys": true, "DataKeyList": ["Stars", "Score"],
         "_scoreLabel": "@score", "_easeType": "Linear",
         "_starsEarnedConfiguration": [{"StarAnimation": "@star1/star", "TotalLabelRuntime": 100}]},
        {"type": "EndGameStarsAwardedCountUpCommandBinder", "DataKey": "Command"}], "children": [
        {"id": "star1", "base": "prefab.hud.parts.Star"}, {"id": "score", "base": "ui.Text"}]})");
    for (AnimChainCommand next : {AnimChainCommand::Skip, AnimChainCommand::Play}) {
        command.SetCommand(next);
        Settle(2);
        EXPECT_EQ(Engine::Hand::Read("score") == "5,000", next == AnimChainCommand::Skip);
    }
}

TEST_F(SpareBinders, RequestTheFirstBonusAtOnceAndTheOthersAfterTheirDelays) {
    provider->Hear({"Next"});
    Add<IntModel>("Value", 1);
    Show(R"({"size": [100, 40], "components": [
        {"type": "ProgressBarBinder", "UseMultipleDataKeys": true, "DataKeyList": ["Value", "Value", "Value"], "_frontFillImage": "@fill"},
        {"type": "EndOfCombatScoreBonusTimer", "_progressBar": "@:ProgressBarBinder", "_actionName": "Next",
         "_delayAfterBaseScore": 2, "_delayBetweenBonuses": 1}],
        "children": [{"id": "fill", "components": [{"type": "UIImage"}]}]})");
    for (auto [seconds, isAsked] : {std::pair{0.1, true}, {1.4, false}, {1.0, true}, {1.0, true}}) {
        Pass(seconds);
        EXPECT_EQ(!provider->TakeHeard().empty(), isAsked) << seconds;
    }
}

}  // namespace

}  // namespace Tallow
