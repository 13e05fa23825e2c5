#pragma once

#include <cstdint>

#include "client/foundation/events/Event.h"

namespace Tallow {

// Battles won and lost on this device, by whichever player.
class IWinStreakDataManager {
  public:
    Larkhill::Event<> WinStreakUpdated;

    virtual int32_t WinStreak() const = 0;
    virtual int32_t LostStreak() const = 0;  // that the last loss has ended, in this run of the game
    virtual int32_t Wins() const = 0;
    virtual int32_t Losses() const = 0;
    virtual void RecordWin() = 0;
    virtual void RecordLoss() = 0;
};

// Keeps them in the engine's preferences, which it reads once.
class WinStreakDataManager final : public Larkhill::Object, public IWinStreakDataManager {
  public:
    WinStreakDataManager();

    int32_t WinStreak() const override { return _winStreak; }
    int32_t LostStreak() const override { return _lostStreak; }
    int32_t Wins() const override { return _wins; }
    int32_t Losses() const override { return _losses; }
    void RecordWin() override;
    void RecordLoss() override;

  private:
    int32_t _winStreak, _wins, _losses;
    int32_t _lostStreak = 0;
};

}  // namespace Tallow
