#include "client/persistence/records/WinStreakDataManager.h"

#include "engine/platform/Preferences.h"

namespace Tallow {

namespace {
constexpr const char* kWinStreakKey = "WinStreak";
constexpr const char* kWinsKey = "Wins";
constexpr const char* kLossesKey = "Losses";
}  // namespace

WinStreakDataManager::WinStreakDataManager()
    : _winStreak(Engine::Preferences::GetInt(kWinStreakKey)),
      _wins(Engine::Preferences::GetInt(kWinsKey)),
      _losses(Engine::Preferences::GetInt(kLossesKey)) {}

void WinStreakDataManager::RecordWin() {
    Engine::Preferences::SetInt(kWinStreakKey, ++_winStreak);
    Engine::Preferences::SetInt(kWinsKey, ++_wins);
    WinStreakUpdated();
}

void WinStreakDataManager::RecordLoss() {
    _winStreak = 0;
    Engine::Preferences::Delete(kWinStreakKey);
    Engine::Preferences::SetInt(kLossesKey, ++_losses);
    WinStreakUpdated();
}

}  // namespace Tallow
