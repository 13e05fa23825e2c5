#include "client/meta/economy/energy/EnergyDataSource.h"

#include "client/foundation/log/TallowLog.h"
#include "shared/dto/gamestate/energy/EnergyGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace Tallow {
namespace {

auto* FindPool(auto& pools, std::string_view energyType) {
    const auto found = std::ranges::find_if(
        pools, [&](const auto& pool) { return pool.StaticData.EnergyType == energyType; });
    return found == pools.end() ? nullptr : &*found;
}

}  // namespace

INJECT_FIELDS(EnergyDataSource, Larkhill::Object, _staticDataProvider)

void EnergyDataSource::Initialize(Larkhill::Callback<> onInitialized) {
    for (const EnergyStaticData& staticData : _staticDataProvider->StaticEnergyData())
        _pools.emplace_back(staticData);
    onInitialized();
}

const EnergyServerDataModel* EnergyDataSource::TryGetEnergyByEnergyType(std::string_view energyType) const {
    return FindPool(_pools, energyType);
}

void EnergyDataSource::ParseEnergyDto(const EnergyDTO& energy) {
    if (!energy.EnergyStatus().empty()) ParseEnergyStatuses(energy.EnergyStatus());
}

void EnergyDataSource::ParseEnergyStatuses(const google::protobuf::RepeatedPtrField<EnergyStatus>& statuses) {
    for (const EnergyStatus& status : statuses) {
        if (EnergyServerDataModel* pool = FindPool(_pools, status.EnergyType()))
            pool->UpdateEnergyData(status);
        else
            TallowLog::Error(LogCategory::Gameplay,
                             "No static energy defined for " + status.EnergyType() + "!");
    }
    EnergyDataUpdated();
}

INJECT_FIELDS(EnergyGameStateParser, Larkhill::Object, _energyDataSource)

void EnergyGameStateParser::ParseGameState(const ::GameState& state) {
    _energyDataSource->ParseEnergyStatuses(state.EnergyGameState().EnergyStatus());
}

}  // namespace Tallow
