/*
 * Tests chains, sequences, speeds, the buzzer and single steps by advancing frames, then reading
 * counters, positions or running states. A second has 30 frames, as the speed test shows: 30
 * frames at half speed give 0.5 seconds. Many of the frame counts lie just before or just after
 * the moment at which something ends.
 */
#include "client/ui/animation/AnimationBinders.h"
#include "client/ui/animation/AnimationTriggers.h"
#include "client/ui/animation/Buzzer.h"
#include "client/ui/animation/SequenceSteps.h"
#include "client/ui/core/UIData_testing.h"
#include "client/ui/sequences/UISequence.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/Tweens.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"

namespace Tallow {
namespace {

// An animation of one second.
struct Stroll final : ProgrammaticAnimation {
    void OnPlay() override { ++plays; }
    void OnSkip() override { Arrive(); }
    void UpdateAnimation(float) override {
        if (ElapsedTime() >= 1) Arrive();
    }
    // Stop comes first, because a completion callback may play the animation again, and a later
    // Stop would end that new run.
    void Arrive() {
        ++arrivals;
        Stop();
        FireOnCompleteCallback();
    }
    int plays = 0, arrivals = 0;
};
AUTHORED(Stroll);

struct Animations : UIDataTest {
    // Makes a chain of three links: the first ends with its animation, the second after a set time, the third
    // at once.
    Engine::SceneObject& Chain(const std::string& address, const std::string& component) {
        Engine::Assets::AddJson(address, R"({"components": [)" + component + R"(], "children": [
            {"id": "a", "components": [{"type": "Stroll"}, {"type": "AnimLink", "_programmaticAnimation": "@a"}]},
            {"id": "b", "components": [{"type": "Stroll"}, {"type": "AnimLink", "_programmaticAnimation": "@b", "_fireAnimCompleteAt": 0.3}]},
            {"id": "c", "components": [{"type": "Stroll"}, {"type": "AnimLink", "_programmaticAnimation": "@c", "_immediatelyFireAnimComplete": true}]}]})");
        Engine::SceneObject& chain =
            *Engine::Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root());
        strolls = chain.GetAllBelow<Stroll>();
        return chain;
    }
    // Returns two digits for each animation: how often it was played, and how often it has ended.
    std::string Counts() const {
        std::string counts;
        for (const Stroll* stroll : strolls)
            counts += std::to_string(stroll->plays) + std::to_string(stroll->arrivals) + ' ';
        return counts;
    }

    std::vector<Stroll*> strolls;
};

TEST_F(Animations, AChainPlaysEachLinkInItsModeAndSkipsEachOnce) {
    auto command = provider->AddModel(NewModel<AnimChainCommandModel>("Chain"));
    Chain("animations.Chain",
          R"({"type": "AnimChainBinder", "DataKey": "Chain", "_animationChain": ["@a", "@b", "@c"]})");
    Frames();
    command->SetCommand(AnimChainCommand::Play);
    Frames(5);
    command->SetCommand(AnimChainCommand::Skip);
    // Two seconds are enough for an animation that was still running to arrive a second time,
    // which would change the counts.
    Frames(60);
    EXPECT_EQ(Counts(), "11 11 11 ");
    EXPECT_EQ(command->CurrentCommand(), AnimChainCommand::Idle);

    command->SetCommand(AnimChainCommand::Play);
    // 35 frames are about 1.17 seconds. The first link ended after 1 second and the second has
    // begun, but it reports only at 1.3 seconds.
    Frames(35);
    EXPECT_EQ(Counts(), "22 21 11 ");
    // At 45 frames, or 1.5 seconds, the second link has reported, and the third has started and
    // reported at once. So the chain is idle while both animations still run, each with one
    // arrival fewer than plays.
    Frames(10);
    EXPECT_EQ(Counts(), "22 21 21 ");
    EXPECT_EQ(command->CurrentCommand(), AnimChainCommand::Idle);
}

TEST_F(Animations, ALocalSequenceStartsAfterItsDelayAndIsSkippedWhenDisabled) {
    auto* controller =
        Chain("animations.Local", R"({"type": "LocalAnimationSequenceController", "_startDelay": 0.5,
                                                     "_animationSequence": ["@a", "@b"]})")
            .Get<LocalAnimationSequenceController>();
    // The delay of 0.5 seconds is 15 frames, so the sequence still waits after 13 and has started
    // after 17.
    Frames(13);
    EXPECT_FALSE(controller->IsRunning());
    Frames(4);
    controller->SetEnabled(false);
    // The second link was not due until the first had run for a second, but skipping still plays
    // and ends it. The third is not in this sequence.
    EXPECT_EQ(Counts(), "11 11 00 ");
    EXPECT_FALSE(controller->IsRunning());
}

