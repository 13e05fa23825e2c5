#include "client/combat/presentation/puppets/PuppetSlotController.h"

#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "engine/math/Random.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/values/UnitState.h"
#include "sim/database/BossUtils.h"

namespace Tallow {

static float PlantSlot(const UnitState& state, const GenericVisualConfig& config) {
    const std::vector<float>& slots = config.AlternatingPlantZOffsets;
    if (state.OccupiedCells.size() != 1 || slots.empty()) return config.DefaultPlantZOffset;
    return slots[std::abs(state.OccupiedCells.front().Column) % slots.size()];
}

static Vector3 ZombieSlot(PuppetSize size, uint32_t index, const GenericVisualConfig& config) {
    // The slots in front are also further to the right, so that the faces behind can be seen.
    constexpr float kXOffsets[] = {-0.08f, 0.08f, 0.24f, 0, 0.16f};
    if (size == PuppetSize::Boss) return {0, 0, config.BossZombieZOffset};
    std::span<const float> slots;
    if (size == PuppetSize::Small) slots = config.SmallZombieZOffsetSlots;
    if (size == PuppetSize::Medium) slots = config.MediumZombieZOffsetSlots;
    if (size == PuppetSize::Large) slots = config.LargeZombieZOffsetSlots;
    if (slots.empty())
        return {0, 0,
                config.DefaultZombieZOffset + Engine::Random::Range(-config.RandomDefaultZombieOffset,
                                                                    config.RandomDefaultZombieOffset)};
    return {kXOffsets[index % std::size(kXOffsets)], 0, slots[index % slots.size()]};
}

void PuppetSlotController::AssignSlot(IUnitPuppetAvatarView& avatar, const UnitDefinition& unit,
                                      const UnitState& state, const GenericVisualConfig& config,
                                      const CombatScenePuppets& puppets) {
    const UnitPuppet* pushee = state.IsPushing ? puppets.FindUnit(state.PusheeId) : nullptr;
    if (unit.Faction() == PLANTS)
        avatar.SetVisualOffset({0, 0, PlantSlot(state, config)});
    else if (pushee)
        avatar.SetVisualOffset(pushee->UnitAvatar().GetVisualOffset());
    else
        avatar.SetVisualOffset(ZombieSlot(
            Sim::BossUtils::IsMiniBoss(unit) ? PuppetSize::Large : avatar.GetSize(),
            _zombiesSpawnedInLane[Sim::BoardUtil::GetLaneFromPosition(state.Position.Z)]++, config));
}

}  // namespace Tallow
