#include "app/accounts/Accounts_testing.h"
#include "client/boot/accounts/keystone/DisplayNames.h"
#include "client/boot/accounts/profile/AliasRules.h"
#include "client/boot/compliance/PlayerBanManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/popups/IUIPopupService.h"
#include "engine/platform/Clipboard.h"
#include "shared/dto/RegistrationDTO.proto.h"
#include "shared/dto/SetNameDTO.proto.h"

namespace Tallow {
namespace {

struct Profile : AccountsTest {
    size_t TimesNamed() { return player.Server().Requests("registration/v1/alias").size(); }
    // Waits until the client has sent this name and this avatar to the game server.
    void WaitUntilSent(const std::string& name, const std::string& avatar = "") {
        player.WaitUntil(name + " on the server", [&] {
            UpdateAliasRequest names;
            return TimesNamed() > 0 &&
                   names.ParseFromString(player.Server().Requests("registration/v1/alias").back().body) &&
                   names.NickName() == name && names.Avatar() == avatar;
        });
    }
};

TEST_F(Profile, ANewAliasIsCheckedKeptAndSentToTheServer) {
    player.ReachHub();
    const std::pair<const char*, const char*> kAliases[] = {
        {"  ", "WHITESPACE"}, {"и ", "TOO_SHORT"},      {"Ян", ""},
        {"🌱🌱", ""},         {"sixteen letters.", ""}, {"seventeen letters", "TOO_LONG"}};
    for (const auto& [alias, flaw] : kAliases)
        EXPECT_EQ(AliasRules::FindFlaw(alias, player.Get<INamedValueService>()),
                  *flaw ? std::string("ALIAS_VALIDATION_FAILED_") + flaw : "");

    OpenSettings("openProfile");
    player.Tap("copyId");
    EXPECT_EQ(Engine::Clipboard::Text(), PlayerId());
    player.Tap("editAlias");
    player.Tap("aliasInput");
    for (const auto& [typed, taken] :
         {std::pair{"seventeen letters", "seventeen letter"}, {"🌱🌱🌱🌱🌱🌱🌱🌱🌱", "🌱🌱🌱🌱🌱🌱🌱🌱"}}) {
        player.Type(typed);
        EXPECT_EQ(player.Read("aliasInput"), taken);
        EXPECT_EQ(player.Read("aliasError"), "");
        player.Hand().PressKey(Engine::Key::A, Engine::Key::LeftControl);
    }
    player.Type("I");
    EXPECT_EQ(player.Read("aliasError"), "Too short: a name needs at least 2 characters.");
    player.SavePicture("accounts-alias-short");
    player.Type("vy <b>");
    SetNameResponse refusal;
    refusal.MutableResponse()->Add()->SetSetNameRequestText("Ivy <b>");
    player.Server().Script("setName/v1/check", {.answer = GameServer::Response::Of(refusal)});
    player.Tap("saveAlias");
    player.WaitUntil("the refusal", [&] { return player.Read("aliasError") == "That name isn’t allowed."; });
    PressEnterTwice();
    player.WaitForScreen("profileShown");
    player.SavePicture("accounts-profile");
    EXPECT_EQ(player.Server().Requests("setName/v1/check").size(), 2u);
    WaitUntilSent("Ivy <b>");
    EXPECT_EQ(TimesNamed(), 1u);

    player.Kill();
    player.ReachHub();
    OpenSettings("openProfile");
    EXPECT_EQ(player.Read("alias"), "Ivy <b>");
    player.Tap("editAvatar");
    player.WaitFor("prefab.clubs.AvatarCard");
    player.Hand().Tap(Engine::Hand::PointOf(*Engine::Hand::FindAll("prefab.clubs.AvatarCard")[2]));
    player.Tap("confirmAvatar");
    player.WaitForScreen("profileShown");
    WaitUntilSent("Ivy <b>", "atlas.playerAvatars.avatar_03");

    player.Tap("alias");
    player.Get<PlayerBanManager>().UpdateWarnings({1});  // the player gets a warning about the name
    for (const char* same : {"", "Ivy <b> "}) {
        TypeInto("aliasInput", same);
        player.Tap("saveAlias");
        EXPECT_EQ(player.Read("aliasError"), "Please enter a new name.");
    }
}

TEST_F(Profile, ANameCanBeTypedAtOnceEvenAfterATapTooMany) {
    player.ReachHub();
    OpenSettings("openProfile");
    player.WaitFor("editAlias");
    const Engine::Vector2 finger = Engine::Hand::PointOf("editAlias");
    player.Tap("editAlias");
    player.Wait(0.5);
    player.Hand().Tap(finger);
    player.Wait(0.5);
    player.Type("Ivy");
    EXPECT_EQ(player.Read("aliasInput"), "Ivy");
}

TEST_F(Profile, AnAliasThatWasSentCannotBeChangedUntilTheAnswer) {
    player.ReachHub();
    OpenSettings("openProfile");
    player.Tap("editAlias");
    TypeInto("aliasInput", "Ivy");
    player.Server().Script("setName/v1/check", {.answer = GameServer::Response::Of(SetNameResponse()),
                                                .delivery = GameServer::Delivery::HeldBack});
    player.Tap("saveAlias");
    player.Wait(0.5);
    player.Type("!");
    EXPECT_EQ(player.Read("aliasInput"), "Ivy");
    player.SavePicture("accounts-alias-sent");
    player.Server().ReleaseHeld();
    player.WaitUntil("the refusal", [&] { return player.Read("aliasError") == "That name isn’t allowed."; });
    player.Type("!");
    EXPECT_EQ(player.Read("aliasInput"), "Ivy!");
    EXPECT_EQ(player.Read("aliasError"), "");
}

TEST_F(Profile, ACancelledAliasIsNotSetAndItsLateAnswerDoesNotCountForTheNext) {
    player.ReachHub();
    OpenSettings("openProfile");
    const auto save = [&](const char* name) {
        player.Tap("editAlias");
        TypeInto("aliasInput", name);
        player.Tap("saveAlias");
    };
    const auto saveAndTakeBack = [&] {
        const auto checks = [&] { return player.Server().Requests("setName/v1/check").size(); };
        const size_t before = checks();
        player.Server().Script("setName/v1/check", {.delivery = GameServer::Delivery::HeldBack});
        save("Ivy");
        player.WaitUntil("the check", [&] { return checks() > before; });
        player.PressBack();
    };
    saveAndTakeBack();
    player.Server().ReleaseHeld();
    player.Wait(0.5);
    EXPECT_EQ(player.Read("editAlias/_label"), "Choose a name");

    saveAndTakeBack();
    player.Server().Script("setName/v1/check", {.answer = GameServer::Response::Of(SetNameResponse())});
    save("Holly");
    player.Server().ReleaseHeld();
    player.WaitUntil("the refusal", [&] { return player.Read("aliasError") == "That name isn’t allowed."; });
    player.PressBack();
    EXPECT_EQ(player.Read("editAlias/_label"), "Choose a name");

    saveAndTakeBack();
    save("Holly");
    player.Server().ReleaseHeld();
    player.WaitForScreen("profileShown");
    EXPECT_EQ(player.Read("alias"), "Holly");
}

TEST_F(Profile, AnAliasThatTheServerHasAllowedIsSetAlthoughThePlayerCancels) {
    player.ReachHub();
    OpenSettings("openProfile");
    player.Tap("editAlias");
    TypeInto("aliasInput", "Ivy");
    Kestrel::Control::HoldReplies(true);  // the game server answers, but the identity service doesn't
    player.Tap("saveAlias");
    player.Wait(2.5);
    player.PressBack();
    player.Wait(0.5);
    EXPECT_TRUE(player.Sees("aliasInput"));
    Kestrel::Control::HoldReplies(false);
    player.WaitForScreen("profileShown");
    EXPECT_EQ(player.Read("alias"), "Ivy");
}

TEST_F(Profile, ANewAliasWindowCanBeCancelledWhileTheLastNameIsStillBeingSet) {
    player.ReachHub();
    OpenSettings("openProfile");
    player.Tap("editAlias");
    TypeInto("aliasInput", "Ivy");
    Kestrel::Control::HoldReplies(true);
    player.Tap("saveAlias");
    player.Wait(2.5);
    player.Navigate("back_to_settings");  // closes the window, but doesn't cancel the new name
    player.Tap("openProfile");
    player.Tap("editAlias");
    player.PressBack();
    player.WaitForScreen("profileShown");
    Kestrel::Control::HoldReplies(false);
    player.WaitUntil("the name", [&] { return player.Read("alias") == "Ivy"; });
}

TEST_F(Profile, AnAliasIsKeptOnBothBoots) {
    player.UseFullBoot(false);
    player.ReachHub();
    OpenSettings("openProfile");
    EXPECT_EQ(player.Read("editAlias/_label"), "Choose a name");
    EXPECT_FALSE(player.Sees("level"));  // the level is hidden while it is 0
    player.Tap("editAlias");
    TypeInto("aliasInput", "Holly \u202E");
    player.Tap("saveAlias");
    player.WaitForScreen("profileShown");
    EXPECT_EQ(player.Read("alias"), "Holly");
    EXPECT_FALSE(player.Sees("nameForNow"));
    WaitUntilSent("Holly");

    for (const bool isFullBoot : {false, true}) {
        player.Kill();
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        OpenSettings("openProfile");
        EXPECT_EQ(player.Read("alias"), "Holly") << isFullBoot;
    }
}

TEST_F(Profile, ThePopupStaysOpenUntilAnAliasIsAccepted) {
    player.UseFullBoot(false);
    player.ReachHub();
    bool isDone = false;
    auto details = std::make_shared<PopupInitializationDetails>();
    details->DefaultAction = [&] { isDone = true; };
    player.Get<IUIPopupService>().ActivatePopup("prefab.account.CreateAlias", UILayerType::GlobalPopupLayer,
                                                details);
    TypeInto("aliasInput", "Holly");
    Kestrel::Control::FailNext("KeystoneService_setDisplayName", 203);
    player.Tap("saveAlias");
    EXPECT_EQ(player.Read("aliasError"), "Too long: a name can have at most 16 characters.");
    player.SavePicture("accounts-alias-popup");
    player.Tap("saveAlias");
    player.WaitUntil("the popup's end", [&] { return isDone; });
    EXPECT_EQ(KestrelBridge_KeystoneService::GetDisplayName(), "Holly");
}

TEST_F(Profile, ThePopupTakesBackTheAliasIfItIsClosedBeforeTheServerAnswers) {
    player.ReachHub();
    player.Get<IUIPopupService>().ActivatePopup("prefab.account.CreateAlias", UILayerType::GlobalPopupLayer,
                                                std::make_shared<PopupInitializationDetails>());
    TypeInto("aliasInput", "Ivy");
    player.Server().Script("setName/v1/check", {.delivery = GameServer::Delivery::HeldBack});
    player.Tap("saveAlias");
    player.WaitUntil("the check", [&] { return !player.Server().Requests("setName/v1/check").empty(); });
    player.PressBack();
    player.WaitUntilGone("saveAlias");
    player.Server().ReleaseHeld();
    player.Wait(1);
    EXPECT_EQ(player.Get<IIdentityProvider>().CurrentPersona().nickName, "");
}

TEST_F(Profile, OnlyADisplayNameThatTheServiceHasKeptReachesTheServer) {
    player.ReachHub();
    std::vector<bool> outcomes;
    Kestrel::Control::FailNext("KeystoneService_setDisplayName", 500);
    for (const char* name : {"Lost", "Holly"})
        player.Get<KestrelKeystoneDisplayNameHelper>().SetDisplayName(
            name, [&](const std::string&, const KestrelErrorHandle& error) {
                outcomes.push_back(error->IsNull());
            });
    WaitUntilSent("Holly");
    EXPECT_THAT(outcomes, testing::ElementsAre(false, true));
    EXPECT_EQ(player.Get<IIdentityProvider>().CurrentPersona().displayName, "Holly");
    EXPECT_EQ(TimesNamed(), 1u);
}

}  // namespace
}  // namespace Tallow
