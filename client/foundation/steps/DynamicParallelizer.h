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

// Services that can start at the same time start in the order of the table. A service that waits for one that
// is not in the table never starts. A service that is listed twice starts once. A null service throws before
// any other starts.
void RunAll(std::vector<Step> steps, Larkhill::Callback<> onComplete);

}  // namespace DynamicParallelizer

}  // namespace Tallow
