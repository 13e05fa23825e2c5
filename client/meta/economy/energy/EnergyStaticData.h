#pragma once

#include <string>
#include <vector>

#include "client/foundation/steps/IInitializable.h"

class EnergyDefinition;

namespace Tallow {

// The definition of an energy pool in the game data.
struct EnergyStaticData {
    explicit EnergyStaticData(const EnergyDefinition& definition);

    std::string EnergyType;
    int32_t SoftCap;  // the refill stops here, but purchases may exceed it
    int32_t AutoFillAmountPerTick, AutoFillSecondsPerTick;
    int32_t AdWatchEnergyAmount, AdWatchMaximum;
    std::string NameLocId, DescriptionLocId, Icon;
    int32_t DefaultEnergySpendAmount;
};

class EnergyStaticDataProvider final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Returns an empty list before Initialize.
    const std::vector<EnergyStaticData>& StaticEnergyData() const { return _pools; }

  private:
    std::vector<EnergyStaticData> _pools;
};

}  // namespace Tallow
