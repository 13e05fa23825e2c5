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

// Never returns a number twice, not even after another Kestrel_Start. Otherwise, removing an old listener
// could remove a newer one with the same number.
uintptr_t NewListenerNumber();

// The callbacks that the client has registered with one service. Use them only while you hold Lock().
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

// Keeps the player's persona, and which persona owns each account. An e-mail account is named by its address.
// Facebook and Google accounts are named by their authenticators, because the device has at most one of each.
struct Identity {
    enum Status : int32_t { Unavailable, Offline, Authenticating, Ready };

    Identity();
    void Save() const;

    // Throws if the login can't be saved.
    void LogIn(const std::string& authenticator, const std::string& account);
    // If the log-out can't be saved, the player may be logged in again after the next start.
    void LogOut(const std::string& authenticator);
    // Signs the player in again. The listeners are notified of that, and of any persona conflict, on the
    // worker thread.
    void AuthenticateAgain(bool hasPersonaIdChanged = false);
    void ReportConflict() const;
    void Tell(Status newStatus, bool hasPersonaIdChanged = false);
    StatusInfoImpl Describe(bool hasPersonaIdChanged = false) const;

    // Returns the player's own persona, and the personas that own the accounts that are logged in.
    std::vector<std::string> CompetingPersonas() const;
    void Activate(const std::string& keptPersonaId);

    // These maps are saved to the disk.
    std::map<std::string, std::string> names;  // from persona id to name
    // The id of the persona that owns an account, by account. It is "" if the account is not linked yet.
    std::map<std::string, std::string> owners;
    // The account at which the player is logged in, by authenticator.
    std::map<std::string, std::string> logins;

    std::string personaId = Started().deviceUserId;
    std::map<std::string, std::string> inventedNames;
    Status status = Ready;
    std::optional<int32_t> statusError;
    std::optional<int32_t> unsaved;  // why the last log-out was not saved; the next sign-in reports it
    Listeners<KestrelNativeStatusListener, KestrelStatusCallback> statusListeners;
    Listeners<KestrelNativeStateListener, KestrelLoginStateCallback> facebookListeners, connectorListeners;
    KestrelPersonaConflictCallback onConflict = nullptr;
    void* conflictData = nullptr;
};

}  // namespace Kestrel
