#include "client/foundation/steps/DynamicParallelizer.h"

#include <algorithm>
#include <memory>

#include "client/foundation/util/StackTrace.h"

namespace Tallow::DynamicParallelizer {

namespace {

struct Run {
    std::vector<Step> steps;
    Larkhill::Callback<> onComplete;
    std::vector<bool> isStarted;
    size_t readyCount = 0;
};

// Starts the services that no longer wait for another one. A service may be ready before its Initialize
// returns, so this function may be called again while it runs.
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

// Merges the rows of a service that is listed twice: the service then waits for the services of both rows.
std::vector<Step> WithEachServiceOnce(const std::vector<Step>& rows) {
    std::vector<Step> steps;
    for (size_t i = 0; i < rows.size(); ++i) {
        const Step& row = rows[i];
        if (!row.service || std::ranges::count(row.waitsFor, nullptr) > 0)
            throw Larkhill::Exception("Null IInitializable at index: " + std::to_string(i));
        auto earlier = std::ranges::find(steps, row.service, &Step::service);
        if (earlier == steps.end())
            steps.push_back(row);
        else
            earlier->waitsFor.insert(earlier->waitsFor.end(), row.waitsFor.begin(), row.waitsFor.end());
    }
    return steps;
}

}  // namespace

void RunAll(std::vector<Step> steps, Larkhill::Callback<> onComplete) {
    steps = WithEachServiceOnce(steps);
    if (steps.empty()) return onComplete();
    size_t count = steps.size();
    StartThoseThatCan(
        std::make_shared<Run>(std::move(steps), std::move(onComplete), std::vector<bool>(count)));
}

}  // namespace Tallow::DynamicParallelizer
