#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/foundation/propagation/NonPropagatingGameController.h"

class GameInitState;

namespace Tallow {

class DeviceTagsCache;

// A player's small values and saved battles on this device. Use it only once the DeviceTagsCache has loaded.
class IPlayerDataManager {
  public:
    virtual bool HasDeviceInt(const std::string& key) const = 0;
    virtual int32_t GetDeviceInt(const std::string& key) const = 0;  // 0 if the key is unknown
    virtual void SetDeviceInt(const std::string& key, int32_t value) = 0;
    virtual bool HasDeviceBool(const std::string& key) const = 0;
    virtual bool GetDeviceBool(const std::string& key, bool defaultValue) const = 0;
    virtual void SetDeviceBool(const std::string& key, bool value) = 0;
    virtual uint64_t GetDeviceTimestamp(const std::string& key) const = 0;  // 0 if the key is unknown
    virtual void SetDeviceTimestamp(const std::string& key, uint64_t value) = 0;

    // GetBattleState and GetSavedBattles return pointers into the record. Each pointer is valid until its
    // battle is removed.
    virtual void SaveBattleState(GameInitState battleState) = 0;  // throws if `battleState` has no BattleData
    virtual void RemoveBattleState(const std::string& battleId) = 0;
    virtual GameInitState* GetBattleState(const std::string& battleId) const = 0;  // null if unknown
    virtual std::vector<const GameInitState*> GetSavedBattles() const = 0;         // ordered by id
    virtual void ClearAllSavedBattlesCheat() = 0;

    // Returns "" if the player has not chosen an avatar yet. Despite its name, it chooses none.
    virtual std::string GetOrChooseProfileAvatar() const = 0;
    virtual void SetProfileAvatar(const std::string& avatar) = 0;

    // The functions below store nothing: each getter returns the value of a new device.
    bool GetTutorialFlag(const std::string&) const { return false; }
    void SetTutorialFlag(const std::string&, bool) {}
    void ResetCombatTutorialFlags() {}
    virtual std::string GetTutorialReentry() const { return {}; }
    virtual void SetTutorialReentry(const std::string&) {}
    virtual void ClearTutorialReentry() {}
    virtual std::string GetLastActiveMainTutorial() const { return {}; }
    virtual void SetLastActiveMainTutorial(const std::string&) {}
    virtual std::string GetLastCompletedTutorial() const { return {}; }
    virtual void SetLastCompletedTutorial(const std::string&) {}
    virtual int32_t GetTutorialStatValue(const std::string&) const { return 0; }
    virtual void SetTutorialStat(const std::string&, int32_t) {}
    virtual int32_t GetTutorialSequenceNumber() const { return 0; }
    virtual void SetTutorialSequenceNumber(int32_t) {}
    virtual uint32_t GetTutorialAttemptNumber(const std::string&) const { return 0; }
    virtual void IncrementTutorialAttemptNumber(const std::string&) {}
    bool HasReachedFirstInteraction() const { return false; }
    void SetReachedFirstInteraction() {}
};

class PlayerDataManager : public NonPropagatingGameController, public IPlayerDataManager {
    INJECTABLE();

  public:
    bool HasDeviceInt(const std::string& key) const override;
    int32_t GetDeviceInt(const std::string& key) const override;
    void SetDeviceInt(const std::string& key, int32_t value) override;
    bool HasDeviceBool(const std::string& key) const override;
    bool GetDeviceBool(const std::string& key, bool defaultValue) const override;
    void SetDeviceBool(const std::string& key, bool value) override;
    uint64_t GetDeviceTimestamp(const std::string& key) const override;
    void SetDeviceTimestamp(const std::string& key, uint64_t value) override;

    void SaveBattleState(GameInitState battleState) override;
    void RemoveBattleState(const std::string& battleId) override;
    GameInitState* GetBattleState(const std::string& battleId) const override;
    std::vector<const GameInitState*> GetSavedBattles() const override;
    void ClearAllSavedBattlesCheat() override;
    std::string GetOrChooseProfileAvatar() const override;
    void SetProfileAvatar(const std::string& avatar) override;

  private:
    DeviceTagsCache* _cache = nullptr;
};

// Tells the screen for public profiles whose profile to show.
struct PlayerUniqueId {
    std::string Id;
};

}  // namespace Tallow
