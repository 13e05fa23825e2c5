/*
 * Records on a dying unit who killed it, with which ability tags and at which level, and merges
 * repeated calls into one KilledComponent.
 */
#include "sim/core/combat/KilledExtensions.h"

#include <algorithm>

#include "sim/core/targeting/FactionUtils.h"
#include "sim/core/targeting/TagsUtility.h"
#include "simcore/components/KilledComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

void KilledExtensions::AddKiller(GameEntity& unit, const GameEntity& payload) {
    AddKiller(unit, payload.Get<PayloadComponent>().SourceId(), FactionUtils::AreSameFaction(unit, payload),
              payload);
}

void KilledExtensions::AddKiller(GameEntity& unit, InstanceId killerId, bool isKilledByOwnFaction,
                                 const GameEntity& payload) {
    KilledComponent& killed = unit.GetOrAdd<KilledComponent>();
    // The faction flag changes only when a new killer is added, so it describes the killer added
    // last. A repeated hit by a known killer leaves it alone.
    if (TagsUtility::AddOnce(*killed.MutableKillerIds(), killerId))
        killed.SetKilledByOwnFaction(isKilledByOwnFaction);
    if (const auto* tags = payload.Find<UnitTagsComponent>())
        for (int32_t tag : tags->Tags())
            TagsUtility::AddOnce(*killed.MutableKillerAbilityTags(), tag);
    // Keeps the highest level of all payloads so far: levels 3, 7 and 5 give 7.
    killed.SetKillerLevel(std::max(killed.KillerLevel(), payload.Get<LevelsComponent>().UnitLevel()));
}

}  // namespace TallowSimCoreLib::Game
