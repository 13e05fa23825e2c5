#include "client/combat/presentation/puppets/PuppetSlotController.h"

#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "engine/math/Random.h"
#include "sim/core/values/UnitState.h"
#include "sim/database/BossUtils.h"

namespace Tallow {

static float PlantSlot(const UnitState& state, const GenericVisualConfig& config) {
    const std::vector<float>& slots = config.AlternatingPlantZOffsets;
    if (state.OccupiedCells.size() != 1 || slots.empty()) return config.DefaultPlantZOffset;
    return slots[std::abs(state.OccupiedCells.front().Column) % slots.size()];
}

static float ZombieSlot(PuppetSize size, const GenericVisualConfig& config) {
    if (size == PuppetSize::Boss) return config.BossZombieZOffset;
    std::span<const float> slots;
    if (size == PuppetSize::Small) slots = config.SmallZombieZOffsetSlots;
    if (size == PuppetSize::Medium) slots = config.MediumZombieZOffsetSlots;
    if (size == PuppetSize::Large) slots = config.LargeZombieZOffsetSlots;
    if (!slots.empty()) return slots[Engine::Random::Range(0, static_cast<int32_t>(slots.size()))];
    return config.DefaultZombieZOffset +
           Engine::Random::Range(-config.RandomDefaultZombieOffset, config.RandomDefaultZombieOffset);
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
        avatar.SetVisualOffset(
            {0, 0,
             ZombieSlot(Sim::BossUtils::IsMiniBoss(unit) ? PuppetSize::Large : avatar.GetSize(), config)});
}

}  // namespace Tallow
