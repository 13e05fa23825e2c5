#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::vector<std::string> calls;

std::vector<std::string> TakeCalls() { return std::exchange(calls, {}); }

// Records calls of the hooks below, with the object's name, in `calls`. Then runs the function that a test
// has put into `during` for this hook.
struct Witness : Component {
    std::map<std::string, std::function<void()>> during;

    void Note(const std::string& hook) {
        calls.push_back(Object().Name() + " " + hook);
        if (auto found = during.find(hook); found != during.end()) found->second();
    }

    void OnCreating() override { Note("creating"); }
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStart() override { Note("start"); }
    void OnFrame(float) override { Note("frame"); }
    void OnLateFrame() override { Note("late"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
};

class LifecycleTest : public SceneTest {
  protected:
    LifecycleTest() { calls.clear(); }

    SceneObject& parent = SceneObject::Create("parent", nullptr, false);
    SceneObject& child = SceneObject::Create("child", &parent);
    Witness& onParent = parent.Add<Witness>();
    Witness& onChild = child.Add<Witness>();
};

TEST_F(LifecycleTest, SetActiveCreatesTheWholeTreeAndThenEnablesIt) {
    EXPECT_THAT(TakeCalls(), IsEmpty());
    parent.SetActive(true);
    EXPECT_THAT(TakeCalls(), ElementsAre("parent creating", "child creating", "parent created",
                                         "child created", "parent enabled", "child enabled"));
    parent.SetActive(false);
    parent.SetActive(true);
    EXPECT_THAT(TakeCalls(),
                ElementsAre("parent disabled", "child disabled", "parent enabled", "child enabled"));
}

TEST_F(LifecycleTest, AFrameRunsItsHooksInOrder) {
    parent.SetActive(true);
    TakeCalls();
    SetFrameStep(FrameStep::Input, [] { calls.push_back("input"); });
    SetFrameStep(FrameStep::Cameras, [] { calls.push_back("cameras"); });
    Post([] { calls.push_back("posted"); });
    onChild.StartRoutine([]() -> Routine {
        co_await NextFrame();
        calls.push_back("routine");
        co_await EndOfFrame();
        calls.push_back("end of frame");
    }());
    Destroy(parent);

    Step(0.1f);
    EXPECT_THAT(TakeCalls(),
                ElementsAre("posted", "input", "parent start", "child start", "parent frame", "child frame",
                            "routine", "parent late", "child late", "cameras", "end of frame",
                            "parent disabled", "child disabled", "parent destroyed", "child destroyed"));
    SetFrameStep(FrameStep::Input, [] {});
    SetFrameStep(FrameStep::Cameras, [] {});
}

TEST_F(LifecycleTest, OnCreatedMayDeactivateAChildBeforeItsTurn) {
    onParent.during["created"] = [&] { child.SetActive(false); };
    parent.SetActive(true);
    EXPECT_THAT(TakeCalls(),
                ElementsAre("parent creating", "child creating", "parent created", "parent enabled"));

    child.SetActive(true);
    EXPECT_THAT(TakeCalls(), ElementsAre("child created", "child enabled"));
}

TEST_F(LifecycleTest, ADisabledComponentIsCreatedButNeitherEnabledNorStarted) {
    onChild.SetEnabled(false);
    parent.SetActive(true);
    Step(0.1f);
    EXPECT_THAT(TakeCalls(),
                ElementsAre("parent creating", "child creating", "parent created", "child created",
                            "parent enabled", "parent start", "parent frame", "parent late"));
    onChild.SetEnabled(true);
    Step(0.1f);
    EXPECT_THAT(TakeCalls(), ElementsAre("child enabled", "child start", "parent frame", "child frame",
                                         "parent late", "child late"));
}

TEST_F(LifecycleTest, AnObjectActivatedInTheLateFrameStartsBeforeItIsDrawn) {
    onParent.during["late"] = [&] {
        child.SetActive(true);
        onParent.during.clear();
    };
    child.SetActive(false);
    parent.SetActive(true);
    TakeCalls();
    Step(0.1f);
    EXPECT_THAT(TakeCalls(), ElementsAre("parent start", "parent frame", "parent late", "child creating",
                                         "child created", "child enabled", "child start", "child late"));
}

TEST_F(LifecycleTest, OnDestroyedRunsOnlyAfterOnCreated) {
    DestroyNow(parent);
    EXPECT_THAT(TakeCalls(), IsEmpty());
}

TEST_F(LifecycleTest, ARefToADestroyedObjectIsNullAlsoThroughAnInterface) {
    struct Speaker {
        virtual ~Speaker() = default;
        virtual int Speak() = 0;
    };
    struct Parrot : Component, Speaker {
        int Speak() override { return 7; }
    };
    Ref<SceneObject> object = child;
    Ref<Speaker> speaker = child.Add<Parrot>();
    EXPECT_EQ(speaker->Speak(), 7);

    Destroy(parent);
    EXPECT_TRUE(object && speaker);
    Step(0.1f);
    EXPECT_FALSE(object || speaker);
    EXPECT_THROW(speaker->Speak(), std::logic_error);

    // A new component gets the slot of the destroyed one, but the old Ref doesn't point to it.
    SceneObject::Create("next").Add<Parrot>();
    EXPECT_FALSE(object || speaker);
}

TEST_F(LifecycleTest, HooksMayDestroyTheirOwnTree) {
    parent.SetActive(true);
    Ref<SceneObject> object = parent;
    onChild.during["frame"] = [&] {
        DestroyNow(parent);
        DestroyNow(parent);
        EXPECT_FALSE(object);
    };
    TakeCalls();
    Step(0.1f);
    EXPECT_THAT(TakeCalls(),
                ElementsAre("parent start", "child start", "parent frame", "child frame", "parent disabled",
                            "child disabled", "parent destroyed", "child destroyed"));
}

TEST_F(LifecycleTest, AFailingHookIsLoggedAndTheOtherHooksStillRun) {
    onParent.during["created"] = [] { throw std::runtime_error("no soil"); };
    parent.SetActive(true);
    EXPECT_THAT(calls, testing::Contains("child created"));
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("Witness.OnCreated on parent: no soil")));
}

struct Last : Witness {
    static constexpr int FrameOrder = 1;
};
struct First : Witness {
    static constexpr int FrameOrder = -1;
};

TEST_F(LifecycleTest, TypesGetTheirFrameHooksInTheirFrameOrder) {
    SceneObject::Create("last").Add<Last>();
    parent.SetActive(true);
    SceneObject::Create("first").Add<First>();
    Step(0.1f);
    TakeCalls();
    Step(0.1f);
    EXPECT_THAT(TakeCalls(), ElementsAre("first frame", "parent frame", "child frame", "last frame",
                                         "first late", "parent late", "child late", "last late"));
}

}  // namespace
}  // namespace Engine
