/*
 * Passes killed plants, and changes in the layout of the plants, on to the bonus controller.
 */
#include "sim/core/bonuses/BonusSystems.h"

#include "sim/core/bonuses/BonusController.h"
#include "simcore/components/ScoringComponent.proto.h"

namespace TallowSimCoreLib::Systems {

void PlantKilledBonusSystem::Update(GameEntity& plant) { BonusController::HandlePlantKilled(context, plant); }

void ScoreBonusSystem::Update() {
    auto& scoring = context.Unique<ScoringComponent>();
    if (!scoring.ShouldCheckMovedUnits()) return;
    BonusController::HandleUpdateWhenUnitsMoved(context);
    // Cleared after the check, so a request made during the check is dropped too.
    scoring.SetShouldCheckMovedUnits(false);
}

}  // namespace TallowSimCoreLib::Systems
