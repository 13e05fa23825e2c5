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
        player.UseFullBoot();
        // The shipped game disables these accounts, but the SDK's stand-in supports them.
        player.SetThrottle("AuthenticatorFacebook", true);
        player.SetThrottle("AuthenticatorGoogle", true);
    }

    // Starts the game, and waits for the age gate. There a test can still script the persona service, because
    // the game has not requested a persona yet.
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
        TypeInto("emailInput", "Ivy@example.org");  // phones capitalize the first letter
        player.Tap("sendCode");
        player.WaitFor("codeInput");
    }
    void EnterCode(const std::string& code) {
        TypeInto("codeInput", code);
        player.Tap("confirmCode");
    }
    // Row 0 is the device's own profile, row 1 the account's.
    void PickProfile(size_t row) {
        player.WaitForScreen("conflictList");
        player.WaitFor("keep");
        player.Hand().Tap(Engine::Hand::PointOf(*Engine::Hand::FindAll("keep").at(row)));
        player.WaitFor("confirmChoice");
    }
};

}  // namespace Tallow
