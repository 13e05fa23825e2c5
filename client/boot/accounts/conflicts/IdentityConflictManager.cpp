#include "client/boot/accounts/conflicts/IdentityConflictManager.h"

#include <algorithm>

#include "client/boot/accounts/AccountTelemetry.h"
#include "client/boot/accounts/conflicts/ConflictProfileDataManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"

namespace Tallow {

void IdentityConflictDataModel::ReportConflict(const PersonaConflictHandle& resolver) {
    _hasConflictInfo = resolver && !resolver->IsInvalid() && !resolver->IsClosed() &&
                       resolver->GetConflictedPersonaIds().size() > 1;
    if (_hasConflictInfo) SetConflictResolutionState(IdentityConflictResolutionState::ConflictDetected);
}

void IdentityConflictDataModel::SetConflictResolutionState(IdentityConflictResolutionState state) {
    if (std::exchange(_state, state) != state) OnIdentityConflictStateChanged(state);
}

void IdentityConflictDataModel::Reset() {
    SetConflictResolutionState(IdentityConflictResolutionState::ConflictResolved);
    _hasConflictInfo = false;
}

INJECT_FIELDS(IdentityConflictManager, Larkhill::Object, _identityProvider, _eventManager, _telemetry,
              _conflictProfiles, _identityConflictData)

void IdentityConflictManager::ReportConflict(const PersonaConflictHandle& resolver) {
    _identityConflictData->ReportConflict(resolver);
    if (_identityConflictData->ConflictResolutionState() != IdentityConflictResolutionState::ConflictDetected)
        return _eventManager->Broadcast(GameEvents::Identity::ConflictedProfilesInformationFetched, false);
    CacheIdentityConflictResults(resolver);
    _eventManager->Broadcast(GameEvents::Identity::IdentityConflictReported);
    if (_context != IdentityConflictContext::SilentLogin) FetchConflictedProfilesInfo();
}

void IdentityConflictManager::FetchConflictedProfilesFromSilentLogin() {
    _context = IdentityConflictContext::SilentLogin;
    FetchConflictedProfilesInfo();
}

void IdentityConflictManager::FetchConflictedProfilesInfo() {
    if (!_identityConflictData->HasConflictInfo()) return;
    _conflictedPlayerInfos.clear();
    _identityConflictData->SetConflictResolutionState(IdentityConflictResolutionState::UnresolvedConflict);
    _conflictProfiles->FetchConflictProfiles(
        _resolver->GetConflictedPersonaIds(), [this](const std::vector<PublicPlayerInfo>& profiles) {
            _conflictedPlayerInfos = profiles;
            _eventManager->Broadcast(GameEvents::Identity::ConflictedProfilesInformationFetched,
                                     profiles.size() > 1);
            if (profiles.size() < 2) Reset();
        });
}

void IdentityConflictManager::ResolveConflict(const std::string& identityToUse) {
    if (identityToUse.empty() || !_identityConflictData->HasConflictInfo())
        return _eventManager->Broadcast(GameEvents::Identity::IdentityChanged, false);
    const std::vector<std::string> personaIds = _resolver->GetConflictedPersonaIds();
    if (std::ranges::count(personaIds, identityToUse) > 0) {
        const bool isAnother = _identityProvider->CurrentPersonaId() != identityToUse;
        _resolver->ResolveConflict(identityToUse);
        _telemetry->DispatchConflictResolutionTelemetry(identityToUse, personaIds);
        _eventManager->Broadcast(GameEvents::Identity::IdentityChanged, isAnother);
    }
    Reset();
}

void IdentityConflictManager::Reset() {
    _identityConflictData->Reset();
    _conflictedPlayerInfos.clear();
    _context = IdentityConflictContext::AutoLogin;
}

}  // namespace Tallow
