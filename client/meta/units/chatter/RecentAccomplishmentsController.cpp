#include "client/meta/units/chatter/RecentAccomplishmentsController.h"

#include "client/meta/units/plants/PlantController.h"
#include "client/persistence/records/PlayerDataManager.h"

namespace Tallow {

namespace {

const char* DeviceKeyOf(RecentAccomplishmentType type) {
    switch (type) {
        case RECENT_ACCOMPLISHMENT_TYPE_PLANT_LEVEL:
            return "LastIdOfPlantLeveledUp";
        case RECENT_ACCOMPLISHMENT_TYPE_BUILDING_UPGRADE:
            return "LastIdOfBuildingUpgraded";
        case RECENT_ACCOMPLISHMENT_TYPE_WIN_DEVOUR_TOWER_FLOOR:
            return "LastFloorOfDevourTowerCompleted";
        case RECENT_ACCOMPLISHMENT_TYPE_TOWN_BLOCK_UNLOCK:
            return "LastIdOfTownBlockUnlocked";
        case RECENT_ACCOMPLISHMENT_TYPE_WIN_BOSS_TOWER_FLOOR:
            return "LastIdOfBossTowerFloorCompleted";
        default:
            return nullptr;
    }
}

}  // namespace

INJECT_FIELDS(RecentAccomplishmentsController, Larkhill::Object, _playerData, _plantController)

bool RecentAccomplishmentsController::IsRemembered(RecentAccomplishmentType type) {
    return DeviceKeyOf(type);
}

int32_t RecentAccomplishmentsController::Get(RecentAccomplishmentType type) const {
    return IsRemembered(type) ? _playerData->GetDeviceInt(DeviceKeyOf(type)) : 0;
}

void RecentAccomplishmentsController::Set(RecentAccomplishmentType type, int32_t value) {
    if (IsRemembered(type)) _playerData->SetDeviceInt(DeviceKeyOf(type), value);
}

void RecentAccomplishmentsController::OnInitialize() {
    for (auto* success :
         {&_plantController->PlantUpgradeSuccess, &_plantController->PlantUpgradeTacobilitySuccess,
          &_plantController->PlantUpgradePlantFoodSuccess})
        Subscribe<&RecentAccomplishmentsController::HandlePlantUpgradeSuccess>(*success, this);
}

void RecentAccomplishmentsController::HandlePlantUpgradeSuccess(const PlantInfo* plant) {
    if (plant) Set(RECENT_ACCOMPLISHMENT_TYPE_PLANT_LEVEL, plant->UnitId());
}

}  // namespace Tallow
