#include "client/foundation/steps/DynamicParallelizer.h"

#include <algorithm>
#include <memory>

namespace Tallow::DynamicParallelizer {

namespace {

struct Run {
    std::vector<Step> steps;
    Larkhill::Callback<> onComplete;
    std::vector<bool> isStarted;
    size_t readyCount = 0;
};

// A step may be ready before its Initialize returns, and then starts others from in there.
void StartThoseThatCan(const std::shared_ptr<Run>& run) {
    for (size_t i = 0; i < run->steps.size(); ++i) {
        if (run->isStarted[i] || !run->steps[i].waitsFor.empty()) continue;
        run->isStarted[i] = true;
        IInitializable* service = run->steps[i].service;
        service->Initialize([run, service] {
            for (Step& other : run->steps)
                std::erase(other.waitsFor, service);
            if (++run->readyCount == run->steps.size())
                run->onComplete();
            else
                StartThoseThatCan(run);
        });
    }
}

}  // namespace

void RunAll(std::vector<Step> steps, Larkhill::Callback<> onComplete) {
    if (steps.empty()) return onComplete();
    size_t count = steps.size();
    StartThoseThatCan(
        std::make_shared<Run>(std::move(steps), std::move(onComplete), std::vector<bool>(count)));
}

}  // namespace Tallow::DynamicParallelizer
