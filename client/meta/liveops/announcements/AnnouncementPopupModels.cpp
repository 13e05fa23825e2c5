/*
 * Builds the models of two announcement popups, entirely in their constructors. Each adds its
 * zombie as a ZombieModel and the other values as named children. Those names are plain strings,
 * so a rename here must be repeated wherever they are looked up.
 */
#include "client/meta/liveops/announcements/AnnouncementPopupModels.h"

#include "client/meta/units/models/ZombieModel.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"
#include "combat/schemas/shared/ZombiePool.proto.h"

namespace Tallow {

namespace {

// Shared by both constructors, so the miniboss and the boss are announced at the same level.
constexpr int32_t kAnnouncedLevel = 1;

}  // namespace

DailyAnnouncementPopupModel::DailyAnnouncementPopupModel(std::string_view name, ZombieInfo& dailyMiniboss,
                                                         const std::vector<ZombiePoolDefinition>& dailyPools)
    : UIPopUpModel(name) {
    AddModel(NewModel<ZombieModel>("DailyMiniboss", dailyMiniboss, kAnnouncedLevel));
    const auto pools = AddModel(ListModelCollection::Create("DailyPools"));
    // The entries have no name of their own and carry just the pool's alias. If dailyPools is
    // empty, the list "DailyPools" still exists, without entries.
    for (const ZombiePoolDefinition& pool : dailyPools)
        pools->Add(NewModel<ZombiePoolDefinitionModel>("", pool.Alias()));
}

WeeklyAnnouncementPopupModel::WeeklyAnnouncementPopupModel(std::string_view name, ZombieInfo& weeklyBoss,
                                                           int64_t currentClues, int64_t bossPurchasePrice)
    : UIPopUpModel(name) {
    AddModel(NewModel<ZombieModel>("WeeklyBoss", weeklyBoss, kAnnouncedLevel));
    AddModel(LongModel::Create("CurrentClues", currentClues));
    AddModel(LongModel::Create("BossPurchasePrice", bossPurchasePrice));
}

}  // namespace Tallow
