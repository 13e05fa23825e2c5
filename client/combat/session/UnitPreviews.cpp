#include "client/combat/session/UnitPreviews.h"

#include <cmath>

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

Engine::Vector3 ZombiePreview::FindPlace(const CombatSceneStateContext& context, Engine::Vector3 wanted) {
    constexpr float kFigure = 1.4f;
    // Distances are multiplied by these factors before they are compared. kWidth makes zombies stand further
    // apart, because some push a bed. kDepth is needed because the tilted camera makes distances in depth
    // look shorter.
    constexpr float kWidth = 0.85f, kDepth = 0.74f;
    constexpr int kColumns = 4, kRows = 8;
    const std::vector<UnitPuppet*>& others = context.Puppets->GetAllUnits();
    auto roomAt = [&](Engine::Vector3 place) {
        float room = INFINITY;
        for (const UnitPuppet* other : others) {
            const Engine::Vector3 way = other->UnitAvatar().GetPosition() - place;
            room = std::min(room, std::hypot(way.x * kWidth, way.z * kDepth));
        }
        return room;
    };

    const BoardComponent* board = context.BoardView.BoardComponent();
    if (!board || !board->EstablishingShotsConfig || roomAt(wanted) >= kFigure) return wanted;
    const EstablishingShotsConfig& area = *board->EstablishingShotsConfig;
    Engine::Vector3 best = wanted;
    for (int i = 0; i < kColumns * kRows; ++i) {
        const float x = static_cast<float>(i % kColumns) / (kColumns - 1);
        const float z = static_cast<float>(i / kColumns) / (kRows - 1);
        const Engine::Vector3 place{std::lerp(area.ZombiePreviewXMin, area.ZombiePreviewXMax, x), 0,
                                    std::lerp(area.ZombiePreviewZMin, area.ZombiePreviewZMax, z)};
        if (roomAt(place) > roomAt(best)) best = place;
    }
    return best;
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
