#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/KestrelTags.proto.h"

namespace Tallow {

template <class T>
class GenericProtobufPersister;

// Stores what this device knows about logins, age and consent, for all players of the device. Each change is
// written at once.
class KestrelTagsCache final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    KestrelTags Tags;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void Sync();

    bool IsAgeVerified() const { return Tags.AgeCompliance().IsAgeVerified(); }
    bool HasShownThirdPartyGDPRPrompt() const { return Tags.HasShownThirdPartyGDPRPrompt(); }
    bool AreLocalNotificationsEnabled() const { return Tags.LocalNotificationsEnabled(); }

    void StoreGpgsLoginAttemptCount(int32_t loginAttemptCount);
    void StoreAgeComplianceTags(const AgeComplianceTags& ageComplianceTags);
    void StoreHasShownThirdPartyGDPRPromptTag(bool hasShown);
    void StoreLocalNotificationEnabledState(bool isEnabled);

  private:
    GenericProtobufPersister<KestrelTags>* _kestrelTagsPersister = nullptr;
};

}  // namespace Tallow
