#include "client/sdkbridge/stores/KestrelBridge_Persistence.h"

#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow {

KestrelBridge_Persistence::KestrelBridge_Persistence(KestrelNativeStore* pointer)
    : NativeHandle(pointer, sdk.PersistenceWrapper_Dispose) {}

std::string KestrelBridge_Persistence::GetIdentifier() const {
    return MarshalUtility::ReadText(sdk.Persistence_getIdentifier(Hold(*this)));
}
auto KestrelBridge_Persistence::GetStorage() const -> Storage {
    return Storage(sdk.Persistence_getStorage(Hold(*this)));
}
bool KestrelBridge_Persistence::GetEncryption() const { return sdk.Persistence_getEncryption(Hold(*this)); }
void KestrelBridge_Persistence::SetEncryption(bool encryption) {
    sdk.Persistence_setEncryption(Hold(*this), encryption);
}
void KestrelBridge_Persistence::SetValue(const std::string& key, const std::string& value) {
    sdk.Persistence_setValue(Hold(*this), key.c_str(), value.c_str());
}
OptionalText KestrelBridge_Persistence::GetStringValue(const std::string& key) const {
    return MarshalUtility::ReadOptionalText(sdk.Persistence_getStringValue(Hold(*this), key.c_str()));
}
void KestrelBridge_Persistence::AddEntries(const KestrelTextMap& entries) {
    const auto store = Hold(*this);  // must come first: if Hold threw later, nobody would free the map
    sdk.Persistence_addEntries(store, MarshalUtility::ConvertDictionaryToMap(entries));
}
void KestrelBridge_Persistence::Clean() { sdk.Persistence_clean(Hold(*this)); }
void KestrelBridge_Persistence::Synchronize() { sdk.Persistence_synchronize(Hold(*this)); }

namespace KestrelBridge_PersistenceService {

Store GetPersistence(const std::string& identifier, Storage storage) {
    return std::make_shared<KestrelBridge_Persistence>(
        sdk.PersistenceService_getPersistence(identifier.c_str(), int32_t(storage)));
}
Store GetAppPersistence(Storage storage) {
    return std::make_shared<KestrelBridge_Persistence>(
        sdk.PersistenceService_getAppPersistence(int32_t(storage)));
}
Store GetPersistenceForKestrelComponent(const std::string& componentId, Storage storage) {
    return std::make_shared<KestrelBridge_Persistence>(
        sdk.PersistenceService_getPersistenceForKestrelComponent(componentId.c_str(), int32_t(storage)));
}
void MigratePersistence(const std::string& sourcePersistenceId, Storage storage,
                        const std::string& targetPersistenceId,
                        KestrelBridge_Persistence::MergePolicy mergePolicy) {
    sdk.PersistenceService_migratePersistence(sourcePersistenceId.c_str(), int32_t(storage),
                                              targetPersistenceId.c_str(), int32_t(mergePolicy));
}
void WipeAllDataAndForceTerminate() { sdk.PersistenceService_wipeAllDataAndForceTerminate(); }

}  // namespace KestrelBridge_PersistenceService
}  // namespace Tallow
