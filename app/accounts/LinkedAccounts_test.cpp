#include <filesystem>
#include <optional>

#include "app/accounts/Accounts_testing.h"
#include "client/boot/accounts/conflicts/IdentityConflictManager.h"
#include "client/boot/accounts/conflicts/ShowConflictResolution.h"
#include "client/boot/accounts/linked/Authenticators.h"
#include "client/boot/accounts/linked/LinkedAccountProviders.h"
#include "client/boot/accounts/login/VantorLoginUris.h"
#include "client/content/localization/FontManager.h"
#include "client/foundation/injection/New.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/economy/offers/UpgradeOffers.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/units/plants/PlantController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/network/account/BootPlayerStateApi.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "engine/controls/Selectable.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/Links.h"
#include "sdk/kestrel/ClubControl.h"
#include "shared/dto/PublicProfile.proto.h"

namespace Tallow {
namespace {

using testing::HasSubstr;

struct LinkedAccounts : AccountsTest {
    bool IsLoggedIn(SecondaryAuthenticatorType type) {
        return player.Get<AuthenticatorController>().IsLoggedIn(type);
    }
    static std::string ProfilePath(const std::string& id) { return "public-profile/v1/" + id; }
};

TEST_F(LinkedAccounts, AnEmailCodeLeadsToAConflictAndTheOtherProfileIsKeptEverywhere) {
    const BeaconLog beacons;
    player.ReachHub();
    const std::string firstId = PlayerId();
    KestrelClubs::Join("club-1", firstId);
    player.SoftReboot();
    player.ReachHub();
    Kestrel::Control::AddAccount(kAddress, "0ther");
    AskForCode();
    player.SavePicture("accounts-code");
    EnterCode(Kestrel::Control::CodeInTheMail());
    PickProfile(0);
    player.PressBack();
    player.WaitForScreen("conflictList");
    player.SavePicture("accounts-conflict");
    PickProfile(1);
    player.SavePicture("accounts-conflict-confirmation");
    player.Tap("confirmChoice");
    player.WaitForScreen("agreement");
    player.ReachHub();
    EXPECT_EQ(PlayerId(), "0ther");
    EXPECT_EQ(player.CountInLog("Soft reboot reason: IdentityChanged"), 1);
    EXPECT_EQ(beacons.Named("account").at(0)["metadata"].ToString(),
              R"({"disabled_ids":[")" + firstId + R"("],"active_id":"0ther"})");

    std::string idOnServer;
    player.Server().AddRoute({"GET", "boot-player-state/v3", [&](GameServer::Call& call) {
                                  idOnServer = call.playerId;
                                  return GameServer::Response{};
                              }});
    player.Get<BootPlayerStateApi>().RequestPlayerState();
    player.WaitUntil("the request", [&] { return idOnServer == "0ther"; });

    player.Kill();
    player.UseFullBoot(false);
    player.Start();
    player.WaitForScreen("home");
    EXPECT_EQ(PlayerId(), "0ther");
}

TEST_F(LinkedAccounts, ANewDeviceGetsWhatTheSettingsPromiseAndNothingElse) {
    constexpr int32_t kPlant = 2;
    const auto plantLevel = [&] {
        return player.Get<PlantDataManager>().GetPlantInfoById(kPlant)->CurrentLevel();
    };
    player.ReachHub();
    const std::string id = PlayerId();
    KestrelClubs::Join("club-1", id);
    player.Get<TrackController>().SwitchLevel(7);
    player.Get<IPlayerInventoryDataManager>().AddCoins(34, {});
    player.Get<PlantController>().AttemptPlantUpgradeOfType(
        player.Get<PlantDataManager>().GetPlantInfoById(kPlant), PlantUpgradeType::Level);
    player.WaitUntil("the upgrade", [&] { return plantLevel() == 2; });
    player.Quit();
    for (const char* own :
         {"Persistence", "preferences.json", "copies", "backend/user", "personae/identity.json"})
        std::filesystem::remove_all(player.DataFolder() + "/" + own);

    player.ReachHub();
    EXPECT_NE(PlayerId(), id);
    EXPECT_EQ(plantLevel(), 1);
    Kestrel::Control::AddAccount(kAddress, id);
    AskForCode();
    EnterCode(Kestrel::Control::CodeInTheMail());
    PickProfile(1);
    player.Tap("confirmChoice");
    player.WaitForScreen("agreement");
    player.ReachHub();
    EXPECT_EQ(PlayerId(), id);
    EXPECT_EQ(plantLevel(), 2);
    player.WaitUntil("the club", [&] {
        const auto& club = player.Get<CurrentGroupsDataManager>().CurrentGroupInfo();
        return club && club->GroupId == "club-1";
    });
    EXPECT_EQ(player.Get<TrackController>().GetCurrentLevelNumber(), 1);
    EXPECT_EQ(player.Read("coins"), "500");
}

TEST_F(LinkedAccounts, EachGardenOnADeviceHasItsOwnCoins) {
    player.ReachHub();
    player.Get<IPlayerInventoryDataManager>().DeductCoins(300, {});
    Kestrel::Control::AddAccount(kAddress, "0ther");
    AskForCode();
    EnterCode(Kestrel::Control::CodeInTheMail());
    PickProfile(1);
    player.Tap("confirmChoice");
    player.WaitForScreen("agreement");
    player.ReachHub();
    EXPECT_EQ(player.Read("purse/coins"), "500");
}

TEST_F(LinkedAccounts, AKillDuringAConflictLeadsBackToTheQuestionOrToTheChosenProfile) {
    player.ReachHub();
    Kestrel::Control::AddAccount(kAddress, "0ther");
    AskForCode();
    std::string found;
    player.KillAtEachWrite(
        [&] {
            EnterCode(Kestrel::Control::CodeInTheMail());
            PickProfile(1);
            player.Tap("confirmChoice");
            player.WaitForScreen("agreement");
            player.ReachHub();
        },
        [&] {
            player.Start();
            player.WaitUntil("a screen that can be answered", [&] {
                return player.IsOn("conflictList") || player.IsOn("agreement") || player.IsOn("home");
            });
            if (player.IsOn("conflictList")) {
                found += "asked ";
                PickProfile(1);
                player.Tap("confirmChoice");
            }
            player.ReachHub();
            EXPECT_EQ(PlayerId(), "0ther");
        });
    EXPECT_EQ(found, "asked ");
}

TEST_F(LinkedAccounts, EachStepOfALoginOutlivesALostNetwork) {
    constexpr int kNoConnection = 1002;
    for (const char* error :
         {"NoNetworkConnection", "NETWORK_NO_CONNECTION", "RegisterEmailError", "VerifyEmailError"})
        player.ExpectError(error);
    player.ReachHub();
    OpenSettings("openAccounts");
    player.Tap("email");
    TypeInto("emailInput", kAddress);
    Kestrel::Control::FailNext("KeystoneVantorAccount_registerEmail", kNoConnection);
    player.Tap("sendCode");
    player.WaitFor("button1");
    player.SavePicture("accounts-login-no-network");
    player.Tap("button1");
    player.Tap("sendCode");
    player.WaitFor("codeInput");
    Kestrel::Control::FailNext("KeystoneVantorAccount_loginWithCodeEmail", kNoConnection);
    EnterCode(Kestrel::Control::CodeInTheMail());
    player.Tap("button1");
    EnterCode(Kestrel::Control::CodeInTheMail());
    player.WaitFor("loginDone");
    EXPECT_TRUE(IsLoggedIn(SecondaryAuthenticatorType::AuthenticatorLantern));
}

TEST_F(LinkedAccounts, AFullDiskIsReportedIfALoginAChoiceOrALogOutCannotBeSaved) {
    for (const char* error : {"No space left on device", "InsufficientStorageSpace", "VerifyEmailError"})
        player.ExpectError(error);
    const auto readWarning = [&] {
        EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("device is full"));
        player.Tap("button1");
        player.WaitUntilGone("button1");
    };
    player.ReachHub();
    Kestrel::Control::AddAccount(kAddress, "0ther");
    AskForCode();
    std::optional<FullDisk> disk("identity");
    EnterCode(Kestrel::Control::CodeInTheMail());
    player.WaitFor("button1");
    player.SavePicture("accounts-full-disk");
    readWarning();
    disk.reset();
    EnterCode(Kestrel::Control::CodeInTheMail());
    PickProfile(0);
    disk.emplace("identity");
    player.Tap("confirmChoice");
    readWarning();
    disk.reset();
    player.Tap("confirmChoice");
    player.Tap("loginDone");
    player.WaitForScreen("linkedAccounts");

