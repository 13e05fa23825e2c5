#pragma once

#include <vector>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// Initializes each service as soon as the services that it waits for are ready:
//
//     DynamicParallelizer::RunAll(
//         {
//             {_client},
//             {_translations, {_client}},
//             {_assets, {_client, _translations}},
//         },
//         std::move(onInitialized));
namespace DynamicParallelizer {

struct Step {
    IInitializable* service;
    std::vector<IInitializable*> waitsFor = {};
};

// Services that can start at the same time start in the order of `steps`. A service never starts if it waits
// for a service that is not in `steps`. A service that is listed twice starts once. If any service is null,
// this throws before it starts anything.
void RunAll(std::vector<Step> steps, Larkhill::Callback<> onComplete);

}  // namespace DynamicParallelizer

}  // namespace Tallow
