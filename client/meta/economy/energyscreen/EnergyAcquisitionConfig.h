#pragma once

#include <string>

namespace Tallow {

// Whoever opens the energy screen ("show_energy") first gives this to the IGlobalDataTransfer.
struct EnergyAcquisitionConfig {
    std::string EnergyType;
    bool FromOutOfEnergy = false;  // then the screen broadcasts what the player chose
};

}  // namespace Tallow
