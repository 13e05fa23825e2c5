#include "sim/core/combat/DamageTypeDatabase.h"

#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "sim/core/targeting/FactionUtils.h"
#include "simcore/components/DamageTypeComponent.proto.h"

namespace TallowSimCoreLib::Game {

void DamageTypeDatabase::SetData(const DamageTypesConfig& config) {
    _percents.clear();
    for (const DamageTypeDefinition& type : config.DamageTypes()) {
        _percents[{type.Id(), type.StrongAgainstDamageTypeId()}] = config.StrongAgainstPercentModifier();
        _percents[{type.Id(), type.WeakAgainstDamageTypeId()}] = config.WeakAgainstPercentModifier();
    }
}

int32_t DamageTypeDatabase::GetPercentModifier(const GameEntity& source, const GameEntity& target) const {
    if (FactionUtils::AreSameFaction(source, target)) return 100;
    return GetPercentModifier(source.Get<DamageTypeComponent>().Id(), target.Get<DamageTypeComponent>().Id());
}

int32_t DamageTypeDatabase::GetPercentModifier(int32_t sourceDamageTypeId, int32_t targetDamageTypeId) const {
    const auto percent = _percents.find({sourceDamageTypeId, targetDamageTypeId});
    return percent != _percents.end() ? percent->second : 100;
}

}  // namespace TallowSimCoreLib::Game
