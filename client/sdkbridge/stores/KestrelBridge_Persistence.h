#pragma once

#include "client/foundation/injection/Object.h"
#include "client/sdkbridge/core/KestrelValue.h"
#include "client/sdkbridge/core/NativeHandle.h"

struct KestrelNativeStore;

namespace Tallow {

// One of the SDK's own stores of keys and values. IsInvalid is true if the store can't be opened.
class KestrelBridge_Persistence final : public NativeHandle<KestrelNativeStore> {
  public:
    enum class Storage : int32_t { STORAGE_DOCUMENT, STORAGE_CACHE, STORAGE_TEMP };
    enum class MergePolicy : int32_t { MERGE_OVERWRITE, MERGE_SOURCE_FIRST, MERGE_TARGET_FIRST };
    enum class RemoteSynchronization : int32_t { REMOTE_LOCAL, REMOTE_ICLOUD, REMOTE_VAULT_SERVICE };

    explicit KestrelBridge_Persistence(KestrelNativeStore* pointer);

    std::string GetIdentifier() const;
    Storage GetStorage() const;
    bool GetEncryption() const;
    void SetEncryption(bool encryption);
    void SetValue(const std::string& key, const std::string& value);
    OptionalText GetStringValue(const std::string& key) const;
    void AddEntries(const KestrelTextMap& entries);
    void Clean();
    void Synchronize();
};

namespace KestrelBridge_PersistenceService {

using Store = std::shared_ptr<KestrelBridge_Persistence>;
using Storage = KestrelBridge_Persistence::Storage;

Store GetPersistence(const std::string& identifier, Storage storage);
Store GetAppPersistence(Storage storage);
Store GetPersistenceForKestrelComponent(const std::string& componentId, Storage storage);
void MigratePersistence(const std::string& sourcePersistenceId, Storage storage,
                        const std::string& targetPersistenceId,
                        KestrelBridge_Persistence::MergePolicy mergePolicy);
void WipeAllDataAndForceTerminate();  // wipes the SDK's data, not the game's, and ends the process

}  // namespace KestrelBridge_PersistenceService

// Offers WipeAllDataAndForceTerminate as a service, which tests can replace.
class KestrelPersistenceServiceWrapper : public Larkhill::Object {
  public:
    virtual void WipeAllDataAndForceTerminate() {
        KestrelBridge_PersistenceService::WipeAllDataAndForceTerminate();
    }
};

}  // namespace Tallow
