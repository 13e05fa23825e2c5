#include "client/config/gamedata/GameDataModelProvider.h"

#include <stdexcept>
#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "combat/schemas/shared/ThreatVectorDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "playerInventory/schemas/shared/LivesConfig.proto.h"
#include "playerInventory/schemas/shared/NewPlayerConfig.proto.h"
#include "sim/database/CombatData.h"

namespace Tallow {

namespace {

const DamageTypeDefinition& DefaultDamageType() {
    static const DamageTypeDefinition none = [] {
        DamageTypeDefinition type;
        type.SetAlias("none");
        type.SetStrongAgainstDamageTypeId(-1);
        type.SetWeakAgainstDamageTypeId(-1);
        return type;
    }();
    return none;
}

}  // namespace

const GameDataModel& GameDataModelProvider::Model() const {
    if (!_model)
        throw std::logic_error(
            "GameData has not been initialized yet. Probable initialization dependency issue.");
    return *_model;
}

const CompositeGameplayDatabase& GameDataModelProvider::GameplayDatabase() const {
    return Model().CombatData ? Model().CombatData->Database()
                              : CompositeGameplayDatabase::default_instance();
}

const grovenova::NewPlayerConfig& GameDataModelProvider::GetNewPlayerConfig() const {
    return Model().NewPlayerConfig ? *Model().NewPlayerConfig
                                   : grovenova::NewPlayerConfig::default_instance();
}

const grovenova::LivesConfig& GameDataModelProvider::GetLivesConfig() const {
    return Model().LivesConfig ? *Model().LivesConfig : grovenova::LivesConfig::default_instance();
}

const UnitDefinition* GameDataModelProvider::FindUnit(int32_t unitId) const {
    return Model().CombatData ? Model().CombatData->Tables().Units.Find(unitId) : nullptr;
}

const DamageTypeDefinition& GameDataModelProvider::GetDamageTypeDefinition(int32_t damageTypeId) const {
    const DamageTypeDefinition* type =
        Model().CombatData ? Model().CombatData->Tables().DamageTypes.Find(damageTypeId) : nullptr;
    return type ? *type : DefaultDamageType();
}

std::vector<const DamageTypeDefinition*> GameDataModelProvider::GetAllDamageTypeDefinitions() const {
    std::vector types{&DefaultDamageType()};
    for (const DamageTypeDefinition& type : GameplayDatabase().DamageTypes().DamageTypes())
        types.push_back(&type);
    return types;
}

const ThreatVectorDefinition* GameDataModelProvider::GetThreatVectorDefinition(int32_t threatVectorId) const {
    return Model().CombatData ? Model().CombatData->Tables().ThreatVectors.Find(threatVectorId) : nullptr;
}

}  // namespace Tallow
