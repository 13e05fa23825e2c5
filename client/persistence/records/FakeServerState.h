#pragma once

#include <string>
#include <vector>

#include "client/FakeServerPersistence.proto.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/persistence/files/Persister.h"

// What a server would keep for the features that are computed on the device. The caches change the record in
// memory, and hand out pointers into it; whoever has finished an operation calls WriteAllCacheData.
namespace Tallow {

// The progress in each instance of a live event.
class ServerEventDboCache final : public Larkhill::Object {
  public:
    ServerEventPersistence& GetData() const;  // throws before it is loaded
    void SetData(ServerEventPersistence& data) { _data = &data; }

    bool HasEvent(const std::string& eventInstanceId) const { return GetEventState(eventInstanceId); }
    EventProgressServerState* GetEventState(const std::string& eventInstanceId) const;  // may be none
    std::vector<EventProgressServerState*> GetAllEvents() const;                        // ordered by id
    auto& GetEventsMap() const { return *GetData().MutableEvents(); }
    // Without progress, in place of one of that id.
    void CreateEvent(const std::string& eventInstanceId, int32_t eventDefinitionId, int64_t endTimestamp);
    void RemoveEvent(const std::string& eventInstanceId) { GetEventsMap().erase(eventInstanceId); }

  private:
    ServerEventPersistence* _data = nullptr;
};

// The rewards that were earned and not claimed yet.
class ServerRewardDboCache final : public Larkhill::Object {
  public:
    ServerRewardMomentPersistence& GetData() const;  // throws before it is loaded
    void SetData(ServerRewardMomentPersistence& data) { _data = &data; }

    void AddRewardMoment(const RewardMomentNova& reward);                         // in place of one of its id
    RewardMomentNova* FindRewardMoment(const std::string& rewardMomentId) const;  // may be none
    void RemoveRewardMoment(const std::string& rewardMomentId);
    std::vector<RewardMomentNova*> GetAllUnclaimedRewards() const;  // as they were earned

  private:
    ServerRewardMomentPersistence* _data = nullptr;
};

// Holds the one record of which the caches have a half each.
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

// The step of the boot that fills the caches.
class FakeServerInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    FakeServerPersister* _persister = nullptr;
};

}  // namespace Tallow
