#pragma once

#include <cstdint>

#include "client/foundation/events/Event.h"

namespace Tallow {

// Counts the battles that were won and lost on this device, by all its players together.
class IWinStreakDataManager {
  public:
    Larkhill::Event<> WinStreakUpdated;

    virtual int32_t WinStreak() const = 0;
    virtual int32_t Wins() const = 0;
    virtual int32_t Losses() const = 0;
    virtual void RecordWin() = 0;
    virtual void RecordLoss() = 0;
};

// Stores the counts in the preferences, and reads them only when it is created.
class WinStreakDataManager final : public Larkhill::Object, public IWinStreakDataManager {
  public:
    WinStreakDataManager();

    int32_t WinStreak() const override { return _winStreak; }
    int32_t Wins() const override { return _wins; }
    int32_t Losses() const override { return _losses; }
    void RecordWin() override;
    void RecordLoss() override;

  private:
    int32_t _winStreak, _wins, _losses;
};

}  // namespace Tallow
