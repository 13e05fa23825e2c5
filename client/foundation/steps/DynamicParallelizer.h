#pragma once

#include <vector>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// Initializes services as soon as those that they wait for are ready:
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

// Those that become ready to start together do so in the order of the table. One that waits for what is not
// in the table never starts. One that is listed twice starts once; a null one throws before any starts.
void RunAll(std::vector<Step> steps, Larkhill::Callback<> onComplete);

}  // namespace DynamicParallelizer

}  // namespace Tallow
