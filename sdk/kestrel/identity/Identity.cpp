#include "sdk/kestrel/identity/Identity.h"

#include <algorithm>
#include <atomic>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StateFile.h"
#include "sdk/kestrel/core/Values.h"
#include "sdk/kestrel/identity/IdentityControl.h"

struct KestrelNativePersonaConflict {
    std::vector<std::string> personaIds;
};

namespace Kestrel {

uintptr_t NewListenerNumber() {
    static std::atomic<uintptr_t> last = 0;
    return ++last;
}

Identity::Identity() {
    StateFile::Load("identity", [this](const nlohmann::json& kept) {
        using Texts = std::map<std::string, std::string>;
        std::tie(names, owners, logins) = std::tuple(
            kept.at("names").get<Texts>(), kept.at("owners").get<Texts>(), kept.at("logins").get<Texts>());
    });
}

void Identity::Save() const {
    StateFile::Save("identity", {{"names", names}, {"owners", owners}, {"logins", logins}});
}

void Identity::LogIn(const std::string& authenticator, const std::string& account) {
    Change(*this, [&] {
        logins[authenticator] = account;
        if (owners[account].empty()) owners[account] = personaId;
    });
}

void Identity::LogOut(const std::string& authenticator) {
    logins.erase(authenticator);
    unsaved = TryToSave(*this);
}

void Identity::AuthenticateAgain(bool hasPersonaIdChanged) {
    Later([hasPersonaIdChanged] {
        const auto identity = Use<Identity>();
        identity->statusError.reset();
        identity->Tell(Authenticating);
        identity->ReportConflict();
        identity->statusError = std::exchange(identity->unsaved, {});
        identity->Tell(Ready, hasPersonaIdChanged);
    });
}

void Identity::ReportConflict() const {
    const std::vector<std::string> personaIds = CompetingPersonas();
    if (onConflict && personaIds.size() > 1)
        onConflict(new KestrelNativePersonaConflict{personaIds}, conflictData);
}

void Identity::Tell(Status newStatus, bool hasPersonaIdChanged) {
    status = newStatus;
    for (const auto& [number, listener] : statusListeners.byNumber)
        listener.first(Describe(hasPersonaIdChanged), listener.second);
}

StatusInfoImpl Identity::Describe(bool hasPersonaIdChanged) const {
    return {status, CompetingPersonas().size() > 1, hasPersonaIdChanged,
            statusError ? NewError(*statusError, "The identity service has failed") : nullptr};
}

std::vector<std::string> Identity::CompetingPersonas() const {
    std::vector<std::string> personaIds = {personaId};
    for (const auto& [authenticator, account] : logins) {
        const auto owner = owners.find(account);
        if (owner != owners.end() && !owner->second.empty() &&
            std::ranges::count(personaIds, owner->second) == 0)
            personaIds.push_back(owner->second);
    }
    return personaIds;
}

// Makes this persona, which the player has kept in a persona conflict, the owner of all accounts that are
// logged in.
void Identity::Activate(const std::string& keptPersonaId) {
    const bool hasChanged = keptPersonaId != personaId;
    Change(*this, [&] {
        for (const auto& [authenticator, account] : logins)
            owners[account] = keptPersonaId;
    });
    if (hasChanged && Started().replaceDeviceUserId) Started().replaceDeviceUserId(keptPersonaId.c_str());
    personaId = keptPersonaId;
    AuthenticateAgain(hasChanged);
}

void Control::AddAccount(const std::string& account, const std::string& personaId) {
    const auto identity = Use<Identity>();
    identity->owners[account] = personaId;
    identity->Save();
}

void Control::SetIdentityStatus(int32_t status, std::optional<int32_t> errorCode) {
    const auto identity = Use<Identity>();
    identity->statusError = errorCode;
    identity->Tell(Identity::Status(status));
}

extern "C" {

KestrelNativeError* KestrelBridge_KeystoneDefaultService_initialize(const char*,
                                                                    KestrelPersonaConflictCallback callback,
                                                                    void* data) {
    const auto identity = Use<Identity>();
    if (identity->onConflict) DisposeRemovedListener(identity->conflictData);
    identity->onConflict = callback;
    identity->conflictData = data;
    // If a persona conflict is still unresolved from before this start, reports it again.
    Later([] { Use<Identity>()->ReportConflict(); });
    return TakeScriptedFailure(__func__);
}

KestrelNativeStatusListener* KestrelBridge_KeystoneService_addStatusUpdateListener(
    KestrelStatusCallback callback, void* data) {
    return Use<Identity>()->statusListeners.Add(callback, data);
}

void KestrelBridge_KeystoneService_removeStatusUpdateListener(KestrelNativeStatusListener* listener) {
    Use<Identity>()->statusListeners.Remove(listener);
}

StatusInfoImpl KestrelBridge_KeystoneService_getStatusInfo() { return Use<Identity>()->Describe(); }

char** KestrelBridge_KeystoneService_getLoggedInAuthenticators() {
    const auto identity = Use<Identity>();
    std::vector<std::string> authenticators = {"AUTHENTICATOR_ANONYMOUS"};
    for (const auto& [authenticator, account] : identity->logins)
        authenticators.push_back(authenticator);
    return NewTexts(authenticators);
}

// Any text will do as the token, because the game server checks the token of the backend and not this one.
char* KestrelBridge_KeystoneService_getAccessToken() {
    return NewText(Use<Identity>()->status == Identity::Ready ? "local" : "");
}

char* KestrelBridge_KeystoneService_getTelemetryId() { return NewText(Use<Identity>()->personaId); }

char** KestrelBridge_KeystonePersonaConflictResolver_getConflictedPersonaIds(
    KestrelNativePersonaConflict* conflict) {
    return conflict ? NewTexts(conflict->personaIds) : nullptr;
}

char* KestrelBridge_KeystonePersonaConflictResolver_getConflictedPersonaLinks(KestrelNativePersonaConflict*) {
    const auto identity = Use<Identity>();
    nlohmann::json links = {{identity->personaId, {"AUTHENTICATOR_ANONYMOUS"}}};
    for (const auto& [authenticator, account] : identity->logins)
        links[identity->owners[account]].push_back(authenticator);
    return NewText(links.dump());
}

void KestrelBridge_KeystonePersonaConflictResolver_resolveConflict(KestrelNativePersonaConflict* conflict,
                                                                   const char* activePersonaId) {
    if (conflict && std::ranges::count(conflict->personaIds, Text(activePersonaId)) > 0)
        Use<Identity>()->Activate(activePersonaId);
}

void KestrelBridge_KeystonePersonaConflictResolver_cancelConflictResolution(KestrelNativePersonaConflict*) {
    const auto identity = Use<Identity>();
    std::erase_if(identity->logins,
                  [&](const auto& login) { return identity->owners[login.second] != identity->personaId; });
    identity->unsaved = TryToSave(identity.state);
    identity->AuthenticateAgain();
}

void KestrelBridge_KeystonePersonaConflictResolver_dispose(KestrelNativePersonaConflict* conflict) {
    delete conflict;
}
}

}  // namespace Kestrel
