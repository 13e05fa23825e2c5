#pragma once

#include <string>
#include <vector>

#include "client/foundation/steps/IInitializable.h"

class EnergyDefinition;

namespace Tallow {

// What the game data says of one pool of energy.
struct EnergyStaticData {
    explicit EnergyStaticData(const EnergyDefinition& definition);

    std::string EnergyType;
    int32_t SoftCap;  // the refill stops here; purchases go beyond
    int32_t AutoFillAmountPerTick, AutoFillSecondsPerTick;
    int32_t AdWatchEnergyAmount, AdWatchMaximum;
    std::string NameLocId, DescriptionLocId, Icon;
    int32_t DefaultEnergySpendAmount;
};

class EnergyStaticDataProvider final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Empty until it is initialised.
    const std::vector<EnergyStaticData>& StaticEnergyData() const { return _pools; }

  private:
    std::vector<EnergyStaticData> _pools;
};

}  // namespace Tallow
