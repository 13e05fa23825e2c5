#include "client/combat/animation/PuppetAvatarAnimator.h"
#include "client/foundation/log/Log_testing.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/fields/Template.h"
#include "sim/core/messaging/AbilityEvents.h"

namespace Tallow {
namespace {

using Engine::SceneObject;
using Engine::Vector3;

std::string AddTestAsset(const std::string& json) {
    static int count = 0;
    std::string address = "puppettest.asset" + std::to_string(++count);
    Engine::Assets::AddJson(address, json);
    return address;
}

// Returns the address of a new clip, in quotes.
std::string ClipOf(float length, const std::string& more = "") {
    return '"' + AddTestAsset(R"({"type": "Clip", "length": )" + std::to_string(length) + more + "}") + '"';
}
std::string MappingOf(const std::string& type, const std::string& members) {
    return R"({"_type": ")" + type + R"(", "_playbackSpeed": 1, )" + members + "}";
}
std::string LoopOf(const std::string& type, const std::string& more = "") {
    return MappingOf(type,
                     R"("_playMode": "PlayForever", "_clip": )" + ClipOf(1, R"(, "loops": true)") + more);
}
std::shared_ptr<const PuppetAnimationConfig> ConfigOf(const std::string& mappings,
                                                      const std::string& more = "") {
    return Engine::Assets::Load<PuppetAnimationConfig>(
        AddTestAsset(R"({"type": "PuppetAnimationConfig", "Animations": [)" + mappings + "]" + more + "}"));
}

struct PuppetAnimationTest : ClientTest, Larkhill::Object {
    SceneObject& puppet = SceneObject::Create("puppet");
    SceneObject& model = SceneObject::Create("model", &puppet);
    std::unique_ptr<TransformablePuppetAvatarAnimator> animator;
    std::vector<MoveToTargetArgs> moves;
    int deaths = 0, flips = 0;

    PuppetAnimationController& Start(std::shared_ptr<const PuppetAnimationConfig> config,
                                     const std::vector<PuppetAvatarAnimator>& looks = {}) {
        animator =
            std::make_unique<TransformablePuppetAvatarAnimator>(PuppetAvatarAnimator{config, model}, looks);
        Larkhill::Subscribe<&PuppetAnimationTest::OnMove>(animator->OnStartMoveToTarget, this);
        Larkhill::Subscribe<&PuppetAnimationTest::OnDeath>(animator->OnDied, this);
        Larkhill::Subscribe<&PuppetAnimationTest::OnFlip>(animator->OnFlipDirection, this);
        animator->Start();
        return animator->Controller();
    }
    void OnMove(const MoveToTargetArgs& move) { moves.push_back(move); }
    void OnDeath() { ++deaths; }
    void OnFlip() { ++flips; }

