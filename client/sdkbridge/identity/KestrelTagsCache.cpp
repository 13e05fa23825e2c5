#include "client/sdkbridge/identity/KestrelTagsCache.h"

#include "client/persistence/files/Persister.h"

namespace Tallow {

INJECT_FIELDS(KestrelTagsCache, Larkhill::Object, _kestrelTagsPersister)

void KestrelTagsCache::Initialize(Larkhill::Callback<> onInitialized) {
    Tags = _kestrelTagsPersister->LoadOrCreate();
    onInitialized();
}

void KestrelTagsCache::Sync() { _kestrelTagsPersister->Write(Tags); }

void KestrelTagsCache::StoreGpgsLoginAttemptCount(int32_t loginAttemptCount) {
    Tags.SetGoogleLoginAttemptCount(loginAttemptCount);
    Sync();
}

void KestrelTagsCache::StoreAgeComplianceTags(const AgeComplianceTags& ageComplianceTags) {
    *Tags.MutableAgeCompliance() = ageComplianceTags;
    Sync();
}

void KestrelTagsCache::StoreHasShownThirdPartyGDPRPromptTag(bool hasShown) {
    Tags.SetHasShownThirdPartyGDPRPrompt(hasShown);
    Sync();
}

void KestrelTagsCache::StoreLocalNotificationEnabledState(bool isEnabled) {
    Tags.SetLocalNotificationsEnabled(isEnabled);
    Sync();
}

}  // namespace Tallow
