#include <gtest/gtest.h>

#include <string>
#include <thread>

#include "client/foundation/frame/DefaultRoutineCreator.h"
#include "client/foundation/frame/FrameEventNotifierSystem.h"
#include "client/foundation/frame/MainThreadActionRouter.h"
#include "client/foundation/injection/Boot_testing.h"
#include "engine/core/Frame.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Input.h"

namespace Tallow {
namespace {

using namespace Larkhill;

std::string log;

std::string Log() { return std::exchange(log, ""); }

Callback<> Say(const char* text) {
    return [text] { log += text; };
}

void BootFrames(TestModule& m) {
    m.BindInterfaceFromTo<IFrameEventNotifierSystem, FrameEventNotifierSystem>();
    m.BindInterfaceFromTo<RoutineCreator, DefaultRoutineCreator>();
    m.BindInterfaceFromTo<IMainThreadActionRouter, MainThreadActionRouter>()
        .AndShareBindingWith<IInitializable>();
}

class Listener final : public Object {
  public:
    void OnUpdate() { log += "update "; }
    void OnLateUpdate() { log += "late "; }
    void OnPaused(bool paused) { log += paused ? "paused " : "resumed "; }
    void Fail() { throw std::runtime_error("oops"); }
};

TEST(Frame, RunsItsPartsInOrder) {
    Injector& injector = Boot(BootFrames);
    auto* frames = injector.Get<IFrameEventNotifierSystem>();
    auto* router = injector.Get<IMainThreadActionRouter>();
    auto* routines = injector.Get<RoutineCreator>();
    injector.Get<IInitializable>()->Initialize({});
    Engine::Step(0);

    Listener listener;
    // The exception must not stop the next listener.
    Subscribe<&Listener::Fail>(frames->OnLateUpdate, &listener);
    Subscribe<&Listener::OnLateUpdate>(frames->OnLateUpdate, &listener);
    Subscribe<&Listener::Fail>(frames->OnUpdated, &listener);
    Subscribe<&Listener::OnUpdate>(frames->OnUpdated, &listener);
    Subscribe<&Listener::OnPaused>(frames->OnApplicationPaused, &listener);
    routines->DelayActionEndOfFrame(Say("end "));
    routines->DelayActionOneFrame(Say("routine "));
    std::thread([&] { router->RunActionOnMainThread(Say("routed ")); }).join();
    router->RunActionOnMainThread(Say("at once "));
    Engine::Input::Post({Engine::InputEvent::Kind::Paused});
    Engine::Step(0.1f);
    EXPECT_EQ(Log(), "at once routed paused update routine late end ");
}

TEST(MainThreadActionRouter, KeepsActionsThatComeBeforeItsInitialization) {
    Injector& injector = Boot(BootFrames);
    auto* router = injector.Get<IMainThreadActionRouter>();
    router->RunActionOnMainThread([] { throw std::runtime_error("oops"); });
    router->RunActionOnMainThread(Say("kept "));
    Engine::Step(0);
    EXPECT_EQ(Log(), "");
    injector.Get<IInitializable>()->Initialize(Say("ready "));
    EXPECT_EQ(Log(), "kept ready ");
}

TEST(Frame, AResetDropsAllPendingActions) {
    Injector& injector = Boot(BootFrames);
    auto* router = injector.Get<IMainThreadActionRouter>();
    auto* routines = injector.Get<RoutineCreator>();
    auto* frames = injector.Get<IFrameEventNotifierSystem>();
    injector.Get<IInitializable>()->Initialize({});
    Listener listener;
    Subscribe<&Listener::OnUpdate>(frames->OnUpdated, &listener);
    Engine::Step(0);
    EXPECT_EQ(Log(), "update ");

    routines->DelayAction(Say("delayed "), 0.1f);
    std::thread([&] { router->RunActionOnMainThread(Say("early ")); }).join();
    Generation::Current()->Reset();
    std::thread([&] { router->RunActionOnMainThread(Say("late ")); }).join();
    router->RunActionOnMainThread(Say("late "));
    routines->DelayActionOneFrame(Say("late "));
    for (int i = 0; i < 3; ++i)
        Engine::Step(0.1f);
    EXPECT_EQ(Log(), "");
}

}  // namespace
}  // namespace Tallow
