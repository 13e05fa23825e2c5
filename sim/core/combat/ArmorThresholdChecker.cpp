#include "sim/core/combat/ArmorThresholdChecker.h"

#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/MaterialChanger.h"
#include "sim/core/runtime/MathUtil.h"
#include "simcore/components/ArmorThresholdComponent.proto.h"

namespace TallowSimCoreLib::Game {

void ArmorThresholdChecker::CheckThreshold(GameContext& context, GameEntity& entity) {
    const auto* threshold = entity.Find<ArmorThresholdComponent>();
    if (threshold == nullptr) return;

    const StatValue armor = ArmorExtensions::CalculateCombinedValue(entity);
    const bool isArmored = MathUtil::GetPercent(armor.Current, armor.Max) > threshold->Percent();
    MaterialChanger::ChangeMaterial(
        context, entity, isArmored ? threshold->ArmoredMaterial() : threshold->UnarmoredMaterial());
}

}  // namespace TallowSimCoreLib::Game
