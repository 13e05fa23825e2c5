#pragma once

#include <deque>
#include <random>

#include "app/Pupil.h"

namespace Tallow {

// Does at random all that a player, a network and a battery may do. It throws, with its last moves, at an
// error in the log that no failure of the server explains, at input that stays blocked, and at a lost level
// or coins that a kill has taken.
class Monkey {
  public:
    Monkey(Player& player, uint32_t seed) : _player(player), _lawn(player), _random(seed) {}

    void TakeLessons() { _pupil.emplace(_player); }  // and now and then do as they ask
    void Play(double seconds);                       // of frames: time in the background doesn't count
    // With a sound server again, the game comes to its hub and delivers all that was paid for.
    void CheckThatNothingIsLost();
    std::string Summary() const;

  private:
    struct Move {
        const char* name;
        int weight;
        void (Monkey::*make)();
    };
    static const Move kMoves[];

    void TapControl();
    void TapTwice();
    void TapAnywhere();
    void DragAnywhere();
    void PressBack();
    void TypeSomething();
    void Pause() { _player.Wait(Between(0.1, 2)); }
    void Garden();
    void DoAsTold();
    void EndBattle();
    void GoToBackground();
    void FailServer();
    void Reboot();
    void Kill();

    void MakeMove();
    void Restart();
    void CheckLog();
    void CheckInput();
    void CheckProgress();
    static int64_t Coins();
    [[noreturn]] void Fail(const std::string& why) const;

    double Between(double low, double high) { return low + (high - low) * _random() / _random.max(); }
    Engine::Vector2 AnyPoint();
    Engine::Vector2 PointOn(Engine::SceneObject& control);
    std::optional<Engine::Vector2> AnyControl();

    Player& _player;
    LawnHand _lawn;
    std::optional<Pupil> _pupil;
    std::mt19937 _random;
    std::deque<std::string> _lastMoves;
    std::map<std::string, int> _moveCounts;
    size_t _errorsRead = 0;
    bool _hasServerFailed = false;  // since the program started
    double _lastTouchableTime = 0;
    int32_t _highestLevel = 0;
    int64_t _coinsAtKill = 0;  // which the next hub has to show, too
};

}  // namespace Tallow