    void Run(int frames, float dt = 1 / 64.0f) {
        for (int frame = 0; frame < frames; ++frame) {
            animator->Controller().UpdateFromGameTimer(dt);
            Engine::Step(dt);
        }
    }
    float SecondsUntilIdle() {
        int frames = 0;
        for (; !animator->Controller().IsInState(PuppetAnimationType::Idle) && frames < 640; ++frames)
            Run(1);
        return frames / 64.0f;
    }
};

TEST_F(PuppetAnimationTest, AnAttackLastsAsLongAsInTheSimulationWhateverItsClips) {
    auto& controller = Start(ConfigOf(
        LoopOf("Idle") + "," +
        MappingOf("Attack", R"("_scaleToSimulationSpeed": true, "_fitAllClipsInScale": true, "_intro": )" +
                                ClipOf(0.4f) + R"(, "_clip": )" + ClipOf(3))));
    struct Case {
        float speed;
        int32_t milliseconds;
        float seconds;
    };
    for (auto [speed, milliseconds, seconds] : {Case{1, 934, 1}, Case{0.5f, 934, 2}, Case{1, 100, 0.42f}}) {
        animator->AddSpeedModifier(speed, VisualModifierType::Chill);
        controller.Attack(DEFAULT_ABILITY, puppet, {milliseconds, 0});
        EXPECT_NEAR(SecondsUntilIdle(), seconds, 2 / 64.0f) << speed << " " << milliseconds;
        EXPECT_EQ(controller.GetLocalSpeed(), speed);
    }
    controller.Attack(SPECIAL_ABILITY, puppet, {934, 0});
    EXPECT_EQ(SecondsUntilIdle(), 0);
}

TEST_F(PuppetAnimationTest, ALungeMovesToTheTargetAndBack) {
    std::string marker = R"(, "events": [{"time": 0.25, "call": "TriggerVisualEvent", "int": 6}])";
    auto& controller = Start(ConfigOf(
        LoopOf("Idle") + "," +
        MappingOf("Attack", R"("_programmaticMovementZOffset": -0.5, "_intro": )" + ClipOf(0.5f, marker) +
                                R"(, "_clip": )" + ClipOf(0.5f) + R"(, "_outro": )" + ClipOf(0.25f))));
    puppet.SetPosition({1, 0, 2});
    controller.Attack(DEFAULT_ABILITY, puppet, {3, 0, 2}, {0, 0});
    EXPECT_NEAR(SecondsUntilIdle(), 2.5f, 0.05f);
    ASSERT_EQ(moves.size(), 2u);
    EXPECT_EQ(moves[0].Target, Vector3(3, 0, 1.5f));
    EXPECT_EQ(moves[0].TotalMovementDuration, 0.75f);
    EXPECT_EQ(moves[1].Target, Vector3(1, 0, 2));
}

TEST_F(PuppetAnimationTest, TheWalkClipFollowsTheUnitsSpeedAndStopsDuringAPause) {
    auto& controller =
        Start(ConfigOf(LoopOf("Idle") + "," +
                       LoopOf("Walk", R"(, "_scaleMoveAnimSpeedByData": true, "_authoredMoveSpeed": 20)")));
    const float& speed = model.Get<Engine::ClipPlayer>()->Speed;
    controller.SetMoveSpeed(30);
    controller.Walk();
    EXPECT_EQ(speed, 1.5f);
    controller.Pause();
    controller.SetGlobalAnimationSpeed(2);
    EXPECT_EQ(speed, 0);
    controller.Resume();
    EXPECT_EQ(speed, 3);
}

TEST_F(PuppetAnimationTest, AWalkWithoutSpeedIdlesUntilTheUnitMoves) {
    auto& controller = Start(ConfigOf(LoopOf("Idle") + "," + LoopOf("Walk")));
    controller.SetMoveSpeed(0);
    controller.Walk();
    EXPECT_TRUE(controller.IsInState(PuppetAnimationType::Idle));
    controller.SetMoveSpeed(450);
    EXPECT_TRUE(controller.IsInState(PuppetAnimationType::Walk));
    controller.Idle();
    controller.SetMoveSpeed(20);
    EXPECT_TRUE(controller.IsInState(PuppetAnimationType::Idle)) << "nobody asked it to walk";
}

TEST_F(PuppetAnimationTest, ABossWalksOffBeforeItsDeathEnds) {
    auto& controller = Start(ConfigOf(
        LoopOf("Walk", R"(, "_direction": "West")") + "," + LoopOf("Walk", R"(, "_flipXAxis": true)"),
        R"(, "BehaviourConfig": {"DefaultFacting": "West"},
             "BossAnimationConfig": {"IsBoss": true, "DefeatWalkSpeed": 1.5, "WalkTimeInSeconds": 2})"));
    controller.Die(puppet);
    Run(8, 0.25f);
    EXPECT_EQ(puppet.LocalPosition().x, 3);
    EXPECT_EQ(flips, 1);
    EXPECT_EQ(deaths, 0);
    Run(1, 0.25f);
    EXPECT_EQ(deaths, 1);
}

TEST_F(PuppetAnimationTest, AnAvatarFromThePoolIsNeitherArmingNorPausedNorTransformed) {
    SceneObject& moth = SceneObject::Create("moth", &puppet);
    auto config = ConfigOf(LoopOf("Idle") + "," + LoopOf("ArmingIdle"));
    auto& base = Start(
        config,
        {{ConfigOf(LoopOf("Walk"), R"(, "without": ["Idle"], "base": ")" + config->name + '"'), moth, 4}});
    base.StartArming();
    EXPECT_EQ(base.ActiveLeafName(), "AnimArmingIdleEast0");
    base.Pause();
    animator->Transform(4);
    EXPECT_TRUE(moth.IsActive() && !model.IsActive());
    EXPECT_EQ(animator->Controller().ActiveLeafName(), "AnimWalkEast0");

    animator->Stop();
    animator->ResetVisuals();
    animator->Start();
    EXPECT_TRUE(!moth.IsActive() && model.IsActive());
    EXPECT_EQ(base.ActiveLeafName(), "AnimIdleEast0");
    EXPECT_EQ(model.Get<Engine::ClipPlayer>()->Speed, 1);
}

TEST_F(PuppetAnimationTest, AHopEndsWhereItBeganEvenIfItIsInterrupted) {
    auto& controller =
        Start(ConfigOf(LoopOf("Idle") + "," + MappingOf("Attack", R"("_useProgrammaticAnimation": true,
        "_programmaticAnimation": {"AnimationLength": 0.5, "UseVerticalMovement": true,
            "VerticalMovement": {"Distance": 2, "NormalizedDistanceOverTime": [[0, 0], [1, 1]]}})")));
    controller.Attack(DEFAULT_ABILITY, puppet, {0, 0});
    Run(17);
    EXPECT_FLOAT_EQ(model.LocalPosition().y, 1);
    controller.Die(puppet);
    EXPECT_EQ(model.LocalPosition().y, 0);
    EXPECT_EQ(deaths, 1);
}

TEST_F(PuppetAnimationTest, JointsFollowTheirDriversWithinTheirRange) {
    auto figure = Engine::Assets::Load<Engine::Template>(AddTestAsset(R"({
      "children": [{"id": "head", "position": [9, 721, 0], "children": [{"id": "cap"}]}, {"id": "tail"}],
      "components": [
        {"type": "AnimDrivenJoints", "DrivenKey": [
          {"SrcObjectA": "head", "TargetObject": "head/cap", "RangeEnd": 2, "KeyB": [4, 5, 0, 0]},
          {"SrcObjectA": "nobody", "TargetObject": "head", "RangeEnd": 2}]},
        {"type": "AnimRemap", "sourceObject": ["@head", "@head"], "targetObject": ["@tail", "@cap"],
         "sourceXform": ["Position"], "targetXform": ["Scale"], "swizzle": [[1, 0, 0]],
         "multiplier": [[1, 2, 0]], "offset": [[-720, 0, 1]]} ]})"));
    SceneObject& made = *Instantiate(figure->Root());
    Engine::Step(0);
    EXPECT_EQ(made.Find("cap")->LocalPosition(), Vector3(4, 5));
    EXPECT_EQ(made.Find("tail")->LocalScale(), Vector3(1, 18, 1));
}

TEST(AnimationDirection, IgnoresHeight) {
    using enum AnimationDirection;
    for (auto [to, direction] : {std::pair{Vector3{0, 0, 1}, North},
                                 {{-1, 0, 0}, West},
                                 {{0, 5, 0}, East},
                                 {{-1, 0, -0.1f}, West},
                                 {{1, 0, -1}, SouthEast}})
        EXPECT_EQ(AnimationDirectionUtils::CalculateAnimationDirection({}, to), direction);
}

}  // namespace
}  // namespace Tallow
