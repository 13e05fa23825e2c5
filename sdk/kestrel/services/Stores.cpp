#include <filesystem>

#include "sdk/kestrel/core/StandIn.h"
#include "sdk/kestrel/core/StateFile.h"
#include "sdk/kestrel/core/Values.h"

// The client's reference to one of the SDK's key-value stores. Holds only the store's name and not its
// content, so that all references to a store see the same content.
struct KestrelNativeStore {
    std::string identifier;
    int32_t storage;
};

namespace Kestrel {

namespace {

constexpr int32_t kStorageAreas = 3;
constexpr int32_t kMergeOverwrite = 0, kMergeTargetFirst = 2;

// The content of one key-value store. isEncrypted is saved, but nothing is encrypted, because no store holds
// a secret.
struct StoreContent {
    bool isEncrypted = false;
    std::map<std::string, std::string> values;
};
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(StoreContent, isEncrypted, values)

// All stores are in one file. If each store had a file of its own, its identifier would be a part of the
// path, and could lead out of the folder.
struct Stores {
    Stores() {
        StateFile::Load("stores", [this](const nlohmann::json& kept) { all = kept.get<decltype(all)>(); });
    }
    void Save() const { StateFile::Save("stores", all); }
    static std::string KeyOf(const KestrelNativeStore& store) {
        return std::to_string(store.storage) + '/' + store.identifier;
    }

    std::map<std::string, StoreContent> all;
};

KestrelNativeStore* OpenStore(const std::string& identifier, int32_t storage) {
    if (identifier.empty() || storage < 0 || storage >= kStorageAreas) return nullptr;
    return new KestrelNativeStore{identifier, storage};
}

StoreContent ContentOf(const KestrelNativeStore* store) {
    const auto stores = Use<Stores>();
    const auto found = store ? stores->all.find(Stores::KeyOf(*store)) : stores->all.end();
    return found == stores->all.end() ? StoreContent() : found->second;
}

void ChangeStore(const KestrelNativeStore* store, const std::function<void(StoreContent&)>& change) {
    if (!store) return;
    const auto stores = Use<Stores>();
    change(stores->all[Stores::KeyOf(*store)]);
    TryToSave(stores.state);
}

}  // namespace

extern "C" {

KestrelNativeStore* KestrelBridge_PersistenceService_getPersistence(const char* identifier, int32_t storage) {
    return OpenStore(Text(identifier), storage);
}

KestrelNativeStore* KestrelBridge_PersistenceService_getAppPersistence(int32_t storage) {
    return OpenStore("[APPLICATION]", storage);
}

KestrelNativeStore* KestrelBridge_PersistenceService_getPersistenceForKestrelComponent(
    const char* componentId, int32_t storage) {
    return OpenStore("[COMPONENT]" + Text(componentId), storage);
}

void KestrelBridge_PersistenceService_migratePersistence(const char* sourceId, int32_t storage,
                                                         const char* targetId, int32_t mergePolicy) {
    const auto stores = Use<Stores>();
    const KestrelNativeStore target{Text(targetId), storage};
    if (target.identifier == Text(sourceId)) return;
    const auto source = stores->all.extract(Stores::KeyOf({Text(sourceId), storage}));
    if (!source) return;
    ChangeStore(&target, [&](StoreContent& content) {
        if (mergePolicy == kMergeOverwrite) content.values.clear();
        for (const auto& [key, value] : source.mapped().values)
            if (mergePolicy != kMergeTargetFirst || !content.values.contains(key))
                content.values[key] = value;
    });
}

// Holds the lock until the process ends, so that the worker cannot write anything back.
void KestrelBridge_PersistenceService_wipeAllDataAndForceTerminate() {
    const auto lock = Lock();
    std::error_code ignored;
    if (!Started().folder.empty()) std::filesystem::remove_all(Started().folder, ignored);
    Started().endProcess();
}

char* KestrelBridge_Persistence_getIdentifier(KestrelNativeStore* store) {
    return store ? NewText(store->identifier) : nullptr;
}

int32_t KestrelBridge_Persistence_getStorage(KestrelNativeStore* store) { return store ? store->storage : 0; }

KestrelFlag8 KestrelBridge_Persistence_getEncryption(KestrelNativeStore* store) {
    return ContentOf(store).isEncrypted;
}

void KestrelBridge_Persistence_setEncryption(KestrelNativeStore* store, KestrelFlag32 isEncrypted) {
    ChangeStore(store, [&](StoreContent& content) { content.isEncrypted = isEncrypted; });
}

void KestrelBridge_Persistence_setValue(KestrelNativeStore* store, const char* key, const char* value) {
    ChangeStore(store, [&](StoreContent& content) { content.values[Text(key)] = Text(value); });
}

char* KestrelBridge_Persistence_getStringValue(KestrelNativeStore* store, const char* key) {
    const StoreContent content = ContentOf(store);
    const auto found = content.values.find(Text(key));
    return found == content.values.end() ? nullptr : NewText(found->second);
}

void KestrelBridge_Persistence_addEntries(KestrelNativeStore* store, KestrelBridge_Map map) {
    ChangeStore(store, [entries = Take(map)](StoreContent& content) {
        for (const auto& [key, value] : entries)
            content.values[key] = value;
    });
}

void KestrelBridge_Persistence_clean(KestrelNativeStore* store) {
    ChangeStore(store, [](StoreContent& content) { content.values.clear(); });
}

void KestrelBridge_Persistence_synchronize(KestrelNativeStore*) {}  // each change is on the disk at once

void KestrelBridge_PersistenceWrapper_Dispose(KestrelNativeStore* store) { delete store; }
}

}  // namespace Kestrel
