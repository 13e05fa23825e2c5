#include "client/boot/accounts/keystone/KestrelKeystoneIdentityProvider.h"

#include "client/boot/accounts/conflicts/IdentityConflictManager.h"
#include "client/boot/accounts/keystone/PersonaRequest.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/meta/social/personae/PersonaDataManager.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(KestrelKeystoneIdentityProvider, Larkhill::Object, _keystone, _eventManager, _conflictManager,
              _personaDataSource, _errorRouter, _namedValueService)

void KestrelKeystoneIdentityProvider::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&KestrelKeystoneIdentityProvider::OnStatusUpdate>(_keystone->OnStatusUpdate, this);
    const KestrelErrorHandle error = KestrelBridge_KeystoneDefaultService::Initialize(
        _namedValueService->StringValue(NamedStrings::KeystoneAnonymousSecretKey),
        [this](const PersonaConflictHandle& conflict) { _conflictManager->ReportConflict(conflict); });
    if (!error->IsNull()) _errorRouter->OnError(TallowError::Builder(*error, ""));
    OnStatusUpdate(_keystone->CurrentStatus());
    onInitialized();
}

void KestrelKeystoneIdentityProvider::OnAppReset() {
    if (_personaRequest) _personaRequest->Dispose();
    Unsubscribe<&KestrelKeystoneIdentityProvider::OnStatusUpdate>(_keystone->OnStatusUpdate, this);
    SetCurrentPersona({});
}

void KestrelKeystoneIdentityProvider::RefreshIdentity() {
    SetCurrentPersona(KestrelBridge_KeystoneService::GetPersona());
    if (IsIdentityAvailable()) _personaDataSource->Add(_currentPersona.personaId, _currentPersona);
}

void KestrelKeystoneIdentityProvider::OnStatusUpdate(const KeystoneStatusInfo& info) {
    if (info.status == KeystoneStatus::READY) {
        // The log-out could not be saved, so the next start of the game undoes it.
        if (info.error && info.error->GetCode() == KestrelErrorCode::STORAGE_FULL)
            _errorRouter->OnError(TallowError::Builder(*info.error, "It holds until the next start only:")
                                      .SetIgnorableObject(DoNothingIgnorableObject::Instance));
        _eventManager->Broadcast(GameEvents::Identity::KeystoneAvailable);
        return RequestAnonymousPersona();
    }
    const bool isAway = info.status == KeystoneStatus::UNAVAILABLE || info.status == KeystoneStatus::OFFLINE;
    if (!isAway || !info.error || info.error->GetCode() == KestrelErrorCode::NOT_A_ERROR) return;
    _eventManager->Broadcast(GameEvents::Identity::KeystoneUnavailable);
    if (StringExtensions::IsNullOrWhiteSpace(_currentPersona.status)) TakeCachedPersona();
}

void KestrelKeystoneIdentityProvider::RequestAnonymousPersona() {
    if (_personaRequest) return;
    _personaRequest = Larkhill::New<PersonaRequest>(
        [this](const KestrelBridge_KeystonePersona& persona) {
            SetCurrentPersona(persona);
            _eventManager->Broadcast(GameEvents::Identity::IdentityAvailable);
        },
        [this](const TallowError& error) {
            _eventManager->Broadcast(GameEvents::Identity::IdentityUnavailable, error);
        });
    _personaRequest->Start();
}

void KestrelKeystoneIdentityProvider::TakeCachedPersona() {
    SetCurrentPersona(KestrelBridge_KeystoneService::GetPersona());
    if (!_currentPersona.status.empty()) _eventManager->Broadcast(GameEvents::Identity::IdentityAvailable);
}

void KestrelKeystoneIdentityProvider::SetCurrentPersona(KestrelBridge_KeystonePersona persona) {
    _currentPersona = std::move(persona);
    OnPersonaUpdated();
}

}  // namespace Tallow
