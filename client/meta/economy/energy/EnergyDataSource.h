#pragma once

#include "client/foundation/events/Event.h"
#include "client/meta/economy/energy/EnergyServerDataModel.h"
#include "client/network/responses/GameApiResponseParser.h"
#include "shared/dto/EnergyDTO.proto.h"

namespace Tallow {

// Has a model for each energy pool in the game data. Initialize creates them. Unlike other data sources, this
// one announces a change at once.
class EnergyDataSource final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    Larkhill::Event<> EnergyDataUpdated;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    const std::vector<EnergyServerDataModel>& EnergyList() const { return _pools; }
    const EnergyServerDataModel* TryGetEnergyByEnergyType(std::string_view energyType) const;

    void ParseEnergyDto(const EnergyDTO& energy);  // ignores an empty message
    void ParseEnergyStatuses(const google::protobuf::RepeatedPtrField<EnergyStatus>& statuses);

  private:
    const EnergyStaticDataProvider* _staticDataProvider = nullptr;
    std::vector<EnergyServerDataModel> _pools;
};

class EnergyGameStateParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

  public:
    void ParseGameState(const ::GameState& state) override;

  private:
    EnergyDataSource* _energyDataSource = nullptr;
};

}  // namespace Tallow
