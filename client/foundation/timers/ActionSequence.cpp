#include "client/foundation/timers/ActionSequence.h"

#include <memory>

#include "client/foundation/injection/Generation.h"
#include "engine/core/Frame.h"

namespace Tallow {

using Larkhill::Callback;

namespace {

// A running chain. The callback of the current step owns the chain, and the chain owns the steps.
struct ChainRun final : Larkhill::Object, Larkhill::ILifecycleAware, std::enable_shared_from_this<ChainRun> {
    // After a reset no step can end any more. Free the steps, or else a step that stores its callback would
    // keep the whole chain in memory for ever.
    void OnAppReset() override {
        Engine::Post([run = shared_from_this()] { run->steps.clear(); });
    }

    std::vector<Larkhill::Owned<IActionSequence>> steps;
    Callback<> onComplete;
    size_t next = 0;
};

void StartNext(const std::shared_ptr<ChainRun>& run) {
    if (run->next < run->steps.size()) {
        run->steps[run->next++]->Start([run] { StartNext(run); });
    } else {
        Engine::Post([run] {});  // keeps the steps alive for this frame, because they may still be running
        run->onComplete();
    }
}

}  // namespace

void ChainedActionSequence::Start(Callback<> onComplete) {
    auto run = std::make_shared<ChainRun>();
    run->steps = std::exchange(_steps, {});
    run->onComplete = std::move(onComplete);
    if (Larkhill::Generation* generation = Larkhill::Generation::Current()) generation->Register(*run);
    StartNext(run);
}

}  // namespace Tallow
