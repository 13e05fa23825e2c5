#include "engine/anim/Tweens.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/ui/CanvasGroup.h"

namespace Engine {
namespace {

struct TweenTest : SceneTest {
    SceneObject& object = SceneObject::Create("pot");
    std::string heard;

    float X() const { return object.LocalPosition().x; }
    Tween MoveTo(float x, float seconds) {
        return Tweens::LocalMove(object, {x, 0}, seconds).SetEase(Ease::Linear);
    }
    auto Say(const char* word) {
        return [this, word] { heard += word; };
    }
};

TEST(Ease, FollowsPennersCurves) {
    struct Case {
        Ease ease;
        float t, eased;
    };
    for (auto [ease, t, eased] :
         {Case{Ease::Unset, 0.5f, 0.75f}, Case{Ease::InCubic, 0.5f, 0.125f},
          Case{Ease::InOutQuad, 0.75f, 0.875f}, Case{Ease::OutExpo, 0.5f, 0.96875f},
          Case{Ease::OutBack, 0.58f, 1.1f}, Case{Ease::OutBounce, 0.5f, 0.765625f},
          Case{Ease::InOutSine, 0.25f, 0.14645f}, Case{Ease::OutElastic, 1, 1}, Case{Ease::InExpo, 0, 0}})
        EXPECT_NEAR(Eased(ease, t), eased, 1e-3) << static_cast<int>(ease);
    EXPECT_NEAR(Eased(Ease::OutElastic, 0.15f, 1), 1.3536f, 1e-3);
}

TEST_F(TweenTest, ReadsItsStartValueAfterTheDelayAndRunsWhileItsOwnerIsInactive) {
    Tween tween = MoveTo(10, 1).SetDelay(0.5f).OnStart(Say("start ")).OnComplete(Say("end"));
    Step(0.25f);
    object.SetLocalPosition({2, 0});
    object.SetActive(false);
    Step(0.75f);
    EXPECT_FLOAT_EQ(X(), 6);
    for (int frame = 0; frame < 15; ++frame)
        Step(1 / 30.0f);
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(heard, "start end");
    EXPECT_FALSE(tween.IsAlive());
    tween.Restart();
    EXPECT_EQ(X(), 10);
}

TEST_F(TweenTest, WithoutADurationEndsInItsFirstStep) {
    MoveTo(3, -1).SetLoops(Tween::kForever).OnComplete(Say("end"));
    EXPECT_EQ(X(), 0);
    Step(0);
    EXPECT_EQ(X(), 3);
    EXPECT_EQ(heard, "end");
}

TEST_F(TweenTest, AKeptTweenReplaysWithItsDelay) {
    Tween tween = MoveTo(4, 1).SetDelay(1).KeepForReplay().OnComplete(Say("end ")).Pause();
    Step(5);
    EXPECT_EQ(X(), 0);
    tween.Complete();
    EXPECT_EQ(X(), 4);
    tween.Restart();
    Step(1.5f);
    EXPECT_FLOAT_EQ(X(), 2);
    Step(1);
    EXPECT_EQ(heard, "end end ");
    EXPECT_TRUE(tween.IsAlive());
}

TEST_F(TweenTest, ASequenceCompletedWithoutCallbacksSetsAllEndValues) {
    auto& group = object.Add<CanvasGroup>();
    Sequence(object)
        .Append(MoveTo(5, 1))
        .AppendCallback(Say("call"))
        .Append(Tweens::Fade(group, 0.25f, 1))
        .OnComplete(Say("end"))
        .Complete(false);
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(group.Alpha, 0.25f);
    Step(3);
    EXPECT_EQ(heard, "");
}

TEST_F(TweenTest, ALoopingSequenceLosesNoCallInALongFrame) {
    Sequence(object)
        .Append(MoveTo(2, 0.5f))
        .AppendCallback(Say("x"))
        .Append(MoveTo(6, 0.5f))
        .SetLoops(Tween::kForever);
    Step(2.25f);
    EXPECT_EQ(heard, "xx");
    EXPECT_FLOAT_EQ(X(), 1);
    Step(0.5f);
    EXPECT_FLOAT_EQ(X(), 4);
}

TEST_F(TweenTest, AYoyoLoopRunsBackToTheStartValue) {
    MoveTo(4, 1).SetLoops(2, Loop::Yoyo);
    Step(1.25f);
    EXPECT_FLOAT_EQ(X(), 3);
    Step(1);
    EXPECT_EQ(X(), 0);
}

TEST_F(TweenTest, CallbacksMayDestroyOwnersAndKillAndStartTweens) {
    SceneObject& other = SceneObject::Create("other");
    Tween victim;
    Sequence(object)
        .AppendCallback([&] {
            victim.Kill();
            Tweens::Scale(other, 2, 0);
            DestroyNow(object);
        })
        .Append(MoveTo(1, 1))
        .OnComplete(Say("end"));
    victim = Tweens::LocalMoveY(other, 1, 1);
    Step(2);
    EXPECT_EQ(other.LocalScale().x, 1);
    Step(0);
    EXPECT_EQ(other.LocalScale().x, 2);
    EXPECT_EQ(other.LocalPosition().y, 0);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(Tween::AliveCount(), 0);
}

TEST_F(TweenTest, MayBeCompletedByItsOwnUpdateCallback) {
    Tween tween = MoveTo(10, 1).OnComplete(Say("end"));
    int updates = 0;
    tween.OnUpdate([&] {
        if (++updates < 100 && X() > 4) tween.Complete();
    });
    Step(0.5f);
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(updates, 2);
    EXPECT_EQ(heard, "end");
}

TEST_F(TweenTest, DoesNotStartOnAnObjectThatWasDestroyedEarlierInTheFrame) {
    Lifecycle::Scope frame;
    DestroyNow(object);
    EXPECT_FALSE(MoveTo(1, 1).IsAlive());
    EXPECT_FALSE(Sequence(object).IsAlive());
    EXPECT_FALSE(Tweens::PunchScale(object, {1, 1}, 1).IsAlive());
}

TEST_F(TweenTest, JumpsTurnsAndShakesEndWhereTheyShould) {
    Tweens::Jump(object, {4, 0}, 2, 1, 1);
    Tweens::Turn(object, {0, 0, 900}, 1).SetEase(Ease::Linear);
    Tweens::PunchScale(object, {1, 1}, 1);
    Step(0.5f);
    EXPECT_EQ(object.Position(), Vector3(2, 2));
    EXPECT_NEAR(object.Rotation().EulerAngles().z, 90, 0.01);
    Step(0.5f);
    Tweens::Shake(object, {1, 1}, 1);
    Step(0.3f);
    EXPECT_NE(object.Position(), Vector3(4, 0));
    Step(1);
    EXPECT_EQ(object.Position(), Vector3(4, 0));
    EXPECT_EQ(object.LocalScale(), Vector3(1, 1, 1));
}

}  // namespace
}  // namespace Engine
