#include "client/combat/presentation/puppets/ZombieSpawnDamageTypePreviewController.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow {

void ZombieSpawnDamageTypePreviewController::AddZombie(UnitPuppet& puppet) {
    Remove(puppet.InstanceId);
    _zombies.push_back({puppet.InstanceId, &puppet, puppet.Alias});
}

void ZombieSpawnDamageTypePreviewController::Remove(InstanceId id) {
    std::erase_if(_zombies, [id](const ZombieEntry& zombie) { return zombie.Id == id; });
}

void ZombieSpawnDamageTypePreviewController::Update(float deltaTime) {
    for (auto zombie = _zombies.begin(); zombie != _zombies.end();)
        zombie = Advance(*zombie, deltaTime) ? zombie + 1 : _zombies.erase(zombie);
}

bool ZombieSpawnDamageTypePreviewController::Advance(ZombieEntry& zombie, float deltaTime) const {
    UnitPuppet& puppet = *zombie.Puppet;
    if (!puppet.HasAvatar() || puppet.InstanceId != zombie.Id) {
        TallowLog::Error(LogCategory::Gameplay,
                         "Damage Type Preview Controller is missing avatar for " + zombie.Alias);
        return false;
    }
    if (zombie.HasPreview) {
        zombie.PreviewTimer += deltaTime;
        if (zombie.PreviewTimer < _presentationConfig.TimeToShowZombieSpawnDamageTypePreview) return true;
        puppet.SetSpawnDamageTypePreviewVisible(false);
        return false;
    }
    const int32_t x = BoardPositionUtils::WorldToSimPosition(puppet.Avatar().GetPositionWithoutOffset()).X;
    zombie.HasPreview = x < _presentationConfig.DistanceFromHouseToShowZombieSpawnDamageTypePreviewInCg *
                                Sim::BoardUtil::WorldUnitsPerCentiTile;
    if (zombie.HasPreview) puppet.SetSpawnDamageTypePreviewVisible(true);
    return true;
}

}  // namespace Tallow
