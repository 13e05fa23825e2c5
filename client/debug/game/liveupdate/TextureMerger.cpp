/*
 * Lets textures with the same name, apart from a hash suffix, share one native texture.
 * OnTexture2dAllocated only queues allocations and releases under _pendingMutex; OnPostRender does
 * the work. Releases are handled in every frame, while merging waits until three frames have
 * passed without a new allocation. Merge then compares each queued texture with the sharers
 * recorded for its name.
 */
#include "client/debug/game/liveupdate/TextureMerger.h"

#include <fmt/format.h>

#include <utility>

#include "client/foundation/log/TallowLog.h"

namespace VantorLiveUpdate {

namespace {

void LogLine(const std::string& line) {
    Tallow::TallowLog::Log(Tallow::LogLevel::Info, Tallow::LogCategory::Assets, line);
}

}  // namespace

// Removes a hyphen and eight lowercase hexadecimal digits: "lawn-0123abcd" becomes "lawn". A name
// of nine characters or fewer stays as it is, so the result is never empty for a name that wasn't.
std::string TextureMerger::GetTextureNameNoHash(const std::string& name) {
    constexpr size_t kSuffix = 9;
    if (name.size() <= kSuffix) return name;
    const size_t hyphen = name.size() - kSuffix;
    const bool hasHash =
        name[hyphen] == '-' && name.find_first_not_of("0123456789abcdef", hyphen + 1) == name.npos;
    return hasHash ? name.substr(0, hyphen) : name;
}

void TextureMerger::OnTexture2dAllocated(int32_t instanceId, const std::string& name, int32_t textureId) {
    const std::lock_guard lock(_pendingMutex);
    if (instanceId != 0) {
        if (!name.empty() &&
            _newTexturesByInstanceId.try_emplace(instanceId, textureId, GetTextureNameNoHash(name)).second)
            _framesToMerge = 3;
    } else if (textureId != 0 && !_releasedTextureIds.insert(textureId).second && IsLogEnabled) {
        LogLine("delete texture, no id");
    }
}

void TextureMerger::OnPostRender() {
    // Releases come first, so that the merge can't share with a texture already reported as
    // released.
    RunReleasePass();
    int32_t frames = _framesToMerge;
    // Counts 3, 2, 1 and merges in the call that reaches 0. If the counter changes between the
    // read and the exchange, this frame doesn't count.
    if (frames > 0 && _framesToMerge.compare_exchange_strong(frames, frames - 1) && frames == 1)
        RunMergePass();
}

void TextureMerger::RunReleasePass() {
    std::unique_lock lock(_pendingMutex);
    const std::set<int32_t> released = std::exchange(_releasedTextureIds, {});
    lock.unlock();
    for (const int32_t textureId : released) {
        const auto known = _namesByTextureId.extract(textureId);
        const auto sharers = known ? _allTexturesByName.find(known.mapped()) : _allTexturesByName.end();
        if (sharers == _allTexturesByName.end()) continue;
        std::erase_if(sharers->second.textureIds,
                      [&](const auto& member) { return member.second == textureId; });
        Log("red", "removed", known.mapped(), textureId);
        // Without the entry, the next texture of this name starts a new group with its own
        // pointer.
        if (sharers->second.textureIds.empty()) _allTexturesByName.erase(sharers);
    }
}

void TextureMerger::RunMergePass() {
    std::unique_lock lock(_pendingMutex);
    const std::map<int32_t, TextureInfo> allocated = std::exchange(_newTexturesByInstanceId, {});
    // Must unlock before the loop, because Merge locks the same mutex to queue a texture again.
    lock.unlock();
    for (const auto& [instanceId, info] : allocated)
        Merge(instanceId, info);
}

void TextureMerger::Merge(int32_t instanceId, const TextureInfo& info) {
    _namesByTextureId[info.textureId] = info.name;
    const std::optional<ITextureLookup::Texture> texture = _textures.Find(instanceId);
    if (!texture || texture->Name.empty()) return;
    // There is no native texture yet, so try again in the next frame.
    if (!texture->RawPtr) {
        const std::lock_guard lock(_pendingMutex);
        _newTexturesByInstanceId[instanceId] = info;
        _framesToMerge = 1;
        return;
    }

    const std::string name = GetTextureNameNoHash(texture->Name);
    const auto [entry, isNew] = _allTexturesByName.try_emplace(name, Sharers{texture->RawPtr, {}});
    Sharers& sharers = entry->second;
    if (isNew) Log("green", "added", name, info.textureId);
    if (sharers.rawPtr != texture->RawPtr) {
        // Drops members that no longer use the shared pointer. If none is left, nobody vouches for
        // that pointer, and this texture's own becomes the shared one.
        std::erase_if(sharers.textureIds, [&](const auto& member) {
            return GetTextureRawPtrFromInstanceId(member.first) != sharers.rawPtr;
        });
        if (sharers.textureIds.empty()) {
            sharers.rawPtr = texture->RawPtr;
        } else {
            Log("lime", "sharing", name, info.textureId);
            _textures.UseNativeTexture(instanceId, sharers.rawPtr);
        }
    }
    sharers.textureIds[instanceId] = info.textureId;
}

// Returns null for an unknown or unnamed texture, which therefore never matches a shared pointer.
const void* TextureMerger::GetTextureRawPtrFromInstanceId(int32_t instanceId) const {
    const std::optional<ITextureLookup::Texture> texture = _textures.Find(instanceId);
    return texture && !texture->Name.empty() ? texture->RawPtr : nullptr;
}

void TextureMerger::Log(const char* color, const char* what, const std::string& name,
                        int32_t textureId) const {
    if (IsLogEnabled)
        LogLine(fmt::format("<color={}>texture {}:{} textureid:{}</color>", color, what, name, textureId));
}

}  // namespace VantorLiveUpdate
