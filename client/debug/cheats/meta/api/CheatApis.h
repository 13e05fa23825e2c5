#pragma once

#include "client/debug/cheats/meta/api/CheatApi.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "shared/dto/CheckpointCheatDTO.proto.h"
#include "shared/meta/ProgressionCheatConfiguration.proto.h"

namespace Tallow {

class CurrencyDataSource;
class EnergyDataSource;
class InventoryDataSource;

// Changes the player's items and balances on the server. Adding a negative amount reduces them.
class InventoryCheatApi final : public CheatApi {
    INJECTABLE();

  public:
    void AddCurrency(const std::string& currencyAlias, int64_t amount);
    void AddItem(const std::string& itemAlias, int32_t amount) { AddMultipleItems({itemAlias}, {amount}); }
    void AddMultipleItems(const std::vector<std::string>& itemAliases,
                          const std::vector<int32_t>& itemCounts);
    void RemoveItemByAlias(const std::string& itemAlias, int32_t amount);
    void RemoveItemById(const std::string& itemId, int32_t amount);  // logs that the server can't do this
    void ResetPlayerInventory();
    void UpdateItemAttributeByInstanceId(const std::string& itemId, const std::string& key,
                                         const std::string& value);
    void UpdateItemAttributeByAlias(const std::string& itemAlias, const std::string& key,
                                    const std::string& value);

  private:
    void AskForInventory(const CheatCall& call, const Arguments& arguments);
    void UpdateItemAttribute(const Uri::QueryParam& item, const std::string& key, const std::string& value);

    CurrencyDataSource* _currencyDataSource = nullptr;
    InventoryDataSource* _inventoryDataSource = nullptr;
};

// Adds and deducts energy. Each version of the endpoints has its own class.
class IEnergyCheatApi : public CheatApi {
  public:
    Larkhill::Event<> OnCheatApiCallSuccess;  // raised as soon as the response is parsed

    void AddEnergy(const std::string& type, int32_t amount);
    void DeductEnergy(const std::string& type, int32_t amount);

  private:
    virtual void Change(bool isAdded, const Message& request) = 0;
};

// Uses the second version of the endpoints, whose responses contain the player's state.
class EnergyCheatApiV2 final : public IEnergyCheatApi {
    void Change(bool isAdded, const Message& request) override;
};

// Uses the first version of the endpoints, whose responses contain only the pools of energy.
class EnergyCheatApi final : public IEnergyCheatApi {
    INJECTABLE();
    void Change(bool isAdded, const Message& request) override;

    EnergyDataSource* _energyDataSource = nullptr;
};

class CheckpointCheatApi final : public CheatApi {
  public:
    void SetTrackToCheckpoint(int32_t trackId, int32_t checkpointId,
                              SetCheckpointCheatRequestV2::PlayerProgressionCheatType progressType,
                              Larkhill::Action<> callback = {});
    void RestartCheckpoint(int32_t trackId, Larkhill::Action<> callback = {});
};

class FeatureUnlockCheatApi final : public CheatApi {
  public:
    void UnlockFeature(int32_t feature);
};

class SeedDonationCheatApiV2 final : public CheatApi {
  public:
    void SetAskForSeedsCooldown(int32_t secondsFromNow);
};

class TutorialCheatApi final : public CheatApi {
  public:
    void SetTutorialCompletion(const std::string& alias, bool isComplete,
                               Larkhill::Action<> completeCallback = {});
};

// Moves the server's clock.
class TimeCheatApi final : public CheatApi {
  public:
    void SetTimeOffset(int32_t cheatSeconds);
};

// Does nothing, because the server has no call that changes when a session expires.
class PlayerSessionCheatApi final : public Larkhill::Object {
  public:
    void SetSessionExpiresIn([[maybe_unused]] int32_t expiresInMinutes) {}
};

// Fetches the levels to which a player can skip, and skips to one of them.
class DebugProgressionCheatApiV2 final : public CheatApi, public IInitializable {
  public:
    // Fetches the levels to which the player can skip. If this fails, calls back all the same, and reports no
    // error.
    void Initialize(Larkhill::Callback<> onInitialized) override;
    const std::optional<ProgressionCheatConfiguration>& Configuration() const { return _configuration; }

    void ProgressToLevelCheat(int32_t level, Larkhill::Action<> callback = {});

  private:
    std::optional<ProgressionCheatConfiguration> _configuration;
};

}  // namespace Tallow