    disk.emplace("identity");
    player.Tap("email");
    player.Tap("logOut");
    readWarning();
    EXPECT_EQ(player.Read("email"), "Link");
    disk.reset();

    player.Quit();
    // Switch off this kind of account, so that the next start logs out of it.
    player.SetThrottle("AuthenticatorCairn", false);
    player.Start();
    disk.emplace("identity");
    player.ReachHub();
    readWarning();
    EXPECT_FALSE(IsLoggedIn(SecondaryAuthenticatorType::AuthenticatorLantern));
}

TEST_F(LinkedAccounts, AfterAWrongCodeThePlayerCanTryAgainAndTheMailsLinkLogsIn) {
    player.ExpectError("The code is not right");
    player.ExpectError("Failed to verify Vantor Progressive account");
    const BeaconLog beacons;
    player.ReachHub();
    AskForCode();
    TypeInto("codeInput", "12");
    player.Hand().PressKey(Engine::Key::Enter);
    player.Wait(0.3);
    EXPECT_FALSE(player.Sees("codeError"));
    player.Type("e45");
    player.Tap("confirmCode");
    player.WaitFor("codeError");
    player.Tap("editEmail");
    player.WaitFor("emailInput");
    EXPECT_FALSE(player.Sees("emailError")) << "only the code was wrong";
    player.Tap("sendCode");
    player.WaitFor("codeInput");
    EXPECT_FALSE(player.Sees("codeError"));
    EnterCode("-1234");
    player.WaitFor("button1");
    player.SavePicture("accounts-wrong-code");
    EXPECT_FALSE(player.Sees("button2"));
    player.Tap("button1");
    player.ExpectError("Scripted failure");
    player.ExpectError("Failed to resend code");
    Kestrel::Control::FailNext("KeystoneVantorAccount_resendRegistrationCodeEmail", 306);
    player.Tap("resendCode");
    EXPECT_THAT(player.Read("prefab.ui_ErrorDialog/message"), HasSubstr("try again later"));
    player.Tap("button1");
    player.Skip(31);
    player.Tap("resendCode");
    player.WaitFor("codeResent");
    player.Skip(31);
    player.WaitUntilGone("codeResent", 1);
    for (const char* way : {"linkedAccounts", "settingsShown", "home"}) {
        player.PressBack();
        player.WaitForScreen(way);
    }

    const std::string code = Kestrel::Control::CodeInTheMail();
    player.Get<DeeplinkHandler>().ExecuteDeeplink(
        VantorLoginUris::CreateBackToGameWithCodeNavigationAction(std::stoi(code)), {},
        DeeplinkFormat::Internal);
    player.WaitFor("loginDone");
    player.SavePicture("accounts-linked");
    player.Tap("loginDone");
    EXPECT_EQ(player.CountInLog("param=" + code), 0);
    std::string statuses;
    for (const JsonNode& event : beacons.Named("registration"))
        statuses += event["status"].Value() + ", ";
    EXPECT_EQ(
        statuses,
        "pop_up seen, email entered, email entered, code verified, error, error, canceled, pop_up seen, "
        "code verified, profile completed, ");

    player.WaitForScreen("linkedAccounts");
    EXPECT_EQ(player.Read("email"), "Sign out");
    player.SavePicture("accounts-list");
    ChangeAge(9);  // a child may still log out
    EXPECT_FALSE(player.Sees("noAccountsWhy"));
    player.Tap("email");
    EXPECT_EQ(player.Read("linkedTo"), kAddress);
    player.SavePicture("accounts-log-out");
    Kestrel::Control::HoldReplies(true);  // the identity service confirms the logout only later
    player.Tap("logOut");
    EXPECT_FALSE(IsLoggedIn(SecondaryAuthenticatorType::AuthenticatorLantern));
    player.WaitForScreen("linkedAccounts");
    EXPECT_EQ(player.Read("email"), "Link");
    Kestrel::Control::HoldReplies(false);
}

TEST_F(LinkedAccounts, AWrongCodeCanBeCorrectedByKeyboardAlone) {
    player.ExpectError("The code is not right");
    player.ExpectError("Failed to verify Vantor Progressive account");
    player.ReachHub();
    AskForCode();
    player.Wait(1);
    for (const Engine::Key closes : {Engine::Key::Enter, Engine::Key::Escape}) {
        player.Type("-1234");
        player.Hand().PressKey(Engine::Key::Enter);
        player.WaitFor("button1");
        player.Wait(1);
        player.Hand().PressKey(closes);
        player.WaitUntilGone("button1", 2);
        player.Wait(1);
    }
    player.Type(Kestrel::Control::CodeInTheMail());
    player.Hand().PressKey(Engine::Key::Enter);
    player.WaitUntil("the end of the login", [&] { return player.Sees("loginDone"); });
    for (const bool isHurried : {true, false}) {
        player.Hand().PressKey(Engine::Key::Enter);
        player.Wait(0.5);
        EXPECT_EQ(player.Sees("loginDone"), isHurried);
    }
}

TEST_F(LinkedAccounts, BlanksAroundTheAddressAndTheCodeDoNotMatter) {
    player.ReachHub();
    OpenSettings("openAccounts");
    player.Tap("email");
    TypeInto("emailInput", "ivy@example.org ");
    player.Tap("sendCode");
    EXPECT_EQ(player.Read("sentTo"), kAddress);
    player.Tap("codeInput");
    Engine::Clipboard::SetText(" " + Kestrel::Control::CodeInTheMail() + "\n");
    player.Hand().PressKey(Engine::Key::V, Engine::Key::LeftControl);
    player.Tap("confirmCode");
    player.WaitFor("loginDone");
}

TEST_F(LinkedAccounts, ACodeIsAcceptedEvenIfTheServerAllowsMoreThanDigits) {
    player.SetBool("VantorPRVerificationCodeNumericOnlyCheck", false);
    player.ReachHub();
    AskForCode();
    EnterCode(Kestrel::Control::CodeInTheMail());
    player.WaitFor("loginDone");
}

TEST_F(LinkedAccounts, TheMailsLinkLogsInWhileTheGameWaitsForTheCodeAndWhenItStartsTheGame) {
    player.ExpectError("The code is not right");
    player.ExpectError("Failed to verify Vantor Progressive account");
    for (const bool startsTheGame : {false, true}) {
        player.ReachHub();
        AskForCode();
        const std::string link = VantorLoginUris::CreateBackToGameWithCodeNavigationAction(
            std::stoi(Kestrel::Control::CodeInTheMail()));
        if (startsTheGame) {
            player.Kill();
            Engine::Links::SetLaunchLink(link);
            player.ReachHub();
        } else {
            EnterCode("-1234");
            player.WaitFor("button1");
            Engine::Links::SetSharedFolder(player.DataFolder());
            Engine::Links::PassOn(link);
            EXPECT_TRUE(Engine::Links::TakePassedOn());
            EXPECT_FALSE(Engine::Links::TakePassedOn());
            player.StayInBackground(1);
            player.Tap("button1");
        }
        player.WaitFor("loginDone");
        EXPECT_EQ(player.Read("newlyLinked"), kAddress);
        EXPECT_TRUE(IsLoggedIn(SecondaryAuthenticatorType::AuthenticatorLantern));
        EXPECT_EQ(player.CountInLog(kAddress), 0);
        player.Get<AuthenticatorController>().Logout(SecondaryAuthenticatorType::AuthenticatorLantern);
        player.Quit();
    }
}

TEST_F(LinkedAccounts, ALateRefusalOfTheFirstAddressDoesNotEndTheLoginWithTheSecond) {
    player.ReachHub();
    OpenSettings("openAccounts");
    Kestrel::Control::FailNext("KeystoneVantorAccount_registerEmail", 500);
    Kestrel::Control::HoldReplies(true);
    for (const char* address : {"ivy@exmaple.org", kAddress}) {
        player.Tap("email");
        TypeInto("emailInput", address);
        player.Tap("sendCode");
        if (address != kAddress) player.PressBack();
    }
    Kestrel::Control::HoldReplies(false);
    player.WaitFor("codeInput");
    EnterCode(Kestrel::Control::CodeInTheMail());
    player.WaitFor("loginDone");
}

TEST_F(LinkedAccounts, AnAddressAndACodeThatWereSentCannotBeChangedUntilTheAnswer) {
    player.ExpectError("The code is not right");
    player.ExpectError("Failed to verify Vantor Progressive account");
    const auto canTap = [](const char* button) {
        return Engine::Hand::Find(button).Get<Engine::Selectable>()->IsInteractable();
    };
    const auto sendAndTypeOn = [&](const char* field, const std::string& text, const char* button) {
        TypeInto(field, text);
        Kestrel::Control::HoldReplies(true);
        player.Tap(button);
        player.Wait(0.5);
        player.Hand().PressKey(Engine::Key::Backspace);
        EXPECT_EQ(player.Read(field), text);
        EXPECT_FALSE(canTap(button));
    };
    player.ReachHub();
    OpenSettings("openAccounts");
    player.Tap("email");
    sendAndTypeOn("emailInput", kAddress, "sendCode");
    player.SavePicture("accounts-address-sent");
    Kestrel::Control::HoldReplies(false);
    EXPECT_EQ(player.Read("sentTo"), kAddress);

    EXPECT_TRUE(canTap("resendCode"));
    sendAndTypeOn("codeInput", "-1234", "confirmCode");
    player.SavePicture("accounts-code-sent");
    EXPECT_FALSE(canTap("resendCode"));
    Kestrel::Control::HoldReplies(false);
    player.Tap("button1");
    player.Wait(0.5);
    EXPECT_TRUE(canTap("resendCode"));
    player.Type(Kestrel::Control::CodeInTheMail());
    player.Tap("confirmCode");
    EXPECT_EQ(player.Read("newlyLinked"), kAddress);
}

TEST_F(LinkedAccounts, CapitalLettersInTheAddressDoNotMoveTheCaret) {
    player.ReachHub();
    OpenSettings("openAccounts");
    player.Tap("email");
    TypeInto("emailInput", "@example.org");
    player.Hand().PressKey(Engine::Key::Home);
    for (const char* letter : {"I", "V", "Y"})
        player.Type(letter);
    player.Tap("sendCode");
    EXPECT_EQ(player.Read("sentTo"), kAddress);
}

TEST_F(LinkedAccounts, ALateAnswerDoesNotDisturbALoginThatWasOpenedAgain) {
    player.ReachHub();
    OpenSettings("openAccounts");
    player.Tap("email");
    TypeInto("emailInput", "ivy@exmaple.org");
    Kestrel::Control::HoldReplies(true);
    player.Tap("sendCode");
    player.PressBack();
    player.Tap("email");
    TypeInto("emailInput", "ivy@exam");
    Kestrel::Control::HoldReplies(false);
    player.Wait(1.5);
    player.Type("ple.org");
    EXPECT_EQ(player.Read("emailInput"), kAddress);
    player.Tap("sendCode");
    EXPECT_EQ(player.Read("sentTo"), kAddress);
}

TEST_F(LinkedAccounts, ACodeThatIsRefusedAfterTheLoginWasClosedShowsNoError) {
    player.ReachHub();
    AskForCode();
    Kestrel::Control::HoldReplies(true);
    EnterCode("000000");
    player.PressBack();
    player.WaitForScreen("linkedAccounts");
    Kestrel::Control::HoldReplies(false);
    player.Wait(1.5);
    EXPECT_FALSE(player.Sees("button1"));
}

TEST_F(LinkedAccounts, ALoginThatSucceedsAfterItWasClosedShowsTheRightAddress) {
    player.ReachHub();
    AskForCode();
    Kestrel::Control::HoldReplies(true);
    EnterCode(Kestrel::Control::CodeInTheMail());
    player.PressBack();
    player.Tap("email");
    TypeInto("emailInput", "moss@exam");
    Kestrel::Control::HoldReplies(false);
    player.WaitUntil("the end of the login", [&] {
        player.Type("x");  // the player types on while the page changes
        return player.Sees("loginDone");
    });
    EXPECT_EQ(player.Read("newlyLinked"), kAddress);
}

// While a new code is requested, "editEmail" does nothing. Otherwise the answer would reopen the page for the
// code while the player types the new address.
TEST_F(LinkedAccounts, TheAddressCanBeChangedOnceTheCodeHasBeenSentAgain) {
    player.ReachHub();
    AskForCode();
    player.WaitFor("editEmail");
    Kestrel::Control::HoldReplies(true);
    player.Tap("resendCode");
    player.Wait(0.5);
    player.Hand().Tap("editEmail");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("emailInput"));

