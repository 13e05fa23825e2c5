/*
 * Runs a small state tree before entering, after entering and after clearing, and checks which
 * scene objects can be found.
 */
#include "client/debug/views/StateMachineVisualizer.h"

#include <gtest/gtest.h>

#include "client/gameflow/states/AbstractState.h"
#include "engine/core/Frame.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

struct NamedState final : AbstractState {
    explicit NamedState(const char* name) : name(name) {}
    std::string_view Name() const override { return name; }
    const char* name;
};

TEST(StateMachineVisualizer, MirrorsTheActiveStates) {
    NamedState root("Root"), idle("Idle"), busy("Busy");
    // Entering the root leads on to idle, while busy has no transition and stays inactive.
    root.RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, root.AddChild(idle));
    root.AddChild(busy);
    Engine::SceneObject& host = Engine::SceneObject::Create("Host");
    StateMachineVisualizer visualizer;
    visualizer.Visualize(root, host);
    EXPECT_FALSE(host.Find("Host-Root"));

    root.Enter();
    visualizer.Visualize(root, host);
    EXPECT_TRUE(host.Find("Host-Root-Idle"));
    EXPECT_FALSE(host.Find("Host-Root-Busy"));
    // Busy has an object too, although Find did not return it: inactive states are mirrored, not
    // left out.
    EXPECT_EQ(host.Find("Host-Root")->Children().size(), 2u);

    visualizer.Clear();
    // The destroyed objects are checked for only after the engine has taken a step.
    Engine::Step(0);
    EXPECT_TRUE(host.Children().empty());
    Engine::DestroyNow(host);
}

}  // namespace Tallow
