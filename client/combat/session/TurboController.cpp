#include "client/combat/session/TurboController.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/combat/session/CombatOptionsController.h"
#include "client/combat/session/CombatSceneState.h"
#include "client/ui/interaction/InputGate.h"
#include "engine/core/Time.h"

namespace Tallow {

void TurboController::RegisterEventListeners() {
    if (_scene.Context().DefinitionData.BattleProperties->BattleType() == BATTLE_TYPE_SANDBOX) return;
    CombatGuiModel& model = _scene.Context().CombatModel;
    Subscribe<&TurboController::CheckGameState>(model.OnGameStateChanged, this);
    Subscribe<&TurboController::CheckGameState>(model.OnBossIntroComplete, this);
    Subscribe<&TurboController::CheckBoss>(model.OnZombieSpawned, this);
    Subscribe<&TurboController::CheckBoss>(model.OnZombieDied, this);
}

void TurboController::SwapTurboActive() {
    // Ignore the second tap of a double tap, because it would undo the first.
    const double now = Engine::Time::Real();
    if (!_scene.IsRunning() || now < _swappedAt + InputGate::kTimeToSee) return;
    _swappedAt = now;
    SetTurboActive(!_isTurboActive);
}

void TurboController::SetTurboActive(bool active) {
    if (active == _isTurboActive) return;
    _scene.TriggerEvent(active ? CombatSpeedEvent::TurboOn : CombatSpeedEvent::TurboOff);
    _isTurboActive = active;
}

void TurboController::CheckGameState() {
    if (!_scene.Context().GuiData->CombatStateGuiData.IsGameRunning) SetTurboActive(false);
}

void TurboController::CheckBoss(int32_t unitId) {
    if (unitId == _scene.Context().GuiData->BossGuiData.BossUnitId) SetTurboActive(false);
}

void TurboController::OnUpdate() {
    if (AreZombiesInRange() == _areZombiesInRange) return;
    _areZombiesInRange = !_areZombiesInRange;
    CombatSceneStateContext& context = _scene.Context();
    if (!_areZombiesInRange) return context.CombatModel.SetZombiesNoLongerNearHouse();

    context.CombatModel.SetZombiesNearHouse();
    if (_isTurboActive && Larkhill::Service<CombatOptionsController>().ShouldAutoDisableTurboMode()) {
        context.PlaySound(&CombatSoundIds::TurboOff);
        SetTurboActive(false);
    }
}

bool TurboController::AreZombiesInRange() const {
    const CombatSceneStateContext& context = _scene.Context();
    for (const UnitPuppet* unit : context.Puppets->GetAllUnits()) {
        if (unit->Faction != ZOMBIES || unit->UnitType != UNIT_TYPE_UNIT) continue;
        const IUnitPuppetAvatarView& avatar = unit->UnitAvatar();
        const GridCell cell = BoardPositionUtils::WorldPositonToGridCell(avatar.GetPosition());
        if (avatar.GetOrientation() != DIRECTION_TYPE_RIGHT &&
            cell.Column < context.PresentationConfig.TurboMinColumnRange)
            return true;
    }
    return false;
}

}  // namespace Tallow
