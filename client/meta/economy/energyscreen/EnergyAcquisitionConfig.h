#pragma once

#include <string>

namespace Tallow {

// Before you open the energy screen with "show_energy", pass this to IGlobalDataTransfer::GiveData.
struct EnergyAcquisitionConfig {
    std::string EnergyType;
    // Set this to true if the player has run out of energy. The screen then broadcasts what the player
    // chooses.
    bool FromOutOfEnergy = false;
};

}  // namespace Tallow
