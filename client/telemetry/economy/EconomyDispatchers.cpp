#include "client/telemetry/economy/EconomyDispatchers.h"

#include "client/combat/definition/StartCombatConfig.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/start/CombatStarter.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/OfferTelemetryState.proto.h"
#include "client/persistence/files/Persister.h"
#include "client/persistence/records/WinStreakDataManager.h"

namespace GroveNova::Telemetry {

using Tallow::BackendResourceChangeType;

INJECT_FIELDS(ProgressAwareDispatcher, Larkhill::Object, _analytics, _track, _combatPresence, _battleData,
              _battles, _rating, _winStreak)
INJECT_FIELDS(OfferTelemetryBackendDispatcher, ProgressAwareDispatcher, _persister)
INJECT_FIELDS(ResourceChangeBackendTelemetryDispatcher, ProgressAwareDispatcher, _lives)

std::string ProgressAwareDispatcher::CurrentBattleId() const {
    const auto& battle = _battleData->ActiveConfig();
    return battle && _combatPresence->IsInAnyCombat() ? battle->BattleID()
                                                      : _track->GetCurrentLevelBattleIdString();
}

OfferTelemetryBackendDispatcher::OfferTelemetryBackendDispatcher()
    : _storage(std::make_unique<OfferTelemetryStorage>()) {}
OfferTelemetryBackendDispatcher::~OfferTelemetryBackendDispatcher() = default;

void OfferTelemetryBackendDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    *_storage = _persister->LoadOrCreate();
    onInitialized();
}

void OfferTelemetryBackendDispatcher::SendOfferAvailableEvent(const std::string& offerName) {
    (*_storage->MutableStateByOfferName())[offerName].SetHasShownOffer(false);
    StoreAndLog("offer_available", offerName);
}

void OfferTelemetryBackendDispatcher::TrySendOfferShownEvent(const std::string& offerName) {
    auto& states = *_storage->MutableStateByOfferName();
    const auto state = states.find(offerName);
    if (state == states.end() || state->second.HasShownOffer()) return;
    state->second.SetHasShownOffer(true);
    StoreAndLog("offer_shown", offerName);
}

void OfferTelemetryBackendDispatcher::SendOfferTakenEvent(const std::string& offerName) {
    if (_storage->MutableStateByOfferName()->erase(offerName) > 0) StoreAndLog("offer_taken", offerName);
}

void OfferTelemetryBackendDispatcher::StoreAndLog(const char* eventName, const std::string& offerName) {
    _persister->Write(*_storage);
    const std::string battleId = CurrentBattleId();
    _analytics->LogEvent(eventName, {
                                        {"item_name", offerName},
                                        {"battle_id", battleId},
                                        {"battle_name", _battles->GetBattleName(battleId)},
                                        {"ability_rating", _rating->CurrentPlayerAbilityRating()},
                                        {"losses_for_current_battle", _rating->Ability().NumLosses},
                                        {"total_wins", _winStreak->Wins()},
                                        {"total_losses", _winStreak->Losses()},
                                    });
}

void ResourceChangeBackendTelemetryDispatcher::DispatchResourceChanged(
    const std::string& resourceType, int64_t before, int64_t after,
    const Tallow::ResourceChangeContext& context) {
    const std::string battleId = context.BattleIdOverride.value_or(CurrentBattleId());
    const int64_t delta = after - before;
    _analytics->LogEvent("resource_change",
                         {
                             {"resource_type", resourceType},
                             {"change_type", Larkhill::EnumUtil::ToString(context.ChangeType)},
                             {"before_qty", before},
                             {"after_qty", after},
                             {"delta", delta},
                             {"source", Larkhill::EnumUtil::ToString(context.ChangeSource)},
                             {"lives_available", _lives->AvailableLives()},
                             {"losses_for_current_battle", _rating->Ability().NumLosses},
                             {"ability_rating", _rating->CurrentPlayerAbilityRating()},
                             {"battle_id", battleId},
                             {"battle_name", _battles->GetBattleName(battleId)},
                             {"exchanged_for", context.ExchangeFor},
                             {"total_wins", _winStreak->Wins()},
                             {"total_losses", _winStreak->Losses()},
                         });
    if (context.ChangeType == BackendResourceChangeType::Spend)
        _analytics->LogEvent(
            "spend_virtual_currency",
            {{"virtual_currency_name", resourceType}, {"value", -delta}, {"item_name", context.ExchangeFor}});
    else if (context.ChangeType == BackendResourceChangeType::Earn)
        _analytics->LogEvent("earn_virtual_currency",
                             {{"virtual_currency_name", resourceType}, {"value", delta}});
}

}  // namespace GroveNova::Telemetry
