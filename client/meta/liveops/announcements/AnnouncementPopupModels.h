#pragma once

#include <vector>

#include "client/ui/popups/UIPopup.h"

class ZombiePoolDefinition;

namespace Tallow {

class ZombieInfo;

// The model of the popup that announces the zombies of the day. Its children are "DailyMiniboss" and the list
// "DailyPools".
class DailyAnnouncementPopupModel final : public UIPopUpModel {
  public:
    DailyAnnouncementPopupModel(std::string_view name, ZombieInfo& dailyMiniboss,
                                const std::vector<ZombiePoolDefinition>& dailyPools);
};

// The model of the popup that announces the boss of the week. Its children are "WeeklyBoss", "CurrentClues"
// and "BossPurchasePrice".
class WeeklyAnnouncementPopupModel final : public UIPopUpModel {
  public:
    WeeklyAnnouncementPopupModel(std::string_view name, ZombieInfo& weeklyBoss, int64_t currentClues,
                                 int64_t bossPurchasePrice);
};

}  // namespace Tallow
