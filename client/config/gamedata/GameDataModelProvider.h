#pragma once

#include <optional>
#include <vector>
#include "client/config/gamedata/GameDataModel.h"
#include "client/foundation/injection/Object.h"
#include "client/persistence/records/INewPlayerValues.h"

class DamageTypeDefinition;
class ThreatVectorDefinition;
class UnitDefinition;

namespace Tallow {

// Gives all features the game data, which does not change until the next boot. Until Publish has been called,
// every other function except IsReady throws.
class GameDataModelProvider final : public Larkhill::Object, public INewPlayerValues {
  public:
    bool IsReady() const { return _model.has_value(); }
    const GameDataModel& Model() const;
    void Publish(GameDataModel model) { _model = std::move(model); }

    const CompositeGameplayDatabase& GameplayDatabase() const;  // empty if there is no combat data
    const std::string& GameplayDatabaseVersion() const { return Model().Version; }

    const grovenova::NewPlayerConfig& GetNewPlayerConfig() const override;
    const grovenova::LivesConfig& GetLivesConfig() const override;

    const UnitDefinition* FindUnit(int32_t unitId) const;
    // Returns the damage type "none" for an unknown id.
    const DamageTypeDefinition& GetDamageTypeDefinition(int32_t damageTypeId) const;
    std::vector<const DamageTypeDefinition*> GetAllDamageTypeDefinitions() const;  // "none" comes first
    const ThreatVectorDefinition* GetThreatVectorDefinition(int32_t threatVectorId) const;

  private:
    std::optional<GameDataModel> _model;
};

}  // namespace Tallow
