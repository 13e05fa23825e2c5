#include "client/meta/economy/energy/EnergyStaticData.h"

#include <algorithm>

#include "client/foundation/text/Unicode.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/EnergyConfig.proto.h"

namespace Tallow {

EnergyStaticData::EnergyStaticData(const EnergyDefinition& definition)
    : EnergyType(definition.EnergyType()),
      SoftCap(definition.SoftCap()),
      AutoFillAmountPerTick(definition.AutoRefillQuantity()),
      AutoFillSecondsPerTick(definition.AutoRefillDuration()),
      AdWatchEnergyAmount(definition.AdsWatch().UnitsGrantedPerAdsWatch()),
      AdWatchMaximum(definition.AdsWatch().AdsWatchLimitPerDay()),
      NameLocId("ENERGY_NAME_" + Vantor::Text::Unicode::ToUpper(EnergyType)),
      DescriptionLocId("ENERGY_DESCRIPTION_" + Vantor::Text::Unicode::ToUpper(EnergyType)),
      Icon("atlas.currencies.icon_energy_" + EnergyType),
      DefaultEnergySpendAmount(definition.DefaultEnergySpend().Units()) {
    std::ranges::transform(Icon, Icon.begin(), [](unsigned char letter) { return std::tolower(letter); });
}

void EnergyStaticDataProvider::Initialize(Larkhill::Callback<> onInitialized) {
    for (const EnergyDefinition& definition : MetaContent::Get().EnergyConfig().EnergyDefinition())
        _pools.emplace_back(definition);
    onInitialized();
}

}  // namespace Tallow
