#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/LocalAccountSettings.proto.h"
#include "client/persistence/files/Persister.h"

namespace Tallow {

class INamedValueService;

// Remembers which user agreement the player has accepted. Changes stay in memory until the persister writes
// them.
class LocalAccountSettingsDboCache final : public Larkhill::Object {
    INJECTABLE();

  public:
    const LocalAccountSettings& GetData() const { return _data; }
    void SetData(LocalAccountSettings data) { _data = std::move(data); }

    // True only if the player has accepted exactly the current version of the user agreement.
    bool HasAcceptedCurrentVersion() const;
    void AcceptUserAgreement();
    void ClearUserAgreement() { _data.SetSeenUserAgreementVersion(0); }

  private:
    LocalAccountSettings _data;
    const INamedValueService* _namedValues = nullptr;
};

class LocalAccountSettingsPersister final : public IdentityBasedPersister<LocalAccountSettings> {
    INJECTABLE();

  public:
    LocalAccountSettingsPersister() : IdentityBasedPersister("local_account") {}

    void InitializeCache() { _cache->SetData(LoadOrCreate()); }
    void WriteAllCacheData() { Write(_cache->GetData()); }

  private:
    LocalAccountSettingsDboCache* _cache = nullptr;
};

// The step of the boot that loads the stored settings into the LocalAccountSettingsDboCache.
class LocalAccountSettingsInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    LocalAccountSettingsPersister* _persister = nullptr;
};

}  // namespace Tallow