    Kestrel::Control::HoldReplies(false);
    player.Wait(1.5);
    player.Tap("editEmail");
    player.WaitFor("emailInput");
}

TEST_F(LinkedAccounts, AConflictThatComesAfterTheSettingsWereLeftIsSettledOnTheReturn) {
    player.ReachHub();
    Kestrel::Control::AddAccount(kAddress, "0ther");
    AskForCode();
    Kestrel::Control::HoldReplies(true);
    EnterCode(Kestrel::Control::CodeInTheMail());
    for (const char* way : {"linkedAccounts", "settingsShown", "home"}) {
        player.PressBack();
        player.WaitForScreen(way);
    }
    Kestrel::Control::HoldReplies(false);
    player.Wait(1);
    player.Tap("openSettings");
    PickProfile(0);
    player.Tap("confirmChoice");
    player.WaitUntilGone("confirmChoice");
    player.PressBack();
    player.WaitForScreen("home");
}

TEST_F(LinkedAccounts, ALoginByTheMailsLinkMayLeadToAConflict) {
    player.ReachHub();
    Kestrel::Control::AddAccount(kAddress, "0ther");
    AskForCode();
    player.Kill();
    Engine::Links::SetLaunchLink(VantorLoginUris::CreateBackToGameWithCodeNavigationAction(
        std::stoi(Kestrel::Control::CodeInTheMail())));
    player.ReachHub();
    PickProfile(0);
    player.Tap("confirmChoice");
    player.Tap("loginDone");
}

