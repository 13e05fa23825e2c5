#pragma once

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "shared/meta/PlantChatterConfiguration.proto.h"

namespace Tallow {

class IPlayerDataManager;
class PlantController;
class PlantInfo;

// Stores the player's latest accomplishment of each type on this device, so that plants can chat about it. It
// is stored as one number: the id of the upgraded plant, for example, or the floor of a tower. So far only
// upgrades of plants are recorded.
class RecentAccomplishmentsController final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    static bool IsRemembered(RecentAccomplishmentType type);
    int32_t Get(RecentAccomplishmentType type) const;  // 0 if none of this type is stored
    void Set(RecentAccomplishmentType type, int32_t value);
    int32_t LastIdOfPlantLeveledUp() const { return Get(RECENT_ACCOMPLISHMENT_TYPE_PLANT_LEVEL); }

  private:
    void OnInitialize() override;
    void HandlePlantUpgradeSuccess(const PlantInfo* plant);

    IPlayerDataManager* _playerData = nullptr;
    PlantController* _plantController = nullptr;
};

}  // namespace Tallow
