#include <random>

#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"

namespace Engine {
namespace {

// Does random things to the scene within its hooks, and checks that each hook comes only when it may.
struct Mischief : Component {
    static inline std::minstd_rand random;
    static inline int depth = 0;
    static inline int calls = 0;

    enum { New, Creating, Created } stage = New;
    bool isOn = false, hasStarted = false, isGone = false;

    static int Roll(int sides) { return int(random() >> 8) % sides; }

    static Mischief* Pick() {
        std::vector<Mischief*> all = Scene::GetAll<Mischief>(Include::Inactive);
        return all.empty() ? nullptr : all[Roll(all.size())];
    }

    static void DoSomething() {
        Mischief *picked = Pick(), *other = Pick();
        if (!picked) return;
        SceneObject& object = picked->Object();
        try {
            switch (Roll(9)) {
                case 0:
                case 1:
                    return object.SetActive(!object.IsSwitchedOn());
                case 2:
                    return picked->SetEnabled(!picked->Enabled());
                case 3:
                    return DestroyNow(object);
                case 4:
                    return Destroy(object);
                case 5:
                    return object.SetParent(&other->Object());
                case 6:
                    if (SceneObject::Roots().size() < 20) Instantiate(object, nullptr, Roll(2));
                    return;
                case 7:
                    object.Add<Mischief>();
                    return;
                case 8:
                    return object.SetSiblingIndex(Roll(3));
            }
        } catch (const std::logic_error&) {
            // An object can't go below itself, and nothing can be added to a destroyed object.
        }
    }

    void Act() {
        ++calls;
        if (depth > 4 || Roll(4)) return;
        ++depth;
        DoSomething();
        --depth;
    }

    void OnCreating() override {
        EXPECT_TRUE(stage == New && Object().IsActive() && !isGone);
        stage = Creating;
        Act();
    }
    void OnCreated() override {
        EXPECT_TRUE(stage == Creating && Object().IsActive() && !isGone);
        stage = Created;
        Act();
    }
    void OnEnabled() override {
        EXPECT_TRUE(stage == Created && !isOn && IsActive() && !isGone);
        isOn = true;
        StartRoutine(ActInEachFrame());
        Act();
    }
    Routine ActInEachFrame() {
        for (;;) {
            EXPECT_TRUE(isOn && IsActive() && !isGone);
            Act();
            co_await NextFrame();
        }
    }
    void OnStart() override {
        EXPECT_TRUE(isOn && !hasStarted && IsActive() && !isGone);
        hasStarted = true;
        Act();
    }
    void OnFrame(float) override {
        EXPECT_TRUE(isOn && hasStarted && IsActive() && !isGone);
        Act();
    }
    void OnLateFrame() override {
        EXPECT_TRUE(isOn && hasStarted && IsActive() && !isGone);
        Act();
    }
    void OnDisabled() override {
        EXPECT_TRUE(isOn && !isGone);
        isOn = false;
        Act();
    }
    void OnDestroyed() override {
        EXPECT_TRUE(stage == Created && !isOn && !isGone);
        isGone = true;
        Act();
    }
    void OnParentChanged() override { Act(); }
    void OnChildrenChanged() override { Act(); }
};

struct LifecycleOrderTest : SceneTest {};

TEST_F(LifecycleOrderTest, HoldsWhateverHooksDo) {
    for (int seed = 1; seed <= 300 && !HasFailure(); ++seed) {
        Mischief::random.seed(seed);
        Mischief::depth = 99;
        for (int i = 0; i < 6; ++i)
            SceneObject::Create(std::to_string(i), nullptr, Mischief::Roll(2)).Add<Mischief>();
        Mischief::depth = 0;
        for (int frame = 0; frame < 20; ++frame) {
            Mischief::DoSomething();
            Step(0.1f);
            for (const Mischief* each : Scene::GetAll<Mischief>(Include::Inactive))
                EXPECT_EQ(each->isOn, each->IsActive());
        }
        while (!SceneObject::Roots().empty())
            DestroyNow(*SceneObject::Roots().front());
        EXPECT_FALSE(HasFailure()) << "with seed " << seed;
    }
    EXPECT_GT(Mischief::calls, 1000);
}

}  // namespace
}  // namespace Engine