TEST_F(LinkedAccounts, AConflictCanBeSettledWhileTheServerCannotSendTheProfiles) {
    player.ExpectError("Http[500]");
    player.ReachHub();
    Kestrel::Control::AddAccount(kAddress, "0ther");
    AskForCode();
    EnterCode(Kestrel::Control::CodeInTheMail());
    player.WaitForScreen("conflictList");
    player.Kill();
    player.Start();
    player.Server().Script(ProfilePath("0ther"), {GameServer::Response{500}}, 99);
    player.Tap("button2");
    PickProfile(0);
    player.Tap("confirmChoice");
    player.ReachHub();
}

TEST_F(LinkedAccounts, TypingTheCodeAndFollowingTheLinkLogsInWithoutAnError) {
    player.ReachHub();
    AskForCode();
    const std::string code = Kestrel::Control::CodeInTheMail();
    Kestrel::Control::HoldReplies(true);
    EnterCode(code);
    player.Get<DeeplinkHandler>().ExecuteDeeplink(
        VantorLoginUris::CreateBackToGameWithCodeNavigationAction(std::stoi(code)), {},
        DeeplinkFormat::Internal);
    player.Wait(0.5);
    Kestrel::Control::HoldReplies(false);
    player.WaitFor("loginDone");
    EXPECT_FALSE(player.Sees("button1"));
}

