/*
 * Checks timers, delayed actions, timeouts and action chains by stepping the engine frame by
 * frame. The fixture boots the classes with a stubbed server clock and battle state. Commands
 * append letters to `log`, and Frame moves the time, runs one step and returns the letters written
 * since the last call, so an expected "ab" tells both what ran and in which order. Tests can also
 * move `now` by themselves, to set the clocks apart from the engine's time.
 */
#include <gtest/gtest.h>

#include <string>

#include "client/foundation/frame/DefaultRoutineCreator.h"
#include "client/foundation/frame/FrameEventNotifierSystem.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/foundation/timers/ActionSequence.h"
#include "client/foundation/timers/TimeoutUtility.h"
#include "client/foundation/timers/TimerManager.h"
#include "engine/core/Frame.h"
#include "engine/core/Time.h"
#include "engine/fields/FieldList.h"

namespace Tallow {
namespace {

using namespace Larkhill;

// All clocks of a test show this time.
DateTime now;

class TestServerClock final : public Object, public IServerClock {
  public:
    DateTime Now() const override { return now; }
    DateTime ServerTimeAtLastServerCall() const override { return now; }
    void SetServerTimeAtLastServerCall(DateTime) override {}
    int64_t ToTimestampSeconds() const override { return 0; }
};
class Battle final : public Object, public IBattleState {
  public:
    bool IsInBattle() const override { return isInBattle; }
    bool isInBattle = false;
};

class TimersTest : public testing::Test {
  protected:
    TimersTest() {
        // `now` is global and keeps its value between tests, so each test has to start it anew.
        now = DateTime::Of({2026, 1, 1});
        Injector& injector = Boot([](TestModule& m) {
            m.BindInterfaceFromTo<IFrameEventNotifierSystem, FrameEventNotifierSystem>();
            m.BindInterfaceFromTo<RoutineCreator, DefaultRoutineCreator>();
            m.BindInterfaceFromTo<IServerClock, TestServerClock>();
            m.BindConcreteType<MutableTimeProvider>();
            // The shared binding gives the fixture the same object that the manager sees as its
            // battle state, so that setting `isInBattle` reaches the timers.
            m.BindInterfaceFromTo<IBattleState, Battle>().AndShareBindingWith<Battle>();
            m.BindInterfaceFromTo<ITimerManager, TimerManager>().AndShareBindingWith<TimerManager>();
            m.BindInterfaceFromTo<ITimeoutUtility, TimeoutUtility>();
            m.BindConcreteType<ActionDelayer>();
        });
        // The manager subscribes to the frame updates in here; without this call its timers would
        // never fire.
        injector.Get<TimerManager>()->Initialize({});
        injector.Get<ActionDelayer>()->Initialize({});
        timers = injector.Get<ITimerManager>();
        battle = injector.Get<Battle>();
        delayer = injector.Get<ActionDelayer>();
        timeouts = injector.Get<ITimeoutUtility>();
    }

    Callback<> Say(char what) {
        return [this, what] { log += what; };
    }

    // Runs a frame that begins this many milliseconds after the last one, and returns the letters of the
    // timers that have fired.
    std::string Frame(int milliseconds) {
        // The time moves before the step, because the timers compare their targets with it during
        // the step.
        now = now + TimeSpan::FromMilliseconds(milliseconds);
        Engine::Step(static_cast<float>(milliseconds) / 1000);
        return std::exchange(log, "");
    }

