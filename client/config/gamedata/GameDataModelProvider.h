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

// Where all features find the game data. What it gives stays as it is until the next boot. All but IsReady
// throw before the boot has loaded it.
class GameDataModelProvider final : public Larkhill::Object, public INewPlayerValues {
  public:
    bool IsReady() const { return _model.has_value(); }
    const GameDataModel& Model() const;
    void Publish(GameDataModel model) { _model = std::move(model); }

    const CompositeGameplayDatabase& GameplayDatabase() const;  // empty without a combat part
    const std::string& GameplayDatabaseVersion() const { return Model().Version; }

    const grovenova::NewPlayerConfig& GetNewPlayerConfig() const override;
    const grovenova::LivesConfig& GetLivesConfig() const override;

    const UnitDefinition* FindUnit(int32_t unitId) const;
    const DamageTypeDefinition& GetDamageTypeDefinition(int32_t damageTypeId) const;  // "none" if unknown
    std::vector<const DamageTypeDefinition*> GetAllDamageTypeDefinitions() const;     // "none" first
    const ThreatVectorDefinition* GetThreatVectorDefinition(int32_t threatVectorId) const;

  private:
    std::optional<GameDataModel> _model;
};

}  // namespace Tallow