TEST_F(LinkedAccounts, ASecondTapDoesNotConfirmTheCodeTwice) {
    const BeaconLog beacons;
    player.ReachHub();
    AskForCode();
    Kestrel::Control::HoldReplies(true);
    EnterCode(Kestrel::Control::CodeInTheMail());
    player.Tap("confirmCode");
    Kestrel::Control::HoldReplies(false);
    player.WaitFor("loginDone");
    EXPECT_EQ(std::ranges::count(beacons.Named("registration"), "code verified",
                                 [](const auto& event) { return event["status"].Value(); }),
              1);
}

TEST_F(LinkedAccounts, ASecondPressOfEnterDoesNotCloseTheLogin) {
    player.ReachHub();
    AskForCode();
    TypeInto("codeInput", Kestrel::Control::CodeInTheMail());
    PressEnterTwice();
    player.Tap("loginDone");
}

TEST_F(LinkedAccounts, TheSettingsStayOpenDuringALoginAndDisablingItsThrottleLogsOut) {
    player.ExpectError("FacebookLoginFailed");
    player.ReachHub();
    OpenSettings("openAccounts");
    player.Tap("facebook");
    player.Tap("button2");  // closes the error, which says that there is no Facebook account

    Kestrel::Control::AddAccount("AUTHENTICATOR_FACEBOOK");
    Kestrel::Control::HoldReplies(true);
    player.Tap("facebook");
    player.Tap("closeAccounts");
    player.Tap("close");
    player.PressBack();
    player.Wait(0.5);
    EXPECT_TRUE(player.IsOn("settings"));
    Kestrel::Control::HoldReplies(false);
    player.Tap("openAccounts");
    player.WaitUntil("the login", [&] { return player.Read("facebook") == "Sign out"; });

    player.Quit();
    player.SetThrottle("AuthenticatorFacebook", false);
    player.ReachHub();
    EXPECT_FALSE(IsLoggedIn(SecondaryAuthenticatorType::AuthenticatorFacebook));
    OpenSettings("openAccounts");
    player.WaitFor("google");
    EXPECT_FALSE(player.Sees("facebook"));
    player.Tap("closeAccounts");
    player.PressBack();
    player.WaitForScreen("home");
}

