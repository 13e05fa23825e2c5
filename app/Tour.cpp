#include "app/Tour.h"

#include <fmt/format.h>

#include <stdexcept>

#include "app/Pupil.h"
#include "engine/platform/DeviceLocale.h"
#include "engine/pointer/Hand.h"

namespace Tallow {

namespace {

void WinTheFirstLevel(Player& player, Pupil& pupil) {
    pupil.OnStep = [&player, steps = 0](const Pupil::Step&) mutable {
        player.SavePicture(fmt::format("tour-lesson-{:02}", ++steps));
    };
    pupil.EnterLevel();
    pupil.PlayLevel(65);
    player.SavePicture("tour-battle");
    pupil.PlayLevel();
    player.WaitForScreen("win");
    player.Wait(3);
    player.SavePicture("tour-win");
    player.Tap("collect");
    player.WaitForScreen("landing");
    player.SavePicture("tour-next-level");
}

// Opens the store, and takes the daily gift, which is the first of the deals.
void VisitTheStore(Player& player) {
    player.Navigate("enter_home");
    player.Tap("openStore");
    player.WaitForScreen("store");
    player.Wait(0.5);
    player.SavePicture("tour-store");
    player.Hand().Tap(Engine::Hand::PointOf(*Engine::Hand::FindAll("deals/buy").at(0)));
    player.WaitFor("endPurchase");
    player.Wait(0.5);
    player.SavePicture("tour-store-gift");
    player.Tap("endPurchase");
    player.Tap("closeStore");
    player.WaitForScreen("home");
}

// Joins the first recommended club, which admits everybody.
void JoinAClub(Player& player) {
    player.Tap("openClubs");
    player.WaitFor("showClub");
    player.SavePicture("tour-clubs");
    player.Tap("showClub");
    player.Tap("joinClub");
    player.WaitForScreen("inClub");
    player.Wait(1);
    player.SavePicture("tour-club");
}

}  // namespace

void PlayTour(bool usesFullBoot) {
    const std::string locale = Engine::DeviceLocale::Get();
    Player player;
    if (locale.find('_') != std::string::npos) player.SetLocale(locale);
    Pupil pupil(player);
    player.UseFullBoot(usesFullBoot);
    player.Start();
    player.WaitFor("LoadingScreen");
    player.SavePicture("tour-loading");
    if (usesFullBoot) {
        player.WaitForScreen("ageGate");
        player.SavePicture("tour-age-gate");
        player.PassAgeGate();
        // Only some countries ask for consent.
        player.WaitUntil("the next question",
                         [&] { return player.IsOn("consent") || player.IsOn("agreement"); });
        if (player.IsOn("consent")) {
            player.WaitForScreen("consent");
            player.SavePicture("tour-consent");
            player.Tap("acceptConsent");
        }
    }
    player.WaitForScreen("agreement");
    player.SavePicture("tour-agreement");
    player.ReachHub();
    player.SavePicture("tour-home");
    WinTheFirstLevel(player, pupil);
    if (usesFullBoot) {
        VisitTheStore(player);
        JoinAClub(player);
    }

    player.Quit();
    if (const std::string errors = player.UnexpectedErrors(); !errors.empty())
        throw std::runtime_error("Errors were logged:\n" + errors);
}

}  // namespace Tallow
