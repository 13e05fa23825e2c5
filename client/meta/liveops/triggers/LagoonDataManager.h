#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/foundation/propagation/SimpleListBaseGameDataSource.h"
#include "client/meta/liveops/triggers/LagoonOfferData.h"

namespace Tallow {

class KestrelBridge_LagoonAction;
class KestrelBridge_LagoonTrigger;

// A live-ops action as the SDK has sent it, and the data that was parsed from it.
struct LagoonAction {
    static LagoonAction Of(std::shared_ptr<KestrelBridge_LagoonAction> native);

    std::shared_ptr<KestrelBridge_LagoonAction> Native;
    LagoonOfferData Offer;
};

// The live-ops service's answer for one trigger.
struct ReceivedLagoonTrigger {
    static ReceivedLagoonTrigger Of(const KestrelBridge_LagoonTrigger& native);

    std::string TriggerId;
    std::vector<LagoonAction> Actions;
};

// Keeps the live-ops service's last answer for each trigger.
class LagoonDataSource final : public SimpleListBaseGameDataSource<ReceivedLagoonTrigger> {
  public:
    // Returns null if the live-ops service has not answered for this trigger.
    const ReceivedLagoonTrigger* GetTrigger(std::string_view triggerId) const;
    std::vector<ReceivedLagoonTrigger> GetTriggers(const std::vector<std::string>& triggerIds) const;

  private:
    bool CompareMessage(const ReceivedLagoonTrigger& existing,
                        const ReceivedLagoonTrigger& message) const override {
        return existing.TriggerId == message.TriggerId;
    }
};

// A trigger of the game data, with the actions that the live-ops service has last sent for it.
struct LagoonTriggerInfo {
    std::string Id;
    Tallow::PlacementLocation PlacementLocation = PlacementLocation::Invalid;
    bool Prefetch = false;
    std::vector<LagoonAction> Actions;
};
using LagoonTriggerInfos = std::vector<const LagoonTriggerInfo*>;

namespace LagoonUtils {

// Returns nullopt if the trigger is null, or has no background for this offer.
std::optional<std::string> TryGetLagoonOfferBgImageUrlForTrigger(const LagoonTriggerInfo* triggerInfo,
                                                                 std::string_view offerAlias);

}  // namespace LagoonUtils

// Holds the triggers. Each belongs to a place in the game that can show offers or ads, which are the
// trigger's actions. Initialize creates the triggers. After that only their actions change, so pointers to
// triggers stay valid.
class LagoonDataManager final : public BaseGameDataManager<const LagoonTriggerInfo*> {
    INJECTABLE();

  public:
    const std::vector<LagoonTriggerInfo>& LagoonTriggers() const { return _triggers; }

    // These functions return null if they find no trigger.
    const LagoonTriggerInfo* GetTriggerInfoForId(std::string_view triggerId) const;
    const LagoonTriggerInfo* GetFirstTriggerWithOfferAlias(std::string_view offerAlias) const;
    const LagoonTriggerInfo* GetFirstTriggerForPlacement(PlacementLocation location) const;

    LagoonTriggerInfos GetTriggerInfos(const std::vector<std::string>& triggerIds) const;
    // Returns the triggers that have an action of this type. If a trigger has several such actions, the
    // result contains it several times.
    LagoonTriggerInfos GetTriggerInfosForServiceType(ServiceType type) const;
    LagoonTriggerInfos GetPrefetchTriggerInfos() const;
    LagoonTriggerInfos GetTriggerInfosForPlacement(PlacementLocation location) const;
    std::vector<std::string> GetStoreOffersForPlacement(PlacementLocation location) const;  // returns aliases

  private:
    void OnInitialize() override;
    void TriggersUpdated(const std::vector<ReceivedLagoonTrigger>& updatedTriggers);

    LagoonDataSource* _lagoonDataSource = nullptr;
    std::vector<LagoonTriggerInfo> _triggers;
};

}  // namespace Tallow