TEST_F(BootTest, TheShippedAccountListOffersOnlyLoginsThatWorkHere) {
    player.UseFullBoot();
    player.ReachHub();
    player.Navigate("enter_settings");
    player.Tap("openAccounts");
    player.WaitFor("email");
    player.SavePicture("accounts-offered");
    EXPECT_FALSE(player.Sees("google") || player.Sees("facebook"));
}

TEST_F(LinkedAccounts, TheShippedBootOffersNoneEvenAfterALinkHasOpenedTheLogin) {
    player.UseFullBoot(false);
    player.ReachHub();
    player.Get<DeeplinkHandler>().ExecuteDeeplink(VantorLoginUris::GoToVantorLogin(), {},
                                                  DeeplinkFormat::Internal);
    player.Tap("closeLogin");
    player.WaitForScreen("linkedAccounts");
    EXPECT_FALSE(player.Sees("email"));
}

TEST_F(LinkedAccounts, ASilentLoginsConflictStopsTheBootUntilItIsSettled) {
    StartUntilAgeGate();
    Kestrel::Control::AddAccount("AUTHENTICATOR_GOOGLE", "0ther");
    ::PublicProfile stranger;
    stranger.SetPlayerId("somebody else");
    player.Server().Script(ProfilePath("0ther"), {.answer = GameServer::Response::Of(stranger)}, 5);
    player.PassAgeGate();
    player.WaitForScreen("conflictList");
    EXPECT_EQ(player.Server().Requests(ProfilePath("0ther")).size(), 3u);
    EXPECT_TRUE(player.Get<FontManager>().OtaFontIsLoaded()) << "a name may have any letters";
    const std::string id = PlayerId();

    player.Kill();
    player.Start();
    PickProfile(0);
    player.Tap("confirmChoice");
    player.ReachHub();
    EXPECT_EQ(PlayerId(), id);
    EXPECT_TRUE(IsLoggedIn(SecondaryAuthenticatorType::AuthenticatorGoogle));
    EXPECT_FALSE(KestrelBridge_KeystoneService::GetStatusInfo().hasPersonaConflict);
    EXPECT_EQ(player.CountInLog("Soft reboot reason"), 0);
}

