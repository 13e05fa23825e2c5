#include "client/foundation/timers/ActionSequence.h"

#include <memory>

#include "engine/core/Frame.h"

namespace Tallow {

using Larkhill::Callback;

namespace {

struct Run {
    std::vector<Larkhill::Owned<IActionSequence>> steps;
    Callback<> onComplete;
    size_t next = 0;
};

void StartNext(const std::shared_ptr<Run>& run) {
    if (run->next < run->steps.size()) {
        run->steps[run->next++]->Start([run] { StartNext(run); });
    } else {
        Engine::Post(
            [run] {});  // the steps stay for this frame: they may not be through with their callbacks
        run->onComplete();
    }
}

}  // namespace

void ChainedActionSequence::Start(Callback<> onComplete) {
    StartNext(std::make_shared<Run>(std::exchange(_steps, {}), std::move(onComplete)));
}

}  // namespace Tallow
