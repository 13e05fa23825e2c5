#pragma once

#include <vector>

#include "client/foundation/containers/LinkedHashMap.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/economy/ResourceChangeContext.h"

class PlayerInventory;

namespace Tallow {

class GameDataModelProvider;
class ICombatPresence;
class IFrameEventNotifierSystem;
template <class T>
class IdentityBasedPersister;

struct BoostPurchaseEvent {
    int32_t BoostId, QuantityPurchased, CostInCoins;
};

struct BoostOnHand {
    int32_t BoostId;
    int64_t Quantity;
};

// The player's coins and boosts on this device. A boost has the id of its unit. Every change is stored before
// it is announced. DeductCoins, TryConsumeBoost and PurchaseBoost change nothing if the player has too few
// coins or boosts.
class IPlayerInventoryDataManager : public IInitializable {
  public:
    Larkhill::Event<> InventoryUpdated;
    Larkhill::Event<const BoostPurchaseEvent&> BoostPurchased;

    virtual int64_t Coins() const = 0;
    virtual void AddCoins(int32_t amount, const ResourceChangeContext& context) = 0;
    virtual void DeductCoins(int32_t amount, const ResourceChangeContext& context) = 0;
    // A negative quantity removes boosts, down to 0.
    virtual void AddBoost(int32_t boostId, int32_t quantity) = 0;
    // Removes boosts that the player uses in the current battle. The player gets them back if EndBattle is
    // never called.
    virtual bool TryConsumeBoost(int32_t boostId, int32_t amount) = 0;
    virtual void PurchaseBoost(int32_t boostId, int32_t quantity, int32_t totalCoinCost) = 0;
    virtual int64_t BoostsOnHand(int32_t boostId) const = 0;
    // Returns the boosts in the order in which they were first added. Until the game is restarted, the list
    // also contains boosts of which the player has none left.
    virtual std::vector<BoostOnHand> BoostsOnHand() const = 0;
    // Ends the battle: the coins and boosts that the battle has used are now spent for good. Closing the game
    // also ends the battle. If the game crashes instead, the next start gives back the boosts that the battle
    // has used, and the coins that the player has paid to continue it.
    virtual void EndBattle() = 0;
};

// Implemented by the analytics. Called after each change of the coins has been stored. A refund after a crash
// is reported as a Spend that increases the coins.
class ICoinChangeObserver {
  public:
    virtual void OnCoinsChanged(int64_t before, int64_t after, const ResourceChangeContext& context) = 0;
};

// Keeps the coins and boosts in the player's record "inventory".
class PlayerInventoryDataManager final : public Larkhill::Object, public IPlayerInventoryDataManager {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    int64_t Coins() const override { return _coins; }
    void AddCoins(int32_t amount, const ResourceChangeContext& context) override;
    void DeductCoins(int32_t amount, const ResourceChangeContext& context) override;
    void AddBoost(int32_t boostId, int32_t quantity) override;
    bool TryConsumeBoost(int32_t boostId, int32_t amount) override;
    void PurchaseBoost(int32_t boostId, int32_t quantity, int32_t totalCoinCost) override;
    int64_t BoostsOnHand(int32_t boostId) const override;
    std::vector<BoostOnHand> BoostsOnHand() const override;
    void EndBattle() override;

  private:
    void ChangeCoins(int64_t change, const ResourceChangeContext& context);
    void ChangeBoost(int32_t boostId, int64_t change);
    void Save();

    IdentityBasedPersister<PlayerInventory>* _persister = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    const ICombatPresence* _combatPresence = nullptr;
    IFrameEventNotifierSystem* _frames = nullptr;

    Larkhill::LinkedHashMap<int32_t, int64_t> _boosts;
    int64_t _coins = 0;
    std::vector<BoostOnHand> _boostsTakenByBattle;
    int64_t _coinsTakenByBattle = 0;
};

}  // namespace Tallow
