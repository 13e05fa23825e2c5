#pragma once

#include <vector>

#include "client/ui/popups/UIPopup.h"

class ZombiePoolDefinition;

namespace Tallow {

class ZombieInfo;

// Announces the zombies of the day: "DailyMiniboss" and the list "DailyPools".
class DailyAnnouncementPopupModel final : public UIPopUpModel {
  public:
    DailyAnnouncementPopupModel(std::string_view name, ZombieInfo& dailyMiniboss,
                                const std::vector<ZombiePoolDefinition>& dailyPools);
};

// Announces the boss of the week: "WeeklyBoss", with "CurrentClues" and "BossPurchasePrice".
class WeeklyAnnouncementPopupModel final : public UIPopUpModel {
  public:
    WeeklyAnnouncementPopupModel(std::string_view name, ZombieInfo& weeklyBoss, int64_t currentClues,
                                 int64_t bossPurchasePrice);
};

}  // namespace Tallow
