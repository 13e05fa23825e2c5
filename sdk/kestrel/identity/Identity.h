#pragma once

#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <vector>

#include "sdk/kestrel/core/StandIn.h"

namespace Kestrel {

inline constexpr const char* kKeystoneErrors = "KeystoneError";
inline constexpr const char* kEmailAuthenticator = "KEELHOLD";
inline constexpr const char* kFacebookAuthenticator = "AUTHENTICATOR_FACEBOOK";
inline constexpr const char* kGoogleAuthenticator = "AUTHENTICATOR_GOOGLE";

uintptr_t NewListenerNumber();  // never the same twice, so one of an earlier start removes nothing

// Those who hear of one service's changes. With the lock.
template <class Native, class Callback>
struct Listeners {
    Native* Add(Callback callback, void* data) {
        const uintptr_t number = NewListenerNumber();
        byNumber[number] = {callback, data};
        return reinterpret_cast<Native*>(number);
    }
    void Remove(Native* listener) {
        if (const auto removed = byNumber.extract(reinterpret_cast<uintptr_t>(listener)))
            DisposeRemovedListener(removed.mapped().second);
    }

    std::map<uintptr_t, std::pair<Callback, void*>> byNumber;
};

// Who the player is, and which accounts lead to which persona. An account is an e-mail address, or the name
// of an authenticator for the one that this device has there.
struct Identity {
    enum Status : int32_t { Unavailable, Offline, Authenticating, Ready };

    Identity();
    void Save() const;

    void LogIn(const std::string& authenticator, const std::string& account);  // and keeps that
    void LogOut(const std::string& authenticator);  // until the next start, if the disk refuses it
    // Tells the listeners, later, of a new sign-in and of a conflict that it has found.
    void AuthenticateAgain(bool hasPersonaIdChanged = false);
    void ReportConflict() const;
    void Tell(Status newStatus, bool hasPersonaIdChanged = false);
    StatusInfoImpl Describe(bool hasPersonaIdChanged = false) const;

    // The player's own, and those to which the accounts that are logged in belong.
    std::vector<std::string> CompetingPersonas() const;
    void Activate(const std::string& keptPersonaId);

    // Kept
    std::map<std::string, std::string> names;  // by persona id
    std::map<std::string, std::string>
        owners;  // persona ids by account; empty for one that is not linked yet
    std::map<std::string, std::string> logins;  // accounts by authenticator

    std::string personaId = Started().deviceUserId;
    std::map<std::string, std::string> inventedNames;
    Status status = Ready;
    std::optional<int32_t> statusError;
    std::optional<int32_t> unsaved;  // the disk's refusal of the last change: the next sign-in tells it
    Listeners<KestrelNativeStatusListener, KestrelStatusCallback> statusListeners;
    Listeners<KestrelNativeStateListener, KestrelLoginStateCallback> facebookListeners, connectorListeners;
    KestrelPersonaConflictCallback onConflict = nullptr;
    void* conflictData = nullptr;
};

}  // namespace Kestrel
