/*
 * Compares the accepted version of the user agreement with the current one from the named values,
 * and fills the settings cache at boot.
 */
#include "client/persistence/records/LocalAccountSettings.h"

#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(LocalAccountSettingsDboCache, Larkhill::Object, _namedValues)

bool LocalAccountSettingsDboCache::HasAcceptedCurrentVersion() const {
    // Tests for equality, not order: if version 3 was accepted, the result is false for a current
    // version of 4 and also of 2.
    return _data.SeenUserAgreementVersion() == _namedValues->IntValue(NamedInts::UserAgreementVersion);
}

void LocalAccountSettingsDboCache::AcceptUserAgreement() {
    _data.SetSeenUserAgreementVersion(_namedValues->IntValue(NamedInts::UserAgreementVersion));
}

INJECT_FIELDS(LocalAccountSettingsPersister, IdentityBasedPersister, _cache)

INJECT_FIELDS(LocalAccountSettingsInitialization, Larkhill::Object, _persister)

void LocalAccountSettingsInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    _persister->InitializeCache();
    onInitialized();
}

}  // namespace Tallow