TEST_F(LinkedAccounts, AConflictWaitsForItsInterstitialMomentAndMayEndTheGame) {
    player.SetBool("SoftRebootOnIdentityChange", false);
    player.ReachHub();
    auto owned = Larkhill::New<ShowConflictResolutionFromAutoLoginMoment>();
    InterstitialMoment& moment = *owned;
    EXPECT_FALSE(moment.ShouldTrigger({}));
    Kestrel::Control::AddAccount("AUTHENTICATOR_GOOGLE", "0ther");
    player.Get<AuthenticatorController>().Login(SecondaryAuthenticatorType::AuthenticatorGoogle);
    player.WaitUntil("the profiles", [&] { return moment.ShouldTrigger({}); });
    EXPECT_FALSE(player.IsOn("conflict"));
    bool hasEnded = false;
    moment.ExecuteFromQueue({}, [&](bool) { hasEnded = true; });
    PickProfile(1);
    player.Tap("confirmChoice");
    player.Wait(0.5);
    EXPECT_TRUE(hasEnded);
    EXPECT_FALSE(player.IsRunning());
}

TEST_F(LinkedAccounts, GameCenterAndAppleLoginsFailHere) {
    player.ExpectError("GameCenterStateDisabled");
    player.ReachHub();
    const auto& list = player.Get<AuthenticatorDataManager>();
    auto& system = player.Get<GameCenterNativeCallbackHandler>();
    EXPECT_THROW(player.Get<KestrelGameCenterWrapper>().SilentLogin(), std::exception);
    system.GameCenterCallback("GameCenterStateLoggedIn");  // the identity service does not answer this login
    EXPECT_TRUE(list.IsAuthenticationInProgress());
    player.Wait(10.5);
    EXPECT_FALSE(list.IsAuthenticationInProgress());
    system.GameCenterCallback("GameCenterStateDisabled");
    player.Tap("button1");

    auto& apple = player.Get<KestrelAppleSignInIdentityProvider>();
    apple.Login();
    EXPECT_TRUE(list.IsAuthenticationInProgress());
    apple.LoginRequestCallback(KestrelError(KestrelErrorCode::NETWORK_OPERATION_CANCELLED, "cancelled"));
    player.Wait(5.5);
    EXPECT_FALSE(list.IsAuthenticationInProgress());
}

}  // namespace
}  // namespace Tallow
