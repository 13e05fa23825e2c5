#include <gmock/gmock.h>

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/ui/sequences/DisparateUISequenceController.h"

namespace Tallow {
namespace {

struct WaitingStep : Larkhill::Object, IUISequenceStep {
    WaitingStep(std::string& trace, char name) : trace(trace), name(name) {}
    void Begin(SequenceEnd end) override {
        trace += name;
        onEnd = end;
        isRunning = true;
    }
    void Skip() override {
        isRunning = false;
        onEnd.Report();
    }
    bool IsRunning() const override { return isRunning; }

    std::string& trace;
    char name;
    SequenceEnd onEnd;
    bool isRunning = false;
};

struct LateFrames : Larkhill::Object, IFrameEventNotifierSystem {};

struct Sequences : testing::Test, Larkhill::Object, ISequenceEnd {
    void SequenceEndCallback() override { trace += '.'; }

    std::string trace;
    WaitingStep a{trace, 'a'}, b{trace, 'b'}, c{trace, 'c'};
    UISequence sequence;
};

TEST_F(Sequences, PlayByAscendingPriorityAndBeginWithTheLatestStepOfEachPriority) {
    sequence.AddStep(&c, 3);
    sequence.AddStep(&a, 0);
    sequence.AddStep(&b, 0);
    for (int run = 0; run < 2; ++run) {
        trace.clear();
        sequence.Begin(this);
        EXPECT_THROW(sequence.Begin(this), std::logic_error);
        b.Skip();
        EXPECT_EQ(trace, "ba");
        a.Skip();
        c.Skip();
        EXPECT_EQ(trace, "bac.");
    }
}

TEST_F(Sequences, BeginAStepThatIsAddedLateOnceAndGoOnAfterARemoval) {
    sequence.AddStep(&a, 0);
    sequence.AddStep(&c, 9);
    sequence.Begin(this);
    sequence.AddStep(&b, 5);
    b.Skip();
    sequence.RemoveStep(&a);
    EXPECT_EQ(trace, "abc");
    EXPECT_FALSE(a.IsRunning());
}

TEST_F(Sequences, RunTheRemainingCallbacksWhenSkippedEvenIfACallbackDropsTheSequence) {
    std::shared_ptr<UISequence> built;
    built = UISequenceBuilder()
                .AppendCallback([&] { trace += '1'; })
                .AppendStep(&a)
                .AppendCallback([&] { trace += '2', built = nullptr; })
                .Build();
    built->Begin(this);
    built->Skip();
    EXPECT_EQ(trace, "1a2.");
}

TEST_F(Sequences, WithANameBeginInTheLateFrameAndSkipDestroyedSteps) {
    Larkhill::Injector& injector = Larkhill::Boot([](Larkhill::TestModule& module) {
        module.BindInterfaceFromTo<IFrameEventNotifierSystem, LateFrames>();
        module.BindConcreteType<DisparateUISequenceController>();
    });
    auto& controller = *injector.Get<DisparateUISequenceController>();
    auto& lateFrame = injector.Get<IFrameEventNotifierSystem>()->OnLateUpdate;
    auto doomed = std::make_unique<WaitingStep>(trace, 'd');

    controller.Enqueue({"intro", 3}, &a, true);
    controller.Enqueue({"intro", 2}, &b, true);
    controller.Enqueue({"intro", 1}, UISequenceBuilder().AppendStep(doomed.get()).Build(), true);
    controller.Enqueue({"intro", 4}, &c, false);
    controller.Cancel(&b);
    lateFrame();
    EXPECT_EQ(trace, "cd");
    doomed = nullptr;
    lateFrame();
    a.Skip();
    lateFrame();
    EXPECT_EQ(trace, "cda");
}

TEST_F(Sequences, GoOnAfterAStepThatThrows) {
    const auto built =
        UISequenceBuilder().AppendCallback([] { throw std::runtime_error("broken"); }).AppendStep(&a).Build();
    built->Begin(this);
    a.Skip();
    EXPECT_EQ(trace, "a.");
}

}  // namespace
}  // namespace Tallow
