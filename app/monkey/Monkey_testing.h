#pragma once

#include <deque>
#include <random>

#include "app/monkey/Sights_testing.h"
#include "app/Pupil.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {

// Parts of the errors that the client logs when the server or the network fails, or the disk is full.
inline constexpr const char* kServerTrouble[] = {
    "NoNetworkConnection", "Http[", "HttpKit", "ServerApi[", "RetriesReached", "web image request",
    "ToSReportingFailed", "was lost",
    // Clubs return a GroupServerError if a call is repeated although the first one has succeeded.
    "GroupServerError", "The network has failed", "Mtx server validation failed", "BG Image load failure",
    "No space left"};

// Does at random what a player, other players, the network and the device may do. Throws, and lists its last
// moves, if the log has an error that no server failure explains, if input stays blocked, if a level is lost,
// or if killing the program costs coins or gems.
class Monkey {
  public:
    Monkey(Player& player, Sights& sights, uint32_t seed, bool isNetworkBad);
    ~Monkey() { Engine::SafeFile::Watch({}); }

    void FollowTutorials() { _pupil.emplace(_player); }  // enables tutorials, and sometimes follows them
    void Play(double seconds);                           // time in the background doesn't count
    // Throws unless the game, with a working server, reaches its hub and delivers all purchases.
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
    void GoOn();
    void TapAnywhere();
    void DragAnywhere();
    void PressBack();
    void TypeSomething();
    void Pause() { _player.Wait(Between(0.1, 2)); }
    void Dawdle() { _player.Wait(Between(10, 70)); }
    void Garden();
    void DoAsTold();
    void EndBattle();
    void GoToBackground();
    void TurnClock();
    void ResizeWindow();
    void SlowDisk();
    void FillDisk();
    void TurnWheel();
    void HearOthers();
    void LoseNetwork();
    void FailServer();
    void Reboot();
    void Kill();

    void MakeMove();
    void Restart();
    void CheckLog();
    void CheckInput();
    void CheckProgress();
    struct Purse {
        int64_t coins = 0, gems = 0;
    };
    void LookIntoPurse();
    size_t CountPurchases();  // counts the purchases that the server has received
    [[noreturn]] void Fail(const std::string& why) const;

    double Between(double low, double high) { return low + (high - low) * _random() / _random.max(); }
    Engine::Vector2 AnyPoint();
    Engine::Vector2 PointOn(Engine::SceneObject& control);
    std::optional<Engine::Vector2> AnyControl();
    const std::string& AnyText();

    Player& _player;
    LawnHand _lawn;
    Sights& _sights;
    std::optional<Pupil> _pupil;
    std::mt19937 _random;
    std::deque<std::string> _lastMoves;
    std::map<std::string, int> _moveCounts, _taps;
    size_t _errorsRead = 0;
    const bool _isNetworkBad;
    bool _isDiskFull = false;
    bool _hasServerFailed = _isNetworkBad;  // true if the server or the disk has failed since the start
    double _lastTouchableTime = 0;
    std::map<int32_t, int32_t> _wonLevels;  // the number of won levels of each track
    Purse _purse;                           // the purse when the monkey last looked
    size_t _purchasesBefore = 0;            // the number of purchases that _purse already includes
    Purse _purseAtKill;                     // what the player must still own after the program was killed
};

}  // namespace Tallow
