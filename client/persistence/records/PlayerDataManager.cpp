/*
 * Gives access by key to the DeviceTags record that the DeviceTagsCache holds; this class keeps no
 * copy. Getters look into that record in memory. Setters change it in place and then call
 * MarkDirty, without which the cache would not know that there is something to write.
 */
#include "client/persistence/records/PlayerDataManager.h"

#include <algorithm>

#include "client/DeviceTags.proto.h"
#include "client/foundation/util/StackTrace.h"
#include "client/persistence/records/DeviceTagsCache.h"
#include "combat/schemas/shared/GameInitState.proto.h"

namespace Tallow {

namespace {

// Uses find because operator[] would insert a missing key, and the map is const. The type of
// `fallback` is taken from the map alone, so a caller can pass a plain 0 for a uint64_t value.
template <class Map>
typename Map::mapped_type StoredValueOr(const Map& values, const std::string& key,
                                        typename Map::mapped_type fallback) {
    const auto found = values.find(key);
    return found != values.end() ? found->second : fallback;
}

}  // namespace

INJECT_FIELDS(PlayerDataManager, NonPropagatingGameController, _cache)

bool PlayerDataManager::HasDeviceInt(const std::string& key) const {
    // Tells a stored 0 from an unknown key, for both of which GetDeviceInt returns 0.
    return _cache->Tags().NamedValues().Ints().contains(key);
}

int32_t PlayerDataManager::GetDeviceInt(const std::string& key) const {
    return StoredValueOr(_cache->Tags().NamedValues().Ints(), key, 0);
}

void PlayerDataManager::SetDeviceInt(const std::string& key, int32_t value) {
    (*_cache->Tags().MutableNamedValues()->MutableInts())[key] = value;
    _cache->MarkDirty();
}

bool PlayerDataManager::HasDeviceBool(const std::string& key) const {
    return _cache->Tags().NamedValues().Bools().contains(key);
}

bool PlayerDataManager::GetDeviceBool(const std::string& key, bool defaultValue) const {
    return StoredValueOr(_cache->Tags().NamedValues().Bools(), key, defaultValue);
}

void PlayerDataManager::SetDeviceBool(const std::string& key, bool value) {
    (*_cache->Tags().MutableNamedValues()->MutableBools())[key] = value;
    _cache->MarkDirty();
}

uint64_t PlayerDataManager::GetDeviceTimestamp(const std::string& key) const {
    return StoredValueOr(_cache->Tags().NamedValues().Timestamps(), key, 0);
}

void PlayerDataManager::SetDeviceTimestamp(const std::string& key, uint64_t value) {
    (*_cache->Tags().MutableNamedValues()->MutableTimestamps())[key] = value;
    _cache->MarkDirty();
}

void PlayerDataManager::SaveBattleState(GameInitState battleState) {
    if (!battleState.HasBattleData())
        throw Larkhill::Exception("A battle's state without BattleData can't be saved");
    // The id must be read before the move below empties `battleState`. For a known id, operator[]
    // returns the existing entry, so a second save replaces the state in place, and earlier
    // pointers to it see the new one.
    GameInitState& saved =
        (*_cache->Tags().MutableBattles()->MutableSaves())[battleState.BattleData().BattleId()];
    saved = std::move(battleState);
    _cache->MarkDirty();
}

// An unknown id removes nothing, but still marks the record as dirty.
void PlayerDataManager::RemoveBattleState(const std::string& battleId) {
    _cache->Tags().MutableBattles()->MutableSaves()->erase(battleId);
    _cache->MarkDirty();
}

GameInitState* PlayerDataManager::GetBattleState(const std::string& battleId) const {
    // Takes the mutable map because the caller may change the state through the pointer. Such a
    // change does not mark the cache as dirty.
    auto& saves = *_cache->Tags().MutableBattles()->MutableSaves();
    const auto found = saves.find(battleId);
    return found != saves.end() ? &found->second : nullptr;
}

std::vector<const GameInitState*> PlayerDataManager::GetSavedBattles() const {
    std::vector<const GameInitState*> states;
    for (const auto& [id, state] : _cache->Tags().Battles().Saves())
        states.push_back(&state);
    // A protobuf map has no defined order, so the states are sorted to give the same result each
    // time. Ids compare as strings: "10" comes before "9".
    std::ranges::sort(states, {}, [](const GameInitState* state) { return state->BattleData().BattleId(); });
    return states;
}

void PlayerDataManager::ClearAllSavedBattlesCheat() {
    _cache->Tags().MutableBattles()->MutableSaves()->clear();
    _cache->MarkDirty();
}

std::string PlayerDataManager::GetOrChooseProfileAvatar() const { return _cache->Tags().ProfileAvatar(); }

void PlayerDataManager::SetProfileAvatar(const std::string& avatar) {
    _cache->Tags().SetProfileAvatar(avatar);
    _cache->MarkDirty();
}

}  // namespace Tallow
