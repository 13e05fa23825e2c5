#include "sim/core/combat/KilledExtensions.h"

#include <algorithm>

#include "sim/core/targeting/FactionUtils.h"
#include "simcore/components/KilledComponent.pb.h"
#include "simcore/components/PayloadComponent.pb.h"
#include "simcore/components/UnitComponent.pb.h"
#include "simcore/components/UnitTagsComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

// False if it is in already.
bool AddToSet(google::protobuf::RepeatedField<int32_t>& set, int32_t value) {
    if (std::find(set.begin(), set.end(), value) != set.end()) return false;
    set.Add(value);
    return true;
}

}  // namespace

void KilledExtensions::AddKiller(GameEntity& unit, const GameEntity& payload) {
    AddKiller(unit, payload.Get<PayloadComponent>().SourceId(), FactionUtils::AreSameFaction(unit, payload),
              payload);
}

void KilledExtensions::AddKiller(GameEntity& unit, InstanceId killerId, bool isKilledByOwnFaction,
                                 const GameEntity& payload) {
    KilledComponent& killed = unit.GetOrAdd<KilledComponent>();
    if (AddToSet(*killed.MutableKillerIds(), killerId)) killed.SetKilledByOwnFaction(isKilledByOwnFaction);
    if (const auto* tags = payload.Find<UnitTagsComponent>())
        for (int32_t tag : tags->Tags())
            AddToSet(*killed.MutableKillerAbilityTags(), tag);
    killed.SetKillerLevel(std::max(killed.KillerLevel(), payload.Get<LevelsComponent>().UnitLevel()));
}

}  // namespace TallowSimCoreLib::Game
