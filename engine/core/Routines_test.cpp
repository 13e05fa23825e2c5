/*
 * Checks when routines go on, how they end and what becomes of their exceptions. Each test starts
 * routines on `owner`, runs frames with Steps and compares the frame numbers that Mark has noted.
 * The routines get the test as a parameter instead of a capture, because a coroutine keeps its
 * parameters but not the lambda object, which is often a temporary that is gone after the first
 * wait.
 */
#include "engine/core/Scene_testing.h"
#include "engine/core/Time.h"
#include "engine/fields/FieldList.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Owner : Component {};

struct RoutinesTest : SceneTest {
    Owner& owner = SceneObject::Create("owner").Add<Owner>();
    std::vector<int> marks;
    int frame = 0;  // how many frames the test has run

    void Mark() { marks.push_back(frame); }
    void Steps(int count) {
        for (int i = 0; i < count; ++i) {
            // Counted before the step, so marks made in the first step are 1, and 0 means during
            // StartRoutine.
            ++frame;
            Step(0.1f);
        }
    }
};

// The 0.3 s begin in frame 1 and take three steps of 0.1 s, up to frame 4. The first EndOfFrame
// still comes in frame 4, the second in 5. Seconds(0) then waits until frame 6.
TEST_F(RoutinesTest, WaitsForFramesAndForGameTime) {
    owner.StartRoutine([](RoutinesTest& test) -> Routine {
        test.Mark();
        co_await NextFrame();
        test.Mark();
        co_await Seconds(0.3f);
        test.Mark();
        co_await EndOfFrame();
        test.Mark();
        co_await EndOfFrame();
        test.Mark();
        co_await Seconds(0);
        test.Mark();
    }(*this));
    Steps(8);
    EXPECT_THAT(marks, ElementsAre(0, 1, 4, 4, 5, 6));
}

// Five steps at scale 0 add no game time. The sixth adds 0.2 s at scale 2, which is the whole
// wait.
TEST_F(RoutinesTest, SecondsStandStillWithGameTime) {
    owner.StartRoutine([](RoutinesTest& test) -> Routine {
        co_await Seconds(0.2f);
        test.Mark();
    }(*this));
    Time::SetScale(0);
    Steps(5);
    Time::SetScale(2);
    Steps(2);
    Time::SetScale(1);
    EXPECT_THAT(marks, ElementsAre(6));
}

// All four marks fall into frame 1: Inner's, Outer's after it, the lambda's, and Outer's last one.
// Neither the start nor the end of an awaited routine costs a frame.
TEST_F(RoutinesTest, GoesOnAtOnceWhenAnAwaitedRoutineEnds) {
    struct Nested {
        static Routine Inner(RoutinesTest& test) {
            co_await NextFrame();
            test.Mark();
        }
        static Routine Outer(RoutinesTest& test) {
            co_await Inner(test);
            test.Mark();
            co_await [](RoutinesTest& test) -> Routine {
                test.Mark();
                co_return;
            }(test);
            test.Mark();
        }
    };
    RoutineHandle handle = owner.StartRoutine(Nested::Outer(*this));
    EXPECT_TRUE(handle.IsRunning());
    Steps(2);
    EXPECT_THAT(marks, ElementsAre(1, 1, 1, 1));
    EXPECT_FALSE(handle.IsRunning());
}

// The cases share one fixture, so each ends by clearing the marks and switching the component and
// its object on again.
TEST_F(RoutinesTest, EndsWhenItIsStoppedOrItsComponentIsDisabled) {
    auto forever = [](RoutinesTest& test, std::shared_ptr<int>) -> Routine {
        for (;;) {
            co_await NextFrame();
            test.Mark();
        }
    };
    struct {
        const char* name;
        std::function<void(RoutineHandle)> end;
    } const cases[] = {
        {"stopped", [&](RoutineHandle handle) { handle.Stop(); }},
        {"all stopped", [&](RoutineHandle) { owner.StopRoutines(); }},
        {"disabled", [&](RoutineHandle) { owner.SetEnabled(false); }},
        {"deactivated", [&](RoutineHandle) { owner.Object().SetActive(false); }},
    };
    for (const auto& [name, end] : cases) {
        auto held = std::make_shared<int>();
        RoutineHandle handle = owner.StartRoutine(forever(*this, held));
        Steps(1);
        end(handle);
        EXPECT_FALSE(handle.IsRunning()) << name;
        // The coroutine holds the second shared_ptr as its parameter. A count of 1 therefore shows
        // that the coroutine itself was destroyed, not just marked as ended.
        EXPECT_EQ(held.use_count(), 1) << name << ": what the routine holds is released";
        Steps(1);
        EXPECT_EQ(marks.size(), 1) << name;
        marks.clear();
        owner.SetEnabled(true);
        owner.Object().SetActive(true);
    }
}

// The body must not run at all, not even the part before a first wait.
TEST_F(RoutinesTest, DoesNotRunOnAnInactiveComponent) {
    owner.SetEnabled(false);
    EXPECT_FALSE(owner
                     .StartRoutine([](RoutinesTest& test) -> Routine {
                         test.Mark();
                         co_return;
                     }(*this))
                     .IsRunning());
    EXPECT_TRUE(marks.empty());
}

// The routine is stopped while it executes, so it still reaches its next co_await and marks frame
// 1, but is never resumed from there.
TEST_F(RoutinesTest, MayDisableItsOwnComponent) {
    owner.StartRoutine([](RoutinesTest& test) -> Routine {
        co_await NextFrame();
        test.owner.SetEnabled(false);
        test.Mark();
        co_await NextFrame();
        test.Mark();
    }(*this));
    Steps(3);
    EXPECT_THAT(marks, ElementsAre(1));
}

TEST_F(RoutinesTest, MayDestroyItsOwnObject) {
    bool wentOn = false;
    owner.StartRoutine([](RoutinesTest& test, bool& wentOn) -> Routine {
        DestroyNow(test.owner.Object());
        wentOn = test.owner.Object().Name() == "owner";  // the memory isn't freed while the routine runs
        co_await NextFrame();
        test.Mark();
    }(*this, wentOn));
    Steps(2);
    EXPECT_TRUE(wentOn);
    EXPECT_TRUE(marks.empty());
}

// Two routines fail alike. Nothing awaits the first, so its exception is logged. The second one's
// is rethrown at the co_await and caught there, so `errors` holds one entry only.
TEST_F(RoutinesTest, AnExceptionEndsARoutineAndReachesTheRoutineThatAwaitsIt) {
    auto failing = []() -> Routine {
        co_await NextFrame();
        throw std::runtime_error("no water");
    };
    owner.StartRoutine(failing());
    owner.StartRoutine([](RoutinesTest& test, Routine awaited) -> Routine {
        try {
            co_await std::move(awaited);
        } catch (const std::runtime_error&) {
            test.Mark();
        }
    }(*this, failing()));
    Steps(1);
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("Owner on owner: no water")));
    EXPECT_THAT(marks, ElementsAre(1));
}

}  // namespace
}  // namespace Engine
