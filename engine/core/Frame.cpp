#include "engine/core/Frame.h"

#include <mutex>
#include <vector>

#include "engine/core/Lifecycle.h"
#include "engine/core/Log.h"
#include "engine/core/Routines.h"
#include "engine/core/Time.h"

namespace Engine {

namespace {

std::mutex inboxMutex;
std::vector<std::function<void()>> inbox;

void (*steps[])() = {[] {}, [] {}};

void EmptyInbox() {
    std::vector<std::function<void()>> actions;
    {
        std::lock_guard lock(inboxMutex);
        actions.swap(inbox);
    }
    for (auto& action : actions) {
        try {
            action();
        } catch (...) {
            Log::CurrentException("Posted action");
        }
    }
}

void Run(FrameStep step) {
    try {
        steps[static_cast<int>(step)]();
    } catch (...) {
        Log::CurrentException(step == FrameStep::Input ? "Input" : "Cameras");
    }
}

}  // namespace

void Step(float dt) {
    Lifecycle::Scope scope;
    Time::BeginFrame(dt);
    EmptyInbox();
    Run(FrameStep::Input);
    Lifecycle::RunStarts();
    Lifecycle::RunFrame(Time::Delta());
    RunningRoutine::RunAfterFrame();
    Lifecycle::RunStarts();
    Lifecycle::RunLateFrame();
    Lifecycle::RunStarts(true);
    Run(FrameStep::Cameras);
    RunningRoutine::RunEndOfFrame();
    Lifecycle::RunDestroys();
}

void Post(std::function<void()> action) {
    std::lock_guard lock(inboxMutex);
    inbox.push_back(std::move(action));
}

void SetFrameStep(FrameStep step, void (*run)()) { steps[static_cast<int>(step)] = run; }

}  // namespace Engine
