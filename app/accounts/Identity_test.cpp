#include "app/accounts/Accounts_testing.h"
#include "client/boot/accounts/keystone/KeystoneCheckers.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"
#include "client/ui/database/AuthenticatorMetaData.h"

namespace Tallow {
namespace {

struct SdkIdentity : AccountsTest {};

TEST_F(SdkIdentity, AFailingPersonaServiceIsAskedThreeTimesBeforeTheRetryDialog) {
    player.ExpectError("Persona Service Unreachable");
    StartUntilAgeGate();
    Kestrel::Control::FailNext("KeystoneService_requestPersona", 1003, "KestrelError", 3);
    player.PassAgeGate();
    player.Wait(19);
    EXPECT_FALSE(player.Sees("button1"));
    player.WaitFor("button1", 5);
    player.Tap("button1");
    player.WaitForScreen("agreement");
}

TEST_F(SdkIdentity, ASilentPersonaServiceTimesOut) {
    player.ExpectError("PersonaServiceTimedOut");
    std::optional<ReplacedEntry> silent;
    silent.emplace(sdk.KeystoneService_requestPersona, [](KestrelPersonaCallback, void*) {});
    StartUntilAgeGate();
    player.PassAgeGate();
    player.Wait(1);
    player.StayInBackground(3600);  // the time-out doesn't count time in the background
    player.Wait(27.5);
    EXPECT_FALSE(player.Sees("button1"));
    player.WaitFor("button1", 4);
    silent.reset();
    player.Tap("button1");
    player.WaitForScreen("agreement");
}

// The persona service is so slow that the time-out dialog opens.
struct SlowIdentity : SdkIdentity {
    void StartUntilTimeOut() {
        player.ExpectError("PersonaServiceTimedOut");
        StartUntilAgeGate();
        Hold();
        player.PassAgeGate();
        player.WaitFor("button1", 32);
    }
    void Hold() {
        silent.emplace(sdk.KeystoneService_requestPersona, [](KestrelPersonaCallback callback, void* data) {
            held.emplace_back(callback, data);
        });
    }
    void Answer() {
        silent.reset();
        for (const auto& [callback, data] : std::exchange(held, {}))
            sdk.KeystoneService_requestPersona(callback, data);
        player.Wait(1.5);
    }

    static inline std::vector<std::pair<KestrelPersonaCallback, void*>> held;
    std::optional<ReplacedEntry> silent;
};

TEST_F(SlowIdentity, IsAcceptedWhileTheTimeOutDialogIsOpen) {
    StartUntilTimeOut();
    Answer();
    player.Tap("button1");
    player.ReachHub();
}

// The parameter: seconds until the player's retry is answered. The game itself retries after ten seconds.
struct RetriedIdentity : SlowIdentity, testing::WithParamInterface<double> {};

TEST_P(RetriedIdentity, DoesNotTimeOutOnceThePersonaHasArrived) {
    StartUntilTimeOut();
    Kestrel::Control::FailNext("KeystoneService_requestPersona", 1003);
    Answer();
    Hold();
    player.Tap("button1");
    player.Wait(GetParam());
    Answer();
    Hold();
    player.WaitForScreen("agreement");
    player.Wait(42);
    EXPECT_FALSE(player.Sees("button1"));
}

INSTANTIATE_TEST_SUITE_P(After, RetriedIdentity, testing::Values(1, 11));

TEST_F(SdkIdentity, ANewDeviceWaitsBehindADialogWhileTheServiceIsAway) {
    player.ExpectError("OnKeystoneUnavailable");
    StartUntilAgeGate();
    Kestrel::Control::SetIdentityStatus(1, 1002);
    {
        const ReplacedEntry nothingCached(sdk.KeystoneService_getPersona,
                                          [] { return UnmanagedKeystonePersona{}; });
        player.PassAgeGate();
        player.WaitFor("SystemPopupLayer/_sign");
        Kestrel::Control::SetIdentityStatus(1, 1002);
        player.Wait(0.5);
        player.SavePicture("accounts-service-away");
        EXPECT_EQ(player.CountInLog("OnKeystoneUnavailable"), 1);
    }
    Kestrel::Control::SetIdentityStatus(3);
    player.ReachHub();
    EXPECT_FALSE(player.Sees("SystemPopupLayer/_sign"));

    // While the identity service is away, no dialog opens on a device that already has a persona. But calls
    // that need a token wait.
    Kestrel::Control::SetIdentityStatus(1, 1002);
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("SystemPopupLayer/_sign"));
    int runs = 0;
    auto& checker = player.Get<KeystoneAuthenticatedChecker>();
    checker.InvokeWhenReady([&] { ++runs; });
    EXPECT_EQ(runs, 0);
    Kestrel::Control::SetIdentityStatus(3);
    player.Wait(61);
    EXPECT_EQ(runs, 1);

    player.ExpectError("Keystone Authentication Failure");
    Kestrel::Control::SetIdentityStatus(2);
    player.Frame();
    checker.InvokeWhenReady([&] { ++runs; });
    player.WaitFor("button1", 62);
    EXPECT_EQ(runs, 1);
}

TEST_F(SdkIdentity, ASilentLoginIsTriedOncePerProcessAndAtThreeStartsAtMost) {
    const auto attempts = [this] { return player.Get<KestrelTagsCache>().Tags.GoogleLoginAttemptCount(); };
    player.ReachHub();
    player.SoftReboot();
    player.WaitForScreen("home");
    EXPECT_EQ(attempts(), 1);
    for (const int expected : {2, 3, 3}) {
        player.Quit();
        player.ReachHub();
        EXPECT_EQ(attempts(), expected);
    }
}

TEST_F(SdkIdentity, NoSilentLoginIsTriedForAChild) {
    StartUntilAgeGate();
    player.PassAgeGate(9);
    player.ReachHub();
    EXPECT_EQ(player.Get<KestrelTagsCache>().Tags.GoogleLoginAttemptCount(), 0);
}

TEST_F(SdkIdentity, AConnectionCheckUnderTheShippedBootEndsByItsTimeOut) {
    player.UseFullBoot(false);
    player.ReachHub();
    std::string answers;
    auto& checker = player.Get<KeystoneAuthConnectChecker>();
    checker.CheckKeystoneDisconnect(SecondaryAuthenticatorType(9),
                                    [&](bool isSo) { answers += isSo ? "?" : "unknown "; });
    checker.CheckKeystoneConnect(SecondaryAuthenticatorType::AuthenticatorAnonymous,
                                 [&](bool) { answers += "replaced "; });
    checker.CheckKeystoneDisconnect(SecondaryAuthenticatorType::AuthenticatorGoogle,
                                    [&](bool isSo) { answers += isSo ? "out" : "in"; });
    player.Wait(9.5);
    EXPECT_EQ(answers, "unknown ");
    player.Wait(1);
    EXPECT_EQ(answers, "unknown out");
}

}  // namespace
}  // namespace Tallow
