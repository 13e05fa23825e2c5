/*
 * Converts the answers of the live-ops SDK into plain data and joins them with the triggers of the
 * game data. LagoonDataManager builds its triggers once from the placement list, then replaces
 * their actions whenever the data source reports new answers. Lookups scan the triggers in order
 * and return pointers into the vector, so adding or removing elements after OnInitialize would
 * leave callers with dangling pointers.
 */
#include "client/meta/liveops/triggers/LagoonDataManager.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonAction.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/LagoonPlacements.proto.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace Tallow {

LagoonAction LagoonAction::Of(LagoonActionHandle native) {
    LagoonOfferData offer = LagoonOfferData::Parse(native->GetJson());
    // Parse doesn't fill in the two ids, because they come from the native action and not from its
    // JSON. They have to be read before `native` is moved into the result.
    offer.TriggerId = native->GetTriggerId();
    offer.ActionId = native->GetActionId();
    return {std::move(native), std::move(offer)};
}

ReceivedLagoonTrigger ReceivedLagoonTrigger::Of(const KestrelBridge_LagoonTrigger& native) {
    ReceivedLagoonTrigger trigger{native.getTriggerId(), {}};
    for (const LagoonActionHandle& action : native.getActions())
        trigger.Actions.push_back(LagoonAction::Of(action));
    return trigger;
}

const ReceivedLagoonTrigger* LagoonDataSource::GetTrigger(std::string_view triggerId) const {
    const auto found = std::ranges::find(DataList(), triggerId, &ReceivedLagoonTrigger::TriggerId);
    return found == DataList().end() ? nullptr : &*found;
}

std::vector<ReceivedLagoonTrigger> LagoonDataSource::GetTriggers(
    const std::vector<std::string>& triggerIds) const {
    std::vector<ReceivedLagoonTrigger> triggers;
    // Ids without an answer are skipped, so the result can be shorter than `triggerIds` and its
    // positions need not match.
    for (const std::string& id : triggerIds)
        if (const ReceivedLagoonTrigger* trigger = GetTrigger(id)) triggers.push_back(*trigger);
    return triggers;
}

std::optional<std::string> LagoonUtils::TryGetLagoonOfferBgImageUrlForTrigger(
    const LagoonTriggerInfo* triggerInfo, std::string_view offerAlias) {
    if (!triggerInfo) return std::nullopt;
    // An action with the right alias but no background doesn't end the search; a later action with
    // the same alias can still supply the image.
    for (const LagoonAction& action : triggerInfo->Actions)
        if (action.Offer.OfferAlias == offerAlias && !action.Offer.BgImageUrl.empty())
            return action.Offer.BgImageUrl;
    return std::nullopt;
}

INJECT_FIELDS(LagoonDataManager, DataPropagator, _lagoonDataSource)

void LagoonDataManager::OnInitialize() {
    for (const LagoonPlacement& placement : MetaContent::Get().LagoonPlacementList().Placements()) {
        const auto location = Larkhill::EnumUtil::TryParse<PlacementLocation>(placement.Name());
        // A placement whose name isn't in the enum is skipped with all its triggers, and the
        // others still load.
        if (!location) {
            TallowLog::Error(LogCategory::Kestrel, "Unknown live-ops placement '" + placement.Name() + "'");
            continue;
        }
        // The triggers start without actions and get them from the first update that names their
        // id.
        for (const LagoonTrigger& trigger : placement.triggers())
            _triggers.push_back({trigger.Id(), *location, trigger.Prefetch(), {}});
    }
    // Comes after the loop because TriggersUpdated publishes pointers into `_triggers`, which a
    // later push_back could invalidate.
    Subscribe<&LagoonDataManager::TriggersUpdated>(_lagoonDataSource->DataUpdated(), this);
}

void LagoonDataManager::TriggersUpdated(const std::vector<ReceivedLagoonTrigger>& updatedTriggers) {
    for (const ReceivedLagoonTrigger& updated : updatedTriggers) {
        for (LagoonTriggerInfo& info : _triggers) {
            // The loop goes on after a match, so if the game data lists an id twice, both entries
            // get the actions. An id that the game data doesn't know changes nothing.
            if (info.Id != updated.TriggerId) continue;
            // Replaces the whole list, so an answer without actions clears the earlier ones.
            // Pointers to the old actions or their offers must not be kept across an update.
            info.Actions = updated.Actions;
            AddUpdatedItem(&info);
        }
    }
}

const LagoonTriggerInfo* LagoonDataManager::GetTriggerInfoForId(std::string_view triggerId) const {
    const auto found = std::ranges::find(_triggers, triggerId, &LagoonTriggerInfo::Id);
    return found == _triggers.end() ? nullptr : &*found;
}

const LagoonTriggerInfo* LagoonDataManager::GetFirstTriggerWithOfferAlias(std::string_view offerAlias) const {
    // An empty alias finds nothing. Otherwise it would match the first action that has no store
    // offer.
    for (const LagoonTriggerInfo& info : _triggers)
        for (const LagoonAction& action : info.Actions)
            if (!offerAlias.empty() && action.Offer.OfferAlias == offerAlias) return &info;
    return nullptr;
}

const LagoonTriggerInfo* LagoonDataManager::GetFirstTriggerForPlacement(PlacementLocation location) const {
    // If a location has several triggers, the first in the order of the game data wins.
    const auto found = std::ranges::find(_triggers, location, &LagoonTriggerInfo::PlacementLocation);
    return found == _triggers.end() ? nullptr : &*found;
}

LagoonTriggerInfos LagoonDataManager::GetTriggerInfos(const std::vector<std::string>& triggerIds) const {
    LagoonTriggerInfos infos;
    // Unknown ids are left out, so the result contains no null pointers.
    for (const std::string& id : triggerIds)
        if (const LagoonTriggerInfo* info = GetTriggerInfoForId(id)) infos.push_back(info);
    return infos;
}

LagoonTriggerInfos LagoonDataManager::GetTriggerInfosForServiceType(ServiceType type) const {
    LagoonTriggerInfos infos;
    for (const LagoonTriggerInfo& info : _triggers)
        for (const LagoonAction& action : info.Actions)
            if (action.Offer.ServiceType == type) infos.push_back(&info);
    return infos;
}

LagoonTriggerInfos LagoonDataManager::GetPrefetchTriggerInfos() const {
    LagoonTriggerInfos infos;
    for (const LagoonTriggerInfo& info : _triggers)
        if (info.Prefetch) infos.push_back(&info);
    return infos;
}

LagoonTriggerInfos LagoonDataManager::GetTriggerInfosForPlacement(PlacementLocation location) const {
    LagoonTriggerInfos infos;
    for (const LagoonTriggerInfo& info : _triggers)
        if (info.PlacementLocation == location) infos.push_back(&info);
    return infos;
}

std::vector<std::string> LagoonDataManager::GetStoreOffersForPlacement(PlacementLocation location) const {
    std::vector<std::string> aliases;
    // Actions without a store offer are left out. An alias that occurs in several actions is
    // returned several times.
    for (const LagoonTriggerInfo* info : GetTriggerInfosForPlacement(location))
        for (const LagoonAction& action : info->Actions)
            if (!action.Offer.OfferAlias.empty()) aliases.push_back(action.Offer.OfferAlias);
    return aliases;
}

}  // namespace Tallow
