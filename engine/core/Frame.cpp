#include "engine/core/Frame.h"

#include <algorithm>
#include <mutex>
#include <utility>
#include <vector>

#include "engine/core/Lifecycle.h"
#include "engine/core/Log.h"
#include "engine/core/Routines.h"
#include "engine/core/Time.h"

namespace Engine {

namespace {

std::mutex inboxMutex;
std::vector<std::pair<uint64_t, std::function<void()>>> inbox;  // each action with its order

// Indexed by FrameStep.
constexpr const char* kStepNames[] = {"Input",  "Canvas sizes", "Pointer events",  "Tweens", "Clips",
                                      "Layout", "Cameras",      "Screen canvases", "Files"};
void (*steps[std::size(kStepNames)])() = {};

void EmptyInbox() {
    decltype(inbox) actions;
    {
        std::lock_guard lock(inboxMutex);
        actions.swap(inbox);
    }
    std::ranges::stable_sort(actions, {}, [](const auto& each) { return each.first; });
    for (auto& [order, action] : actions) {
        try {
            action();
        } catch (...) {
            Log::CurrentException("Posted action");
        }
    }
}

void Run(FrameStep step) {
    try {
        if (auto run = steps[static_cast<int>(step)]) run();
    } catch (...) {
        Log::CurrentException(kStepNames[static_cast<int>(step)]);
    }
}

}  // namespace

void Step(float dt, bool isDrawn) {
    Lifecycle::Scope scope;
    Time::BeginFrame(dt);
    EmptyInbox();
    Run(FrameStep::Input);
    Run(FrameStep::CanvasSizes);
    Run(FrameStep::PointerEvents);
    Lifecycle::RunStarts();
    Lifecycle::RunFrame(Time::Delta());
    RunningRoutine::RunAfterFrame();
    Run(FrameStep::Tweens);
    Run(FrameStep::Clips);
    Lifecycle::RunStarts();
    Lifecycle::RunLateFrame();
    Lifecycle::RunStarts(true);
    Run(FrameStep::CanvasSizes);
    Run(FrameStep::Layout);
    if (isDrawn) Run(FrameStep::Cameras);
    if (isDrawn) Run(FrameStep::ScreenCanvases);
    RunningRoutine::RunEndOfFrame();
    Lifecycle::RunDestroys();
    Run(FrameStep::Files);
}

void Post(std::function<void()> action, uint64_t order) {
    std::lock_guard lock(inboxMutex);
    inbox.emplace_back(order, std::move(action));
}

void SetFrameStep(FrameStep step, void (*run)()) { steps[static_cast<int>(step)] = run; }

}  // namespace Engine
