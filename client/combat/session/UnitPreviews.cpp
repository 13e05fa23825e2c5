#include "client/combat/session/UnitPreviews.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/board/EstablishingShotsConfig.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/combat/session/CombatSceneStateContext.h"
#include "client/combat/simbridge/CoreSimWrapper.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/injection/Injector.h"
#include "client/namedvalues/INamedValueService.h"
#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "sim/database/BossUtils.h"

namespace Tallow {

void ZombiePreview::SetupPreview(CombatSceneStateContext& context) {
    const CombatDefinitionData& definition = context.DefinitionData;
    definition.InitState().ClearPreviewZombies();
    const BoardComponent* board = context.BoardView.BoardComponent();
    const EstablishingShotsConfig* shots = board ? board->EstablishingShotsConfig.get() : nullptr;
    if (!shots || definition.BattleProperties->StageIndex() != 0 ||
        Larkhill::Service<INamedValueService>().IsDisabled(NamedThrottles::EstablishingShots))
        return;

    PreviewZombies& preview = *definition.InitState().MutablePreviewZombies();
    for (int32_t unitId : definition.SpawnableZombieIds) {
        const UnitDefinition& unit = definition.GetUnit(unitId);
        const bool isTrick = std::ranges::count(unit.Tags(), WaveStaticDataProvider::kTrickTag) > 0;
        if (!isTrick && !Sim::BossUtils::IsBoss(unit)) preview.MutableUnitIds()->Add(unitId);
    }
    const Sim::Position min =
        BoardPositionUtils::WorldToSimPosition({shots->ZombiePreviewXMin, 0, shots->ZombiePreviewZMin});
    const Sim::Position max =
        BoardPositionUtils::WorldToSimPosition({shots->ZombiePreviewXMax, 0, shots->ZombiePreviewZMax});
    preview.SetXMin(min.X);
    preview.SetZMin(min.Z);
    preview.SetXMax(max.X);
    preview.SetZMax(max.Z);
}

void ZombiePreview::RemoveZombies() { _coreSim.RemovePreviewZombies(); }

void DamageTypePreviewController::ShowPreview(int32_t damageTypeId) {
    _hideDelayTimeRemaining.reset();
    DamageTypePreviewGuiData& data = _context.CombatModel.DamageTypePreviewData;
    if (data.DamageTypeId == damageTypeId) return;
    const DamageTypeDefinition& type =
        Larkhill::Service<GameDataModelProvider>().GetDamageTypeDefinition(damageTypeId);
    data.SetDamageTypePreview(damageTypeId, type.StrongAgainstDamageTypeId(), type.WeakAgainstDamageTypeId());
    UpdateUnitPreviewModes();
}

void DamageTypePreviewController::HidePreviewAfterDelay() {
    _hideDelayTimeRemaining = _context.PresentationConfig.TimeToShowDamageTypePreviewOnSeedPackets;
}

void DamageTypePreviewController::HidePreview() {
    _hideDelayTimeRemaining.reset();
    _context.CombatModel.DamageTypePreviewData.Clear();
    UpdateUnitPreviewModes();
}

void DamageTypePreviewController::Update(float deltaTime) {
    if (!_hideDelayTimeRemaining) return;
    *_hideDelayTimeRemaining -= deltaTime;
    if (*_hideDelayTimeRemaining <= 0) HidePreview();
}

void DamageTypePreviewController::UpdateUnitPreviewModes() {
    for (UnitPuppet* unit : _context.Puppets->GetAllUnits())
        if (unit->Faction == ZOMBIES)
            unit->SetDamageTypePreviewMode(
                _context.CombatModel.DamageTypePreviewData.GetPreviewMode(unit->DamageTypeId));
}

}  // namespace Tallow
