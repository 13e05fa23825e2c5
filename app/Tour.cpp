#include "app/Tour.h"

#include <stdexcept>

#include "app/Player.h"

namespace Tallow {

void PlayTour() {
    Player player;
    player.Start();
    player.WaitFor("LoadingScreen");
    player.SavePicture("tour-loading");
    player.WaitForScreen("agreement");
    player.SavePicture("tour-agreement");
    player.ReachHub();
    player.SavePicture("tour-home");

    player.Quit();
    if (const std::string errors = player.UnexpectedErrors(); !errors.empty())
        throw std::runtime_error("Errors were logged:\n" + errors);
}

}  // namespace Tallow
