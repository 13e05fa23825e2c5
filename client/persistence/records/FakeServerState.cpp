/*
 * Stores event progress and unclaimed rewards in one FakeServerPersistence message, which
 * FakeServerPersister owns. At boot, FakeServerInitialization has the persister load the message
 * and give each cache a pointer to its part. The caches then edit that message in place, so
 * WriteAllCacheData can write it without collecting anything from them. Until the load, access to
 * the data throws.
 */
#include "client/persistence/records/FakeServerState.h"

#include <algorithm>
#include <map>

#include "client/foundation/util/StackTrace.h"

namespace Tallow {

namespace {

// Takes the raw pointers of the caches as well as the optional of the persister, since both can be
// tested and dereferenced in the same way.
template <class Pointer>
auto& LoadedServerState(Pointer& data) {
    if (!data) throw Larkhill::Exception("The state of the fake server is not loaded yet");
    return *data;
}

// Searches from the start, because the rewards are a list of entries with keys and not a map.
// Returns the end iterator if no entry has the id.
auto FindRewardEntry(ServerRewardMomentPersistence& data, const std::string& id) {
    auto& entries = *data.MutableUnclaimedRewards();
    return std::find_if(entries.begin(), entries.end(), [&](const auto& entry) { return entry.Key() == id; });
}

}  // namespace

ServerEventPersistence& ServerEventDboCache::GetData() const { return LoadedServerState(_data); }

EventProgressServerState* ServerEventDboCache::GetEventState(const std::string& eventInstanceId) const {
    const auto found = GetEventsMap().find(eventInstanceId);
    return found != GetEventsMap().end() ? &found->second : nullptr;
}

std::vector<EventProgressServerState*> ServerEventDboCache::GetAllEvents() const {
    // The keys are views of the ids in the record, which stay valid because nothing changes the
    // record here.
    std::map<std::string_view, EventProgressServerState*> byId;  // the record's own order is random
    for (auto& [id, state] : GetEventsMap())
        byId.emplace(id, &state);
    std::vector<EventProgressServerState*> states;
    for (const auto& [id, state] : byId)
        states.push_back(state);
    return states;
}

void ServerEventDboCache::CreateEvent(const std::string& eventInstanceId, int32_t eventDefinitionId,
                                      int64_t endTimestamp) {
    EventProgressServerState& state = GetEventsMap()[eventInstanceId];
    // operator[] returns the existing state if the id is known, so its old progress must be
    // cleared before the new values are set.
    state.Clear();
    state.SetEventId(eventDefinitionId);
    state.SetEndTimeStamp(endTimestamp);
}

ServerRewardMomentPersistence& ServerRewardDboCache::GetData() const { return LoadedServerState(_data); }

void ServerRewardDboCache::AddRewardMoment(const RewardMomentNova& reward) {
    RewardMomentNova* stored = FindRewardMoment(reward.Id());
    if (!stored) {
        // A new reward goes to the end, which keeps the list in the order of earning. A reward
        // with a known id is overwritten where it stands, so it keeps its place.
        auto& entry = *GetData().MutableUnclaimedRewards()->Add();
        entry.SetKey(reward.Id());
        stored = entry.MutableValue();
    }
    *stored = reward;
}

RewardMomentNova* ServerRewardDboCache::FindRewardMoment(const std::string& rewardMomentId) const {
    const auto found = FindRewardEntry(GetData(), rewardMomentId);
    return found != GetData().MutableUnclaimedRewards()->end() ? found->MutableValue() : nullptr;
}

void ServerRewardDboCache::RemoveRewardMoment(const std::string& rewardMomentId) {
    auto& entries = *GetData().MutableUnclaimedRewards();
    if (const auto found = FindRewardEntry(GetData(), rewardMomentId); found != entries.end())
        entries.erase(found);
}

std::vector<RewardMomentNova*> ServerRewardDboCache::GetAllUnclaimedRewards() const {
    std::vector<RewardMomentNova*> rewards;
    for (auto& entry : *GetData().MutableUnclaimedRewards())
        rewards.push_back(entry.MutableValue());
    return rewards;
}

INJECT_FIELDS(FakeServerPersister, IdentityBasedPersister, _eventDboCache, _rewardDboCache)

void FakeServerPersister::InitializeCaches() {
    _record = LoadOrCreate();
    // The pointers lead into _record, so it must be filled first and must outlive their use. If
    // the record is loaded again, both caches need new pointers.
    _eventDboCache->SetData(*_record->MutableEvent());
    _rewardDboCache->SetData(*_record->MutableRewardMoment());
}

// Throws if InitializeCaches has not run, so an unloaded state can't replace the stored record.
void FakeServerPersister::WriteAllCacheData() { Write(LoadedServerState(_record)); }

INJECT_FIELDS(FakeServerInitialization, Larkhill::Object, _persister)

void FakeServerInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    _persister->InitializeCaches();
    onInitialized();
}

}  // namespace Tallow
