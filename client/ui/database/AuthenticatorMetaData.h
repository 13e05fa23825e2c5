#pragma once

#include <string>
#include <vector>

#include "client/foundation/util/EnumNames.h"
#include "engine/fields/Assets.h"

namespace Tallow {

// The types of accounts with which a player can sign in. Each type has a throttle, a named switch that
// enables it.
enum class SecondaryAuthenticatorType : int32_t {
    AuthenticatorAnonymous,
    AuthenticatorFacebook,
    AuthenticatorGoogle,
    AuthenticatorGameCenter,
    AuthenticatorLantern,
    AuthenticatorApple
};
ENUM_NAMES(SecondaryAuthenticatorType, AuthenticatorAnonymous, AuthenticatorFacebook, AuthenticatorGoogle,
           AuthenticatorGameCenter, AuthenticatorLantern, AuthenticatorApple)

enum class AuthenticatorState : int32_t { LoggedIn, Busy, LoggedOut, Error };
ENUM_NAMES(AuthenticatorState, LoggedIn, Busy, LoggedOut, Error)

struct AuthenticatorDisplayString {
    Tallow::AuthenticatorState AuthenticatorState = Tallow::AuthenticatorState::LoggedIn;
    std::string LocId;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("AuthenticatorState", &T::AuthenticatorState)("LocId", &T::LocId);
    }
};

// Describes the button with which the player signs in by one type of account.
struct AuthenticatorMetaData {
    SecondaryAuthenticatorType AuthenticatorType = SecondaryAuthenticatorType::AuthenticatorAnonymous;
    std::string Alias, IconName, ButtonTexture;
    bool IsEnabledForUnderageUsers = false;
    std::vector<AuthenticatorDisplayString> DisplayStringsForState;

    std::string LocIdForState(AuthenticatorState state) const {  // returns "" for a state without a text
        for (const AuthenticatorDisplayString& text : DisplayStringsForState)
            if (text.AuthenticatorState == state) return text.LocId;
        return {};
    }

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("AuthenticatorType", &T::AuthenticatorType)("Alias", &T::Alias)("IconName", &T::IconName);
        f("ButtonTexture", &T::ButtonTexture)("IsEnabledForUnderageUsers", &T::IsEnabledForUnderageUsers);
        f("DisplayStringsForState", &T::DisplayStringsForState);
    }
};

}  // namespace Tallow
