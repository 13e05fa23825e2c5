#include "app/LawnHand.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/hud/binders/LoadoutSeedPacketButtonBinder.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/session/CombatStateController.h"
#include "engine/core/Time.h"

namespace Tallow {

bool LawnHand::IsInBattle() {
    const CombatSceneState* scene = Player::Get<CombatStateController>().Scene();
    return scene && scene->IsActive();
}

CombatSceneState& LawnHand::Scene() {
    CombatSceneState* scene = Player::Get<CombatStateController>().Scene();
    if (!scene) throw std::runtime_error("No battle is loaded");
    return *scene;
}

int32_t LawnHand::PlantOn(GridCell cell) {
    const UnitPuppet* plant = Context().Puppets->GetPlantOnCell(cell);
    return plant ? plant->UnitId : UnitId::Invalid;
}

Engine::Vector2 LawnHand::PointOf(Vector3 world) {
    return Context().CameraUtils.WorldToScreenPosition(world).XY();
}

Engine::Vector2 LawnHand::PointOf(GridCell cell) {
    return PointOf(BoardPositionUtils::SimToWorldPosition(Context().InclineMap.GetFloorPosition(cell)));
}

Engine::Vector2 LawnHand::PointOfPacket(int32_t loadoutIndex) {
    for (const SceneObject* root : SceneObject::Roots())
        for (const auto* packet : root->GetAllBelow<LoadoutSeedPacketButtonBinder>())
            if (packet->LoadoutIndex() == loadoutIndex) return Engine::Hand::PointOf(packet->Object());
    throw std::runtime_error("There is no seed packet " + std::to_string(loadoutIndex));
}

void LawnHand::Play(double seconds) {
    const double end = Engine::Time::Real() + seconds;
    while (!IsDecided() && Engine::Time::Real() < end) {
        if (Scene().IsRunning() && !GatherSun()) Plant();
        _player.Wait(0.2);
    }
}

void LawnHand::PlayToTheEnd() {
    Play(900);
    if (!IsDecided()) throw std::runtime_error("The battle does not end.\n" + _player.Describe());
}

void LawnHand::QuitBattle() {
    _player.Wait(0.1);  // the countdown may begin after the battle's first frame
    _player.WaitUntil("the end of the countdown", [] { return Phase() == "RunningGame"; });
    for (const char* button : {"pause", "quit", "option1"})
        _player.Tap(button);
}

bool LawnHand::GatherSun() {
    const SunPuppet* sun = Context().Puppets->FindClosestSun({}, 100);
    if (!sun || sun->Avatar().GetPosition().y > 1) return false;
    _player.Hand().Tap(PointOf(sun->Avatar().GetPosition()));
    return true;
}

// Puts a plant into the lane with the greatest threat, alternately by a drag and by taps.
void LawnHand::Plant() {
    const LoadoutGuiData& packets = Context().GuiData->LoadoutGuiData;
    int32_t packet = 0;
    while (packets.GetUnitId(packet) != kShooter && packets.GetUnitId(packet) != UnitId::Invalid)
        ++packet;
    if (packets.GetUnitId(packet) == UnitId::Invalid)
        packet = 0;  // the team has no Burrbow, so use its first plant
    if (!packets.IsPlantable(packet)) return;
    const int32_t shooter = packets.GetUnitId(packet);

    std::array<int, Sim::BoardUtil::NumRows> threat{};
    std::array<bool, Sim::BoardUtil::NumRows> hasZombie{};
    for (const UnitPuppet* unit : Context().Puppets->GetAllUnits()) {
        const GridCell cell = BoardPositionUtils::WorldPositonToGridCell(unit->Avatar().GetPosition());
        if (!Sim::BoardUtil::IsRowOnBoard(cell)) continue;
        threat[cell.Row] += unit->Faction == ZOMBIES ? 2 : unit->UnitId == shooter ? -3 : 0;
        hasZombie[cell.Row] |= unit->Faction == ZOMBIES;
    }
    GridCell cell{static_cast<int32_t>(std::ranges::max_element(threat) - threat.begin()), 0};
    if (std::ranges::count(hasZombie, true) == 0) return;
    while (cell.Column < Sim::BoardUtil::NumCols - 1 && PlantOn(cell) != UnitId::Invalid)
        ++cell.Column;

    if (++_plantings % 2 == 1) return Drag(PointOfPacket(packet), cell);
    TapPacket(packet);
    TapCell(cell);
}

}  // namespace Tallow
