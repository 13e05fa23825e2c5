#pragma once

#include <memory>
#include <vector>

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Systems that are updated one after the other.
struct SimSystemGroup {
    std::vector<std::unique_ptr<SimSystem>> Members;

    void Update() {
        for (auto& system : Members)
            system->Update();
    }
};

}  // namespace TallowSimCoreLib::Systems
