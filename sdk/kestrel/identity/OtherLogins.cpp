#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/Values.h"
#include "sdk/kestrel/identity/Identity.h"

namespace Kestrel {

namespace {

constexpr int32_t kLoggedIn = 0, kLoggedOut = 1;
constexpr int32_t kGoogleLoggedIn = 2, kGoogleLoggedOut = 3, kGoogleLoginCancelled = 10002;

bool IsLoggedInWith(const char* authenticator) { return Use<Identity>()->logins.contains(authenticator); }

// Logs the player in to the device's account at this authenticator. Succeeds only if a test has added that
// account.
bool TryToLogIn(const char* authenticator) {
    const auto identity = Use<Identity>();
    if (!identity->owners.contains(authenticator)) return false;
    identity->LogIn(authenticator, authenticator);
    return true;
}

void TellFacebookState(int32_t state) {
    const auto identity = Use<Identity>();
    for (const auto& [number, listener] : identity->facebookListeners.byNumber)
        listener.first(state, listener.second);
}

KestrelNativeError* NewNoAccountError() { return NewError(kNotAvailable, "This device has no such account"); }

}  // namespace

extern "C" {

int32_t KestrelBridge_Facebook2_getState() {
    return IsLoggedInWith(kFacebookAuthenticator) ? kLoggedIn : kLoggedOut;
}

KestrelNativeStateListener* KestrelBridge_Facebook2_addStateChangedListener(
    KestrelLoginStateCallback callback, void* data) {
    return Use<Identity>()->facebookListeners.Add(callback, data);
}

void KestrelBridge_Facebook2_removeStateChangedListener(KestrelNativeStateListener* listener) {
    Use<Identity>()->facebookListeners.Remove(listener);
}

void KestrelBridge_Facebook2_login(char** permissions, KestrelTextCallback callback, void* data) {
    Take(permissions);
    const auto identity = Use<Identity>();
    Reply(__func__, callback, data, [=] {
        const bool wasLoggedIn = IsLoggedInWith(kFacebookAuthenticator);
        const bool isLoggedIn = TryToLogIn(kFacebookAuthenticator);
        callback("{}", isLoggedIn ? nullptr : NewNoAccountError(), data);
        if (isLoggedIn && !wasLoggedIn) TellFacebookState(kLoggedIn);
    });
    identity->AuthenticateAgain();
}

void KestrelBridge_Facebook2_logout() {
    const auto identity = Use<Identity>();
    Later([] {
        if (!IsLoggedInWith(kFacebookAuthenticator)) return;
        Use<Identity>()->LogOut(kFacebookAuthenticator);
        TellFacebookState(kLoggedOut);
    });
    identity->AuthenticateAgain();
}

void KestrelBridge_Facebook_login(char** permissions, KestrelFlagCallback callback, void* data) {
    Take(permissions);
    Reply(__func__, callback, data, [=] { callback(false, NewNoAccountError(), data); });
}

int32_t KestrelBridge_GoogleService_getState() {
    return IsLoggedInWith(kGoogleAuthenticator) ? kGoogleLoggedIn : kGoogleLoggedOut;
}

// If there is no account, reports "cancelled". The game also tries this login by itself after it has
// started, and would open a dialog for any other error.
void KestrelBridge_GoogleService_login(char** scopes, KestrelTextCallback callback, void* data) {
    Take(scopes);
    const auto identity = Use<Identity>();
    Reply(__func__, callback, data, [=] {
        if (TryToLogIn(kGoogleAuthenticator)) return callback("{}", nullptr, data);
        callback("{}", NewError(kGoogleLoginCancelled, "No account was chosen", "KestrelGoogleError"), data);
    });
    identity->AuthenticateAgain();
}

void KestrelBridge_GoogleService_logout() {
    const auto identity = Use<Identity>();
    identity->LogOut(kGoogleAuthenticator);
    identity->AuthenticateAgain();
}

int32_t KestrelBridge_Apple_getState() { return kLoggedOut; }

void KestrelBridge_Apple_login(KestrelLoginCallback callback, void* data) {
    Reply(__func__, callback, data, [=] { callback(NewNoAccountError(), data); });
}

// These services are not available here, so the player is always logged out of them.
int32_t KestrelBridge_FacebookGetState() { return kLoggedOut; }
int32_t KestrelBridge_TwitchGetState() { return kLoggedOut; }
int32_t KestrelBridge_TwitterGetState() { return kLoggedOut; }
int32_t KestrelBridge_KakaoGetState() { return kLoggedOut; }
int32_t KestrelBridge_LineGetState() { return kLoggedOut; }
int32_t KestrelBridge_GameCenterGetState() { return kLoggedOut; }
int32_t KestrelBridge_SocialConnectorGoogle_getState() { return kLoggedOut; }

KestrelNativeStateListener* KestrelBridge_SocialConnectorGoogle_addStateChangedListener(
    KestrelLoginStateCallback callback, void* data) {
    return Use<Identity>()->connectorListeners.Add(callback, data);
}

void KestrelBridge_SocialConnectorGoogle_removeStateChangedListener(KestrelNativeStateListener* listener) {
    Use<Identity>()->connectorListeners.Remove(listener);
}

void KestrelBridge_SocialConnectorGoogle_connect(KestrelAuthCodeCallback, void* data) {
    DisposeRemovedListener(data);
}

void KestrelBridge_SocialConnectorGoogle_connectWithSources(KestrelAuthCodeCallback, void* data, const char*,
                                                            const char*) {
    DisposeRemovedListener(data);
}
}

}  // namespace Kestrel
