#pragma once

#include <string>

namespace Tallow {

// Before you open the energy screen with "show_energy", pass this to IGlobalDataTransfer::GiveData.
struct EnergyAcquisitionConfig {
    std::string EnergyType;
    bool FromOutOfEnergy = false;  // true: the screen broadcasts the player's choice
};

}  // namespace Tallow
