/*
 * Keeps the counts in members and copies each change to the preferences. Both methods raise
 * WinStreakUpdated last, so that a listener finds the new counts already saved.
 */
#include "client/persistence/records/WinStreakDataManager.h"

#include "client/foundation/preferences/Preferences.h"

namespace Tallow {

namespace {
constexpr const char* kWinStreakKey = "WinStreak";
constexpr const char* kWinsKey = "Wins";
constexpr const char* kLossesKey = "Losses";
}  // namespace

WinStreakDataManager::WinStreakDataManager()
    : _winStreak(Preferences::GetInt(kWinStreakKey)),
      _wins(Preferences::GetInt(kWinsKey)),
      _losses(Preferences::GetInt(kLossesKey)) {}

void WinStreakDataManager::RecordWin() {
    Preferences::SetInt(kWinStreakKey, ++_winStreak);
    Preferences::SetInt(kWinsKey, ++_wins);
    Preferences::Save();
    WinStreakUpdated();
}

void WinStreakDataManager::RecordLoss() {
    _winStreak = 0;
    // A missing key reads as 0 in the next client, so the streak needs no stored zero.
    Preferences::Delete(kWinStreakKey);
    Preferences::SetInt(kLossesKey, ++_losses);
    Preferences::Save();
    WinStreakUpdated();
}

}  // namespace Tallow
