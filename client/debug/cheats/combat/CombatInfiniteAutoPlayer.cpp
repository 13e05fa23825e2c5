/*
 * Fills the board step by step, with at most one plant and one zombie per update. StartAutoPlay
 * copies the usable or overridden unit ids into the Candidates of each side and requests their
 * assets. Update waits in the Loading phase until the loader is idle, then draws from these lists.
 * A draw that fails, because the unit is not loaded or the plant cannot be placed on the cell, is
 * dropped, and a later update tries again with new random values.
 */
#include "client/debug/cheats/combat/CombatInfiniteAutoPlayer.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/session/CombatRuntimeContext.h"
#include "client/combat/session/CombatSceneState.h"
#include "client/combat/simbridge/ICheatCoreSimWrapper.h"
#include "client/debug/cheats/combat/sandbox/CombatCheatUnits.h"
#include "combat/schemas/shared/Range.proto.h"
#include "engine/math/Random.h"

namespace Tallow {

namespace {

constexpr int32_t kPowerUpFrequency = 60;  // the number of updates between two power-ups

GridCell RandomCell() {
    return {Engine::Random::Range(0, Sim::BoardUtil::NumRows),
            Engine::Random::Range(0, Sim::BoardUtil::NumCols)};
}

int32_t RandomIndex(const std::vector<int32_t>& list) {
    return Engine::Random::Range(0, static_cast<int32_t>(list.size()));
}

}  // namespace

CombatInfiniteAutoPlayer::CombatInfiniteAutoPlayer(CombatRuntimeContext& runtime)
    : _runtime(runtime), _scene(*runtime.CombatSceneState()) {}

bool CombatInfiniteAutoPlayer::CanUsePlant(const UnitDefinition& unit) {
    // The faction is tested first, so that the plant properties are read only for plants.
    return unit.Faction() == PLANTS && unit.UnitProperties().Plant().IsSelectableInLoadout() &&
           std::ranges::count(CombatCheatUnits::Load()->NoAutoPlayPlants, unit.Id()) == 0;
}

bool CombatInfiniteAutoPlayer::CanUseZombie(const UnitDefinition& unit) { return unit.Faction() == ZOMBIES; }

void CombatInfiniteAutoPlayer::ClearOverrides() {
    Plants.Max = DefaultMaxPlants;
    Zombies.Max = DefaultMaxZombies;
    Plants.Overrides.clear();
    Zombies.Overrides.clear();
}

std::vector<int32_t> CombatInfiniteAutoPlayer::UsableUnits(const Side& side) const {
    std::vector<int32_t> unitIds;
    for (const UnitDefinition& unit : _scene.Context().DefinitionData.GameDefinition->Units())
        if (side.CanUse(unit)) unitIds.push_back(unit.Id());
    return unitIds;
}

// Draws without repetition, as each drawn id leaves the list. A count of 0 is raised to 1, and a
// count of 5 with two usable units selects just those two.
void CombatInfiniteAutoPlayer::RandomlySelectUnits(Side& side, int32_t count) {
    side.Overrides.clear();
    std::vector<int32_t> left = UsableUnits(side);
    while (!left.empty() && std::ssize(side.Overrides) < std::max(count, 1)) {
        const auto drawn = left.begin() + RandomIndex(left);
        // The id is inserted before the erase, because the erase invalidates the iterator.
        side.Overrides.insert(*drawn);
        left.erase(drawn);
    }
}

void CombatInfiniteAutoPlayer::StartAutoPlay() {
    if (_phase == Phase::Active) return;
    for (Side* side : {&Plants, &Zombies}) {
        // Candidates is a snapshot. Changes to Overrides during a run take effect only after
        // StopAutoPlay and a new start, whereas Update reads Max afresh each time.
        const std::vector<int32_t> unitIds =
            side->Overrides.empty() ? UsableUnits(*side)
                                    : std::vector(side->Overrides.begin(), side->Overrides.end());
        side->Candidates.insert(side->Candidates.end(), unitIds.begin(), unitIds.end());
        _runtime.CombatAssetLoader().LoadCheatUnitAssets(unitIds);
    }
    _phase = Phase::Loading;
    _scene.EnterUnlimitedResourcesMode();
}

void CombatInfiniteAutoPlayer::StopAutoPlay() {
    _phase = Phase::Inactive;
    Plants.Candidates.clear();
    Zombies.Candidates.clear();
}

void CombatInfiniteAutoPlayer::Update() {
    if (_phase == Phase::Loading && _runtime.CombatAssetLoader().IsIdle()) _phase = Phase::Active;
    if (_phase != Phase::Active || !_scene.CoreSim().PositionProvider().IsActive()) return;

    const auto& units = _scene.Context().Puppets->GetAllUnits();
    const auto plants = std::ranges::count(units, PLANTS, &UnitPuppet::Faction);
    // Everything that is not a plant counts towards the zombie limit, whatever its faction. With
    // 50 units, 10 of them plants, the other 40 count.
    const auto others = std::ssize(units) - plants;
    if (plants < Plants.Max) AddRandomPlant();
    if (others < Zombies.Max) AddRandomZombie();
    // Counts only the updates that get this far, so time in which the position provider is
    // inactive does not bring a power-up nearer. The first one comes at the 60th counted update,
    // the next at the 120th.
    if (++_elapsedTicks % kPowerUpFrequency == 0) PowerUpRandomPlants();
}

std::optional<int32_t> CombatInfiniteAutoPlayer::DrawLoadedUnit(const Side& side) const {
    // RandomIndex needs a list with at least one entry.
    if (side.Candidates.empty()) return std::nullopt;
    const int32_t unitId = side.Candidates[RandomIndex(side.Candidates)];
    if (!_runtime.CombatAssetLoader().CheatAreUnitAssetsLoaded(unitId)) return std::nullopt;
    return unitId;
}

void CombatInfiniteAutoPlayer::AddRandomPlant() {
    const Vector3 position = BoardPositionUtils::GridCellToWorldPosition(RandomCell());
    const std::optional<int32_t> unitId = DrawLoadedUnit(Plants);
    GridCell cell;
    // The id is tested before it is dereferenced, and the cell is used only if the placement check
    // succeeds.
    if (unitId && _scene.Context().Puppets->CanPlaceUnitIdAtPosition(*unitId, position, cell))
        _scene.CoreSim().PlacePlant(*unitId, cell);
}

void CombatInfiniteAutoPlayer::AddRandomZombie() {
    // Zombies enter in a random row, at the column index just past the last one. Unlike for
    // plants, no placement check is made.
    if (const std::optional<int32_t> unitId = DrawLoadedUnit(Zombies))
        _scene.CheatCoreSim().SpawnUnit(*unitId, {RandomCell().Row, Sim::BoardUtil::NumCols}, 1);
}

void CombatInfiniteAutoPlayer::PowerUpRandomPlants() {
    const CombatScenePuppets& puppets = *_scene.Context().Puppets;
    // The two power-ups draw separate cells, so they may reach different plants. If a cell has no
    // plant, that power-up is left out this time.
    if (const UnitPuppet* plant = puppets.GetPlantOnCell(RandomCell()); plant && !DisablePlantFood)
        _scene.CoreSim().UsePlantFood(plant->InstanceId);
    if (const UnitPuppet* plant = puppets.GetPlantOnCell(RandomCell()); plant && !DisablePromotion)
        _scene.CoreSim().PromotePlant(plant->InstanceId);
}

}  // namespace Tallow
