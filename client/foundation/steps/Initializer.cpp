/*
 * Runs steps that call back when they are ready, and counts these calls in a shared Group. Chain
 * starts the next step from the callback of the previous one; Parallel starts all and lets each
 * callback check whether it was the last. Start wraps each Initialize call and registers the
 * service for the reset at the next soft reboot.
 */
#include "client/foundation/steps/Initializer.h"

#include <fmt/format.h>

#include <memory>

#include "client/foundation/injection/Generation.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/StackTrace.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace Tallow::Initializer {

namespace {

void CheckSteps(const Steps& steps) {
    for (size_t i = 0; i < steps.size(); ++i)
        if (!steps[i]) throw Larkhill::Exception("Null IInitializable at index: " + std::to_string(i));
}

void Start(IInitializable& step, Larkhill::Callback<> onInitialized) {
    try {
        step.Initialize(std::move(onInitialized));
    } catch (...) {
        TallowLog::Error(LogCategory::System,
                         "No failedCallback to invoke, halt. Reason was " + Engine::Log::DescribeException());
        throw;
    }
    // Comes after Initialize, so services are registered in the order in which these calls return.
    // If a calls back at once in the chain {a, b}, b starts inside a's Initialize and is
    // registered before a.
    auto* service = dynamic_cast<Larkhill::Object*>(&step);
    if (Larkhill::Generation* generation = Larkhill::Generation::Current(); generation && service)
        generation->RegisterForOrderedReset(*service);
}

// The state of a call of Chain or Parallel whose steps are still running. The callbacks of the steps own this
// object.
struct Group {
    Steps steps;
    Larkhill::Callback<> onSuccess;
    size_t readyCount = 0;
};

// Returns the callback that a step calls when it is ready. That callback then calls `goOn`. If `goOn` throws,
// the callback logs the name of the step.
Larkhill::Callback<> WhenReady(const std::shared_ptr<Group>& group, IInitializable& step,
                               void (*goOn)(const std::shared_ptr<Group>&)) {
    return [group, goOn, type = &typeid(step)] {
        // Kept for the log, because `goOn` can raise the count through further steps before it
        // throws. It counts ready steps from 1 and need not match the position in `steps`.
        const size_t readyCount = ++group->readyCount;
        try {
            goOn(group);
        } catch (...) {
            TallowLog::Error(
                LogCategory::System,
                fmt::format("Exception in InstanceInitialized() at index:{}: ({}) {}", readyCount,
                            Engine::TypeName(*type), Engine::Log::DescribeException()));
            throw;
        }
    };
}

void StartNext(const std::shared_ptr<Group>& chain) {
    // The count is also the index of the next step. An empty chain ends here at once.
    if (chain->readyCount == chain->steps.size()) return chain->onSuccess();
    IInitializable& step = *chain->steps[chain->readyCount];
    Start(step, WhenReady(chain, step, StartNext));
}

void EndIfAllAreReady(const std::shared_ptr<Group>& group) {
    if (group->readyCount == group->steps.size()) group->onSuccess();
}

}  // namespace

void Chain(const Steps& steps, Larkhill::Callback<> onSuccess) {
    CheckSteps(steps);
    StartNext(std::make_shared<Group>(steps, std::move(onSuccess)));
}

void Parallel(const Steps& steps, Larkhill::Callback<> onSuccess) {
    CheckSteps(steps);
    // Without steps, no callback would ever come to end the group.
    if (steps.empty()) return onSuccess();
    auto group = std::make_shared<Group>(steps, std::move(onSuccess));
    for (IInitializable* step : steps)
        Start(*step, WhenReady(group, *step, EndIfAllAreReady));
}

}  // namespace Tallow::Initializer
