#include "app/Tour.h"

#include <stdexcept>

#include "app/LawnHand.h"

namespace Tallow {

namespace {

void WinTheFirstLevel(Player& player) {
    player.Tap("openPreview");
    player.WaitForScreen("preview");
    player.SavePicture("tour-preview");
    player.Tap("play");
    player.WaitForScreen("combat");

    LawnHand hand(player);
    hand.Play(45);
    player.SavePicture("tour-battle");
    hand.PlayToTheEnd();
    player.WaitForScreen("win");
    player.Wait(3);
    player.SavePicture("tour-win");
    player.Tap("collect");
    player.WaitForScreen("landing");
    player.SavePicture("tour-next-level");
}

}  // namespace

void PlayTour(bool usesOlderBoot) {
    Player player;
    player.UseOlderBoot(usesOlderBoot);
    player.Start();
    player.WaitFor("LoadingScreen");
    player.SavePicture("tour-loading");
    player.WaitForScreen("agreement");
    player.SavePicture("tour-agreement");
    player.ReachHub();
    player.SavePicture("tour-home");
    WinTheFirstLevel(player);

    player.Quit();
    if (const std::string errors = player.UnexpectedErrors(); !errors.empty())
        throw std::runtime_error("Errors were logged:\n" + errors);
}

}  // namespace Tallow
