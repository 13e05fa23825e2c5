#pragma once

#include <optional>

#include "app/LawnHand.h"

namespace Tallow {

// The Player as somebody new, with the tutorial switched on. He knows nothing of the scripts: he reads, taps
// where an arrow points, and drags where it goes.
class Pupil {
  public:
    struct Step {
        enum class Kind { Read, Tap, Drag } Kind;
        std::string Text;  // what is written on the screen, if anything
        Engine::Vector2 From, To;
    };
    // When a step has come to rest on the screen, before he does it.
    std::function<void(const Step&)> OnStep;

    explicit Pupil(Player& player);

    std::optional<Step> Look();  // what is asked of him now; it takes a while to see whether an arrow moves
    void Do(const Step& step);
    void FollowUntil(std::string_view what, const std::function<bool()>& condition);
    Step FollowUpTo(std::string_view partOfText);  // that step is left undone

    // From home or the preview: to the battle, through its lessons, and on until it is decided.
    void EnterLevel();
    void PlayLevel(double seconds = 900);

  private:
    static bool IsBeingTaught();
    std::string TextOnScreen() const;
    Step WatchArrow();
    void PlantSunGivers();

    Player& _player;
    LawnHand _lawn{_player};
};

}  // namespace Tallow
