/*
 * Checks in which order Initializer and DynamicParallelizer start, finish and reset services. Each
 * Step writes its letter to a shared log when it starts or is reset, and Done writes a dot. A test
 * makes slow steps ready by calling `ready`, and reads the log with Log(), which also empties it.
 */
#include <gmock/gmock.h>

#include <string>

#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/log/Log_testing.h"
#include "client/foundation/steps/DynamicParallelizer.h"
#include "client/foundation/steps/Initializer.h"
#include "client/foundation/util/StackTrace.h"

namespace Tallow {
namespace {

using namespace Larkhill;

std::string log;

// A service that becomes ready at once if `isQuick` is true, and otherwise when the test calls `ready`.
class Step final : public Object, public IInitializable, public ILifecycleAware {
  public:
    explicit Step(char name, bool isQuick = false) : _name(name), _isQuick(isQuick) {}
    void Initialize(Callback<> onInitialized) override {
        log += _name;
        ready = std::move(onInitialized);
        if (_isQuick) ready();
    }
    void OnAppReset() override { log += _name; }
    Callback<> ready;

  private:
    char _name;
    bool _isQuick;
};

std::string Log() { return std::exchange(log, ""); }

void Done() { log += '.'; }

TEST(Initializer, ChainsStartEachStepWhenThePreviousStepIsReady) {
    Step a('a', true), b('b'), c('c', true);
    Initializer::Chain({&a, &b, &c}, Done);
    EXPECT_EQ(Log(), "ab");
    b.ready();
    EXPECT_EQ(Log(), "c.");
    Initializer::Chain({}, Done);
    EXPECT_EQ(Log(), ".");
    EXPECT_THROW(Initializer::Chain({&a, nullptr}, Done), Exception);
    EXPECT_EQ(Log(), "");
}

TEST(Initializer, ParallelGroupsWaitUntilAllStepsAreReady) {
    Step a('a'), b('b', true), c('c');
    Initializer::Parallel({&a, &b, &c}, Done);
    EXPECT_EQ(Log(), "abc");
    c.ready();
    EXPECT_EQ(Log(), "");
    a.ready();
    EXPECT_EQ(Log(), ".");
}

TEST(Initializer, AFailureAfterAStepIsLoggedAndReachesThatStep) {
    for (auto run : {Initializer::Chain, Initializer::Parallel}) {
        std::vector<std::string> errors;
        LoggedErrorCollector collector{errors};
        Step a('a', true), b('b');
        run({&a, &b}, [] { throw Exception("broken"); });
        EXPECT_THROW(b.ready(), Exception);
        // The index is 2 because `b` is the second step to get ready. The dots in the pattern
        // stand for the parentheses, which a regular expression would read as a group.
        EXPECT_THAT(errors,
                    testing::ElementsAre(testing::ContainsRegex("Initialized.. at index:2: .*Step.*broken")));
        EXPECT_EQ(Log(), "ab");
    }
}

TEST(Initializer, TheLastInitializedServiceIsResetFirst) {
    // Start registers services for the reset only if there is a current generation, so this test
    // needs a Boot.
    Boot([](TestModule&) {});
    Step a('a'), b('b'), c('c', true);
    Initializer::Parallel({&a, &b}, Done);
    Initializer::Chain({&c}, Done);
    Log();
    Generation::Current()->Reset();
    EXPECT_EQ(Log(), "cba");
}

TEST(DynamicParallelizer, StartsStepsAsSoonAsTheyCan) {
    Step a('a'), b('b'), c('c'), d('d', true);
    DynamicParallelizer::RunAll({{&c, {&a, &b}}, {&b, {&a}}, {&d, {&a}}, {&a}}, Done);
    EXPECT_EQ(Log(), "a");
    a.ready();
    // `b` and `d` start in the order of their rows. `c` comes first in the list but still waits
    // for `b`.
    EXPECT_EQ(Log(), "bd");
    b.ready();
    EXPECT_EQ(Log(), "c");
    c.ready();
    EXPECT_EQ(Log(), ".");
}

TEST(DynamicParallelizer, AStepThatIsReadyAtOnceStartsTheStepsThatWaitForIt) {
    Step a('a', true), b('b', true), c('c', true), d('d', true);
    DynamicParallelizer::RunAll({{&a}, {&b}, {&c, {&a}}, {&d}}, Done);
    EXPECT_EQ(Log(), "abcd.");
    // `b` is ready inside its Initialize, and the nested pass begins again at the first row, so
    // `c` starts before `a`.
    DynamicParallelizer::RunAll({{&c, {&b}}, {&b}, {&a}}, Done);
    EXPECT_EQ(Log(), "bca.");
    // Each waits for the other, so neither starts and Done is not called.
    DynamicParallelizer::RunAll({{&a, {&b}}, {&b, {&a}}}, Done);
    EXPECT_EQ(Log(), "");
}

TEST(DynamicParallelizer, StartsARepeatedStepOnceAndRefusesANullStep) {
    Step a('a', true), b('b', true);
    // The two rows of `a` become one that waits for `b`.
    DynamicParallelizer::RunAll({{&a}, {&b}, {&a, {&b}}}, Done);
    EXPECT_EQ(Log(), "ba.");
    EXPECT_THROW(DynamicParallelizer::RunAll({{&a}, {nullptr}}, Done), Exception);
    EXPECT_EQ(Log(), "");
}

}  // namespace
}  // namespace Tallow
