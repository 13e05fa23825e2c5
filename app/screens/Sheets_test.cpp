#include <fmt/format.h>

#include "ApiError.proto.h"
#include "app/tutorial/PlayedTutorial_testing.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/meta/units/details/UnitIntroController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/zombies/ZombieDataManager.h"
#include "client/ui/scrolling/TallowScrollRect.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/SceneObject.h"
#include "engine/platform/Screen.h"
#include "sdk/kestrel/ClubControl.h"

namespace Tallow {
namespace {

// Saves pictures of what the other played tests leave out, and checks nothing. tools/sheets runs these tests
// and the others.
struct DISABLED_Sheets : PlayerTest {
    void Picture(const std::string& name, double seconds = 0.7) {
        player.Wait(seconds);
        player.SavePicture(name);
    }
    // Saves pictures of the list from its top to its end.
    void ScrollPictures(const std::string& list, const std::string& name, int steps) {
        for (int step = 0; step <= steps; ++step) {
            if (!player.Sees(list)) return;
            Engine::Hand::Find(list).Get<TallowScrollRect>()->SetNormalizedPosition(Engine::Axis::Vertical,
                                                                                    1 - float(step) / steps);
            Picture(fmt::format("{}-{}", name, step), 0.3);
        }
    }
};

struct Progress {
    int won;
    bool isFullBoot;
};
void PrintTo(const Progress& progress, std::ostream* out) {
    *out << progress.won << " won" << (progress.isFullBoot ? ", --full" : "");
}

struct DISABLED_SheetsOfProgress : DISABLED_Sheets, testing::WithParamInterface<Progress> {};
INSTANTIATE_TEST_SUITE_P(, DISABLED_SheetsOfProgress,
                         testing::Values(Progress{0, false}, Progress{0, true}, Progress{6, false},
                                         Progress{6, true}, Progress{14, false}, Progress{14, true}));

TEST_P(DISABLED_SheetsOfProgress, TheScreensAroundHome) {
    const auto [won, isFullBoot] = GetParam();
    const std::string name = fmt::format("progress-{}-{:02}-", isFullBoot ? "full" : "usual", won);
    player.UseFullBoot(isFullBoot);
    player.SetThrottle("Events", won > 0);
    player.ReachHub();
    Player::Get<TrackController>().SwitchLevel(1 + won);
    auto& inventory = Player::Get<IPlayerInventoryDataManager>();
    if (won) inventory.AddCoins(won == 6 ? 1'000'000 : 345, {});
    if (isFullBoot && won == 6)
        KestrelClubs::Join("club-2", Player::Get<IIdentityProvider>().CurrentPersonaId());
    player.Quit();
    player.ReachHub();
    Picture(name + "arrival");
    player.Navigate("close_all_event_popups");
    Picture(name + "home");
    for (const char* button : {"openPreview", "openCollection", "openSettings", "openStore", "openClubs"}) {
        if (!isFullBoot && (button == std::string("openStore") || button == std::string("openClubs")))
            continue;
        player.Wait(1);
        if (player.IsOn("eventStart")) player.Tap("joinEvent");
        player.Tap(button);
        Picture(name + button, 1.2);
        player.Navigate("enter_home");
    }
}

// If a page does not open, continues with the next one, so that the other pictures are saved.
TEST_F(DISABLED_Sheets, Clubs) {
    const auto attempt = [](const std::function<void()>& step) {
        try {
            step();
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
    };
    const auto tapNth = [&](const char* name, size_t index) {
        player.WaitFor(name);
        const auto found = Engine::Hand::FindAll(name);
        player.Hand().Tap(Engine::Hand::PointOf(*found.at(std::min(index, found.size() - 1))));
    };
    player.UseFullBoot();
    player.ReachHub();
    const std::string id = Player::Get<IIdentityProvider>().CurrentPersonaId();
    KestrelClubs::Join("club-1", id);
    KestrelClubs::SetRole("club-1", id, "Leader");
    player.Quit();
    player.ReachHub();
    player.Wait(5);
    player.Tap("openClubs");
    player.WaitForScreen("inClub");
    Picture("club-own-chat", 1.5);
    // Picture and Wait give the list time to adapt to the window's new size.
    attempt([&] {
        Engine::Screen::Resize(1560, 720);
        Picture("club-own-chat-wider", 2);
        Engine::Screen::Resize(1280, 720);
        player.Wait(1);
    });
    attempt([&] {
        tapNth("reportLine", 99);
        Picture("club-own-report");
        tapNth("categoryLabel", 1);
        Picture("club-own-report-chosen");
        player.Tap("sendReport");
        player.WaitFor("reportAnswer");
        Picture("club-own-report-sent");
        player.PressBack();
    });
    attempt([&] {
        player.Tap("editClub");
        Picture("club-own-edit");
        player.PressBack();
    });
    attempt([&] {
        player.Tap("openFriends");
        Picture("club-own-friends");
        player.PressBack();
    });
    attempt([&] {
        player.Tap("leaveClub");
        Picture("club-own-leave");
        player.PressBack();
    });
    attempt([&] {
        player.Tap("seedsTab");
        player.Tap("openAsk");
        Picture("club-own-ask");
        player.Tap("prefab.clubs.AskCard");
        Picture("club-own-ask-chosen");
        player.Tap("requestSeed");
        Picture("club-own-asked", 1.5);
    });
    attempt([&] {
        player.Tap("membersTab");
        player.Wait(0.5);
        tapNth("memberMenu", 2);
        Picture("club-own-member-menu");
        player.Tap("kick/_button");
        Picture("club-own-kick");
        player.PressBack();
    });
    attempt([&] {
        KestrelClubs::Kick("club-1", id);
        Picture("club-own-kicked", 1);
    });
}

TEST_F(DISABLED_Sheets, Store) {
    player.UseFullBoot();
    player.ReachHub();
    player.Tap("openStore");
    player.WaitForScreen("store");
    ScrollPictures("shelves", "store-shelves", 4);
}

TEST_F(DISABLED_Sheets, Units) {
    player.UseFullBoot();
    player.ReachHub();
    auto& transfer = Player::Get<IGlobalDataTransfer>();
    auto& navigation = Player::Get<INavigationService>();
    std::vector<int32_t> ids;
    for (const PlantInfo* plant : Player::Get<PlantDataManager>().GetAllPlants()) {
        ids.push_back(plant->UnitId());
        ShowUnitDetailsConfig{plant->UnitId(), true}.Open(transfer, navigation);
        player.WaitFor("description");
        Picture("unit-plant-" + std::string(plant->Alias()));
        player.PressBack();
        player.WaitUntilGone("description");
    }
    for (const ZombieInfo* zombie : Player::Get<ZombieDataManager>().GetAllZombies()) {
        ids.push_back(zombie->UnitId());
        ShowZombieDetailsConfig{zombie->UnitId()}.Open(transfer, navigation);
        player.Wait(0.5);
        Picture("unit-zombie-" + std::string(zombie->Alias()));
        player.PressBack();
        player.Rest();
    }
    for (const int32_t id : ids) {
        Player::Get<UnitIntroController>().TriggerIntroForUnits({id}, [](const auto&) {});
        player.Wait(0.5);
        if (!player.Sees("continueIntro")) continue;
        Picture(fmt::format("unit-intro-{}", id), 1);
        player.Tap("continueIntro");
        player.Wait(0.5);
    }
}

struct NoRetry final : IRetryableObject {
    void Retry(Larkhill::Callback<>, const TallowError&) override {}
};

// Takes pictures of the errors at the start that no test in app/boot causes.
TEST_F(DISABLED_Sheets, ErrorsOfTheStart) {
    using enum ClientErrorCode;
    NoRetry noRetry;
    const auto of = [](auto code) { return TallowError::Builder(code); };
    const auto withRetry = [&](auto code) { return of(code).SetRetryableObject(noRetry); };
    const std::pair<const char*, TallowError::ErrorBuilder> errors[] = {
        {"update", of(ClientOutOfDate)},
        {"server", of(grovenova::BadData)},
        {"server-down", TallowError::HttpErrorBuilder(503).SetRetryableObject(noRetry)},
        {"server-unrecoverable", of(grovenova::BadData).SetFlag(TallowErrorFlags::Unrecoverable)},
        {"session", of(grovenova::SessionExpired)},
        {"other-device", of(grovenova::MultipleLoginsDetected)},
        {"network", TallowError::HttpErrorBuilder(500).SetRetryableObject(noRetry)},
        {"new-content", of(ConfigOutOfDate)},
        {"retry", withRetry(CorvaneEnvironmentNotReady)},
        {"unrecoverable", of(InternalError).SetFlag(TallowErrorFlags::Unrecoverable)},
        {"google", withRetry(GoogleLoginFailed)},
        {"apple", of(AppleSignInFailed).SetIgnorableObject(DoNothingIgnorableObject::Instance)},
        {"game-center", of(GameCenterStateDisabled).SetIgnorableObject(DoNothingIgnorableObject::Instance)},
        {"ignorable", of(InternalError).SetIgnorableObject(DoNothingIgnorableObject::Instance)},
    };
    player.ExpectError("");
    for (const auto& [name, error] : errors) {
        player.ReachHub();
        Player::Get<IErrorRouter>().OnError(error.Build());
        player.WaitFor("message");
        Picture(std::string("error-") + name);
        player.Kill();
    }
}

struct DISABLED_SheetsOfLevels : DISABLED_Sheets, testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(, DISABLED_SheetsOfLevels, testing::Values(1, 4, 7, 10, 13));

TEST_P(DISABLED_SheetsOfLevels, ThreeInARow) {
    LawnHand lawn(player);
    player.ReachHub();
    Player::Get<TrackController>().SwitchLevel(GetParam());
    player.Quit();
    player.ReachHub();
    for (int level = GetParam(); level < GetParam() + 3; ++level) {
        const std::string name = fmt::format("level-{:02}-", level);
        if (!player.IsOn("preview")) player.Tap("openPreview");
        Picture(name + "a-preview");
        player.Tap("play");
        player.WaitUntil("the battle",
                         [] { return LawnHand::IsInBattle() && LawnHand::Scene().IsRunning(); });
        for (int second = 0; second < (level % 3 == 0 ? 50 : 25) && !LawnHand::IsDecided(); ++second)
            if (Engine::Hand::CanTouch("packet0/card"))
                lawn.Play(1);
            else
                player.Wait(1);
        Picture(name + "b-battle", 0.1);
        if (!LawnHand::IsDecided()) LawnHand::Scene().WinGame();
        player.WaitForScreen("win");
        Picture(name + "c-win", 3);
        player.Tap("collect");
        player.WaitForScreen("landing");
        Picture(name + "d-after", 1.5);
        if (player.IsOn("lmtComplete")) break;
    }
}

struct DISABLED_SheetsOfTutorials : PlayedTutorialTest {};

TEST_F(DISABLED_SheetsOfTutorials, FirstFiveLevels) {
    player.Start();
    player.WaitForScreen("agreement");
    player.SavePicture("lesson-0-agreement");
    player.Tap("accept");
    player.WaitForScreen("home");
    int level = 1, steps = 0;
    pupil.OnStep = [&](const Pupil::Step&) {
        player.SavePicture(fmt::format("lesson-{}-{:02}", level, ++steps));
    };
    for (; level <= 5; ++level, steps = 0) {
        pupil.EnterLevel();
        pupil.PlayLevel(25);
        player.SavePicture(fmt::format("lesson-{}-battle", level));
        LawnHand::Scene().WinGame();
        player.WaitForScreen("win");
        player.Wait(3);
        player.SavePicture(fmt::format("lesson-{}-win", level));
        player.Tap("collect");
        player.WaitForScreen("landing");
        player.Wait(1);
        player.SavePicture(fmt::format("lesson-{}-after", level));
    }
}

}  // namespace
}  // namespace Tallow
