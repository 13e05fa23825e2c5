#pragma once

#include <string>
#include <vector>

#include "client/FakeServerPersistence.proto.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/persistence/files/Persister.h"

// Some features, such as live events and their rewards, have no server and are computed on the device. The
// classes in this file store the data that a server would store for them. The two caches keep the data in
// memory, and return pointers into it. After each change, call FakeServerPersister::WriteAllCacheData.
namespace Tallow {

// The progress in each instance of a live event.
class ServerEventDboCache final : public Larkhill::Object {
  public:
    ServerEventPersistence& GetData() const;  // throws before the record is loaded
    void SetData(ServerEventPersistence& data) { _data = &data; }

    bool HasEvent(const std::string& eventInstanceId) const { return GetEventState(eventInstanceId); }
    EventProgressServerState* GetEventState(const std::string& eventInstanceId) const;  // null if unknown
    std::vector<EventProgressServerState*> GetAllEvents() const;                        // ordered by id
    auto& GetEventsMap() const { return *GetData().MutableEvents(); }
    // Adds a live event without progress, or replaces the event that has the same id.
    void CreateEvent(const std::string& eventInstanceId, int32_t eventDefinitionId, int64_t endTimestamp);
    void RemoveEvent(const std::string& eventInstanceId) { GetEventsMap().erase(eventInstanceId); }

  private:
    ServerEventPersistence* _data = nullptr;
};

// The rewards that were earned and not claimed yet.
class ServerRewardDboCache final : public Larkhill::Object {
  public:
    ServerRewardMomentPersistence& GetData() const;  // throws before the record is loaded
    void SetData(ServerRewardMomentPersistence& data) { _data = &data; }

    // Adds the reward, or replaces the reward that has the same id.
    void AddRewardMoment(const RewardMomentNova& reward);
    RewardMomentNova* FindRewardMoment(const std::string& rewardMomentId) const;  // null if unknown
    void RemoveRewardMoment(const std::string& rewardMomentId);
    std::vector<RewardMomentNova*> GetAllUnclaimedRewards() const;  // in the order in which they were earned

  private:
    ServerRewardMomentPersistence* _data = nullptr;
};

// Loads and writes one record that contains the data of both caches above.
class FakeServerPersister final : public IdentityBasedPersister<FakeServerPersistence> {
    INJECTABLE();

  public:
    FakeServerPersister() : IdentityBasedPersister("fake_server") {}

    void InitializeCaches();
    void WriteAllCacheData();

  private:
    std::optional<FakeServerPersistence> _record;
    ServerEventDboCache* _eventDboCache = nullptr;
    ServerRewardDboCache* _rewardDboCache = nullptr;
};

// The step of the boot that loads the FakeServerPersistence record into ServerEventDboCache and
// ServerRewardDboCache.
class FakeServerInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    FakeServerPersister* _persister = nullptr;
};

}  // namespace Tallow
