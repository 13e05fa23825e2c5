#pragma once

#include "app/boot/Boot_testing.h"
#include "engine/pointer/Hand.h"
#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/identity/IdentityControl.h"

namespace Tallow {

class AccountsTest : public BootTest {
  protected:
    static constexpr const char* kAddress = "ivy@example.org";

    AccountsTest() {
        player.UseOlderBoot();
        // The game is served without these, but the SDK's stand-in can play them.
        player.SetThrottle("AuthenticatorFacebook", true);
        player.SetThrottle("AuthenticatorGoogle", true);
    }

    // The SDK's stand-in runs by then, and nothing has asked it who the player is.
    void StartUntilAgeGate() {
        player.Start();
        player.WaitForScreen("ageGate");
    }
    void OpenSettings(const char* button) {
        if (!player.IsOn("settings")) player.Navigate("enter_settings");
        player.Tap(button);
    }
    void TypeInto(const char* field, std::string_view text) {
        player.Tap(field);
        player.Type(text);
    }
    void AskForCode() {
        OpenSettings("openAccounts");
        player.Tap("email");
        TypeInto("emailInput", "Ivy@example.org");  // as a phone begins it
        player.Tap("sendCode");
        player.WaitFor("codeInput");
    }
    void EnterCode(const std::string& code) {
        TypeInto("codeInput", code);
        player.Tap("confirmCode");
    }
    // The rows of the conflict: first the device's own profile, then the account's.
    void PickProfile(size_t row) {
        player.WaitForScreen("conflictList");
        player.WaitFor("keep");
        player.Hand().Tap(Engine::Hand::PointOf(*Engine::Hand::FindAll("keep").at(row)));
        player.WaitFor("confirmChoice");
    }
};

}  // namespace Tallow