TEST_F(Animations, SpeedsMultiplyAndAPauseStopsTheTime) {
    auto& stroll = Engine::SceneObject::Create("stroll").Add<Stroll>();
    ProgrammaticAnimationController controller;
    controller.Initialize(stroll.Object());
    // Initialize has to come first, because setting a speed reaches only the animations already
    // collected.
    controller.SetSpeed(2);
    controller.SetGlobalSpeed(0.25f);
    controller.Play();
    Frames(30);
    controller.Pause();
    Frames(30);
    // The speed is 2 * 0.25 = 0.5, so 30 frames give 0.5 seconds, and the paused frames add none.
    // The time stays below 1, where Stroll would stop and reset it to 0.
    EXPECT_NEAR(stroll.ElapsedTime(), 0.5f, 0.02f);
}

TEST_F(Animations, ABuzzerShakesAndComesToRest) {
    Engine::SceneObject& root = Chain(
        "animations.Buzz", R"({"type": "Buzzer", "_buzzObject": "@a", "_duration": 0.5, "_intensity": 20})");
    int ends = 0;
    root.Get<Buzzer>()->PlayThen([&] { ++ends; });
    Frames(2);
    EXPECT_NE(root.Find("a")->LocalPosition(), Engine::Vector3{});
    Frames(20);
    EXPECT_EQ(root.Find("a")->LocalPosition(), Engine::Vector3{});
    EXPECT_EQ(ends, 1);
}

TEST_F(Animations, ABuzzerCanShakeAlongOneLineWithoutFadingOut) {
    Engine::SceneObject& root =
        Chain("animations.Rattle", R"({"type": "Buzzer", "_buzzObject": "@a", "_duration": 2,
        "_intensity": 20, "_randomness": 0, "_fadeOut": false, "_snapValues": false})");
    root.Get<Buzzer>()->Play();
    Frames(2);
    const Engine::Vector3 first = root.Find("a")->LocalPosition();
    Frames(30);
    float farthest = 0;
    for (int frame = 0; frame < 12; ++frame) {
        Frames(1);
        const Engine::Vector3 place = root.Find("a")->LocalPosition();
        // Two places lie on one line through the middle if their cross product is 0. Rounded
        // positions could leave that line, so _snapValues is false here.
        EXPECT_NEAR(place.x * first.y, place.y * first.x, 0.1f);
        farthest = std::max(farthest, std::hypot(place.x, place.y));
    }
    // More than half of the 2 seconds has passed, so a shake that still reaches beyond 17 of 20
    // units has not faded.
    EXPECT_GT(farthest, 17);
}

TEST_F(Animations, TweenAndClipStepsEndTogetherAndCanPlayAgain) {
    Engine::SceneObject& object = Engine::SceneObject::Create("object");
    auto clip = std::make_shared<Engine::Clip>();
    clip->name = "wait";
    clip->length = 0.5f;
    auto& player = object.Add<Engine::ClipPlayer>();
    auto sequence =
        UISequenceBuilder()
            .AppendStep(std::make_shared<TweenSequenceStep>(Engine::Tweens::LocalMoveY(object, 9, 0.5f)))
            .AppendStep(
                std::make_shared<AnimationClipSequenceStep>(player, clip, object.Add<AnimationCodeHook>()))
            .Build();
    Frames(30);
    EXPECT_EQ(object.LocalPosition().y, 0);

    sequence->Begin(nullptr);
    // Each step takes 15 frames, so the clip is still playing at 28, and the sequence is over at
    // 33.
    Frames(28);
    EXPECT_TRUE(sequence->IsRunning());
    EXPECT_EQ(object.LocalPosition().y, 9);
    Frames(5);
    EXPECT_FALSE(sequence->IsRunning());

    sequence->Begin(nullptr);
    Frames(20);
    player.StopAll();  // so the clip's end event never comes
    // The clip began near frame 15 of this run, and the fallback ends the step 0.5 + 0.5 seconds
    // later, near frame 45. So the sequence still waits at 40 frames and has ended at 50.
    Frames(20);
    EXPECT_TRUE(sequence->IsRunning());
    Frames(10);
    EXPECT_FALSE(sequence->IsRunning());
}

}  // namespace
}  // namespace Tallow
