#pragma once

#include <optional>

#include "app/LawnHand.h"

namespace Tallow {

// Plays as a new player, with the tutorial enabled. Does not know the tutorial's scripts, but reads texts,
// taps where an arrow points, and drags where the arrow moves.
class Pupil {
  public:
    struct Step {
        enum class Kind { Read, Tap, Drag } Kind;
        std::string Text;  // what is written on the screen, if anything
        Engine::Vector2 From, To;
    };
    // FollowUntil calls this before it does a step, while the screen shows what to do.
    std::function<void(const Step&)> OnStep;

    explicit Pupil(Player& player);

    // Returns what the tutorial asks for now. Lets time pass, to see if an arrow moves.
    std::optional<Step> Look();
    void Do(const Step& step);
    void FollowUntil(std::string_view what, const std::function<bool()>& condition);
    Step FollowUpTo(std::string_view partOfText);  // returns the step with this text, but doesn't do it

    // Goes from home or the preview into the battle, and follows the tutorials at its start.
    void EnterLevel();
    void PlayLevel(double seconds = 900);  // plays until the time is up or the battle is decided

  private:
    static bool IsBeingTaught();
    std::string TextOnScreen() const;
    Step WatchArrow();
    void PlantSunGivers();

    Player& _player;
    LawnHand _lawn{_player};
};

}  // namespace Tallow