    std::string log;
    ITimerManager* timers;
    Battle* battle;
    ActionDelayer* delayer;
    ITimeoutUtility* timeouts;
};

TEST_F(TimersTest, FireAfterTheirTargetTimesInTheRightOrder) {
    TimerRequest cancelled = timers->AddTimer(now, Say('x'));
    timers->AddTimer(now + TimeSpan::FromSeconds(2), Say('c'));
    timers->AddTimer(now + TimeSpan::FromSeconds(1), Say('a'));
    timers->AddTimer(now + TimeSpan::FromSeconds(1), Say('b'));
    cancelled.Cancel();
    // After exactly 1000 ms the targets of a and b equal the time, and a timer is due only when
    // its target is past. One more millisecond fires both, in the order in which they were added.
    EXPECT_EQ(Frame(1000), "");
    EXPECT_EQ(Frame(1), "ab");
    EXPECT_EQ(Frame(5000), "c");
    EXPECT_FALSE(timers->RemoveTimer(cancelled));
}

TEST_F(TimersTest, MayCancelAddAndThrowWhileTheyFire) {
    TimerRequest other;
    // By the time this runs, b is already in the queue's current timers, and cancelling takes it
    // out of them. d goes to the added timers, which are merged at the next check, so it waits a
    // frame although its target is long past. The queue logs the exception and goes on with c.
    timers->AddTimer(now, [&] {
        log += 'a';
        other.Cancel();
        timers->AddTimer(now - TimeSpan::FromSeconds(9), Say('d'));
        throw std::runtime_error("alarm");
    });
    other = timers->AddTimer(now, Say('b'));
    timers->AddTimer(now, Say('c'));
    EXPECT_EQ(Frame(1), "ac");
    EXPECT_EQ(Frame(1), "d");
    EXPECT_EQ(Frame(1), "");
}

TEST_F(TimersTest, WaitForTheEndOfABattleAndThenForEachOther) {
    battle->isInBattle = true;
    for (auto [seconds, name] : {std::pair{3, 'c'}, {1, 'a'}, {2, 'b'}, {2, 'B'}})
        timers->AddTimer(now + TimeSpan::FromSeconds(seconds), Say(name));
    timers->AddNonDeferrableTimer(now, Say('!'));
    EXPECT_EQ(Frame(5000), "!");
    EXPECT_EQ(Frame(5000), "");
    battle->isInBattle = false;
    // The battle ends and a is released at 10,010 ms, which blocks the next release up to and
    // including 10,510 ms. At 10,511 ms b and B go together because their targets are equal, and c
    // has to wait until after 11,011 ms.
    EXPECT_EQ(Frame(10), "a");
    EXPECT_EQ(Frame(500), "");
    EXPECT_EQ(Frame(1), "bB");
    EXPECT_EQ(Frame(499), "");
    EXPECT_EQ(Frame(2), "c");
}

TEST_F(TimersTest, OnTheClockThatCheatsMoveObeyTheSameRules) {
    battle->isInBattle = true;
    // This timer is in the mutable queue, so the cancellation has to get past the search of the
    // other queue.
    timers->AddMutableTimer(now, Say('x')).Cancel();
    timers->AddMutableTimer(now, Say('b'));
    timers->AddMutableNonDeferrableTimer(now, Say('a'));
    EXPECT_EQ(Frame(1), "a");
    battle->isInBattle = false;
    EXPECT_EQ(Frame(1), "b");
}

TEST_F(TimersTest, AllFireOnceTheClockHasBeenTurnedBack) {
    const auto turnBack = [](int seconds) { now = now - TimeSpan::FromSeconds(seconds); };
    timers->AddTimer(now + TimeSpan::FromSeconds(120), Say('a'));
    timers->AddTimer(now + TimeSpan::FromSeconds(20), Say('b'));
    EXPECT_EQ(Frame(10'000), "");
    // The last check was at 10 s and the next is at about -20 s. That is 30 s back, within the
    // minute that counts as a correction.
    turnBack(30);
    EXPECT_EQ(Frame(1), "") << "a correction";
    turnBack(86'400);
    // Both fire long before their targets, yet still sorted by them: 20 s before 120 s.
    EXPECT_EQ(Frame(1), "ba");

    battle->isInBattle = true;
    for (char name : {'c', 'd'})
        timers->AddTimer(now + TimeSpan::FromSeconds(name - 'b'), Say(name));
    EXPECT_EQ(Frame(5000), "");
    battle->isInBattle = false;
    // Both timers were deferred in the battle. Releasing c sets the next release half a second
    // ahead, and turning the clock back must clear it, or d would wait for a day.
    EXPECT_EQ(Frame(1), "c");
    turnBack(86'400);
    EXPECT_EQ(Frame(1), "d") << "no pause lasts a day";
}

TEST_F(TimersTest, DelayedActionsFollowTheTimeOfTheGame) {
    delayer->DelayAction(Say('a'), 0.5f);
    delayer->DelayAction([] { throw std::runtime_error("late"); }, 0.5f);
    delayer->DelayAction(Say('b'), 0.5f);
    EXPECT_EQ(Frame(250), "");
    // The two frames add up to exactly the delay of 0.5 s, and that isn't enough yet.
    EXPECT_EQ(Frame(250), "");
    Engine::Time::SetScale(0);
    EXPECT_EQ(Frame(250), "");
    Engine::Time::SetScale(1);
    // The frame at scale 0 didn't count. The actions are expected in the reverse of the order in
    // which they were added, and the one that throws between them must not stop the other.
    EXPECT_EQ(Frame(250), "ba");
    delayer->DelayAction(Say('c'), 0);
    EXPECT_EQ(Frame(1), "c");
}

TEST_F(TimersTest, TimeoutsFireOnceUnlessTheyAreStopped) {
    Engine::RoutineHandle stopped = timeouts->StartTimeout(TimeSpan::FromSeconds(1), Say('x'));
    timeouts->StartTimeout(TimeSpan::FromSeconds(1), Say('a'));
    // Only the clocks jump here. Timeouts measure the engine's real time, which moves with the
    // steps: 990 ms, then 1010 ms.
    now = now + TimeSpan::FromSeconds(3600);  // the game was in the background
    EXPECT_EQ(Frame(990), "");
    stopped.Stop();
    EXPECT_EQ(Frame(20), "a");
    EXPECT_EQ(Frame(1000), "");
}

TEST_F(TimersTest, AChainOfActionsOutlivesItsObject) {
    // Declared outside the block, because the second step stores its completion here and the test
    // calls it after the chain object is gone.
    Callback<> second;
    {
        ChainedActionSequence chain;
        auto addStep = [&](SimpleActionSequence::Action action) {
            chain.AddStep(New<SimpleActionSequence>(std::move(action)));
        };
        addStep([&](Callback<> onComplete) { log += 'a', onComplete(); });
        addStep([&](Callback<> onComplete) { log += 'b', second = std::move(onComplete); });
        addStep([&](Callback<> onComplete) { log += 'c', onComplete(), log += 'd'; });
        chain.Start(Say('.'));
    }
    EXPECT_EQ(Frame(1), "ab");
    second();
    // The last step's completion runs the chain's own callback before it returns, so the point
    // comes before d.
    EXPECT_EQ(Frame(1), "c.d");
}

TEST_F(TimersTest, AChainThatIsCutOffByAResetIsFreed) {
    auto kept = std::make_shared<Callback<>>();
    const std::weak_ptr<Callback<>> watch = kept;
    struct Waiting final : Object, IActionSequence {
        explicit Waiting(std::shared_ptr<Callback<>> kept) : kept(std::move(kept)) {}
        void Start(Callback<> onComplete) override { *kept = std::move(onComplete); }
        std::shared_ptr<Callback<>> kept;
    };
    ChainedActionSequence chain;
    // The step becomes the sole owner of `kept`, in which it stores its completion without ever
    // calling it. So `watch` expires only if the reset frees the step, even though `chain` is
    // still in scope.
    chain.AddStep(New<Waiting>(std::move(kept)));
    chain.Start(Say('.'));
    Generation::Current()->Reset();
    EXPECT_EQ(Frame(1), "");
    EXPECT_TRUE(watch.expired());
}

TEST_F(TimersTest, NothingIsDeferredWithoutABattleState) {
    TimerQueue queue;
    // The queue is used directly, because the fixture's manager has a battle state.
    queue.Add(1, now, Say('a'), true);
    queue.FireThoseDue(now + TimeSpan::FromSeconds(1), nullptr);
    EXPECT_EQ(log, "a");
}

}  // namespace
}  // namespace Tallow
