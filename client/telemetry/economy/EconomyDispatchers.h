#pragma once

#include <memory>

#include "client/meta/economy/IOfferTelemetry.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"

class OfferTelemetryStorage;

namespace Tallow {
class BattleDataManager;
class BattleDefinitionProvider;
class DynamicDifficultyController;
class ICombatPresence;
class IPlayerLivesDataManager;
class IWinStreakDataManager;
class TrackController;
}  // namespace Tallow

namespace GroveNova::Telemetry {

// Base of the dispatchers whose events include the player's progress.
class ProgressAwareDispatcher : public Larkhill::Object {
    INJECTABLE();

  protected:
    // Returns the battle that the player is in, which may be a replay. Outside of battles, returns that of the
    // current level.
    std::string CurrentBattleId() const;

    Tallow::IBackendAnalyticsWrapper* _analytics = nullptr;
    const Tallow::BattleDefinitionProvider* _battles = nullptr;
    const Tallow::DynamicDifficultyController* _rating = nullptr;
    const Tallow::IWinStreakDataManager* _winStreak = nullptr;

  private:
    const Tallow::TrackController* _track = nullptr;
    const Tallow::ICombatPresence* _combatPresence = nullptr;
    const Tallow::BattleDataManager* _battleData = nullptr;
};

// Reports when an offer becomes available, is first shown, and is taken. Stores which offers were shown, so
// that a restart doesn't report them again.
class OfferTelemetryBackendDispatcher final : public ProgressAwareDispatcher,
                                              public Tallow::IOfferTelemetry,
                                              public Tallow::IInitializable {
    INJECTABLE();

  public:
    OfferTelemetryBackendDispatcher();
    ~OfferTelemetryBackendDispatcher() override;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void SendOfferAvailableEvent(const std::string& offerName) override;
    void TrySendOfferShownEvent(const std::string& offerName) override;
    void SendOfferTakenEvent(const std::string& offerName) override;

  private:
    void StoreAndLog(const char* eventName, const std::string& offerName);

    Tallow::IdentityBasedPersister<OfferTelemetryStorage>* _persister = nullptr;
    std::unique_ptr<OfferTelemetryStorage> _storage;
};

class ResourceChangeBackendTelemetryDispatcher final : public ProgressAwareDispatcher,
                                                       public Tallow::ICoinChangeObserver {
    INJECTABLE();

  public:
    void OnCoinsChanged(int64_t before, int64_t after,
                        const Tallow::ResourceChangeContext& context) override {
        DispatchResourceChanged("coins", before, after, context);
    }
    void DispatchResourceChanged(const std::string& resourceType, int64_t before, int64_t after,
                                 const Tallow::ResourceChangeContext& context);

  private:
    const Tallow::IPlayerLivesDataManager* _lives = nullptr;
};

}  // namespace GroveNova::Telemetry
