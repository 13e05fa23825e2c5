#include "app/combat/PlayedBattle_testing.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/hud/binders/LoadoutSeedPacketButtonBinder.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/start/CombatStarter.h"
#include "client/combat/input/CombatInputRootState.h"
#include "client/combat/objects/CombatAssetLoader.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/session/CombatStateController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/gameflow/machine/GameStateController.h"
#include "simcore/messages/CheatSpawnUnitMessage.pb.h"

namespace Tallow {

void PlayedBattleTest::Request(int32_t battleId, const Change& change) {
    if (!player.IsRunning()) player.ReachHub();
    Player::Get<CombatStarter>().EnterCombat(battleId);
    if (change) change(*Player::Get<BattleDataController>().ActiveConfig());
}

void PlayedBattleTest::RequestPractice(const Change& change) {
    if (!player.IsRunning()) player.ReachHub();
    const int32_t anyBattle =
        Player::Get<GameDataModelProvider>().GameplayDatabase().WaveDatabase().Battles()[0].Id();
    Request(anyBattle, [&](StartCombatConfig& config) {
        _practice.SetId(anyBattle);
        config.BattleElementaryDefinition = &_practice;
        config.GameModeConfig.SetDisableWinByAllZombiesKilled(true);
        config.GameModeConfig.SetEnableAntiStallingZombie(false);

        GameInitState& state = config.GameInitState;
        state.ClearPreSpawnData();
        state.MutableResources()->SetHasStartingSunOverride(true);
        state.MutableResources()->SetStartingSun(500);
        state.MutableResources()->SetHasFirstFallingSunDelayOverride(true);
        state.MutableResources()->SetFirstFallingSunDelayInMs(600'000);
        state.MutableInstantDefensePlant()->SetCurrentCharges(0);
        state.MutableInstantDefensePlant()->MutableCurrentInstantUsePlant()->SetEnabled(false);
        state.MutableLoadoutData()->ClearPlantLoadout();
        for (int32_t unitId : {kShooter, kWall}) {
            UnitInstance& plant = *state.MutableLoadoutData()->MutablePlantLoadout()->Add();
            plant.SetUnitId(unitId);
            plant.SetLevel(1);
            plant.SetPlantFoodLevel(1);
            plant.SetPromotionLevel(1);
        }
        if (change) change(config);
    });
}

void PlayedBattleTest::EnterPractice(const Change& change) {
    RequestPractice(change);
    WaitUntilRunning();
}

void PlayedBattleTest::WaitUntilEntered() {
    player.WaitUntil("the battle",
                     [] { return IsInBattle() && !Player::Get<GameStateController>().IsInTransition(); });
    player.WaitForScreen("combat");
}

void PlayedBattleTest::WaitUntilRunning() {
    WaitUntilEntered();
    WaitForPhase("RunningGame");
}

void PlayedBattleTest::WaitForPhase(std::string_view phase, double seconds) {
    player.WaitUntil(
        phase, [&] { return Phase() == phase; }, seconds);
}

void PlayedBattleTest::ReturnToHub() {
    player.Rest();
    Player::Get<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
    player.WaitForScreen("landing");
}

bool PlayedBattleTest::IsInBattle() {
    const CombatSceneState* scene = Player::Get<CombatStateController>().Scene();
    return scene && scene->IsActive();
}

CombatSceneState& PlayedBattleTest::Scene() {
    CombatSceneState* scene = Player::Get<CombatStateController>().Scene();
    if (!scene) throw std::runtime_error("No battle is loaded");
    return *scene;
}

std::string PlayedBattleTest::InputMode() {
    return std::string(Player::Get<CombatStateController>().Input()->ActiveLeafName());
}

int32_t PlayedBattleTest::PlantOn(GridCell cell) {
    const UnitPuppet* plant = Context().Puppets->GetPlantOnCell(cell);
    return plant ? plant->UnitId : UnitId::Invalid;
}

Engine::Vector2 PlayedBattleTest::PointOf(Vector3 world) {
    return Context().CameraUtils.WorldToScreenPosition(world).XY();
}

Engine::Vector2 PlayedBattleTest::PointOf(GridCell cell) {
    return PointOf(BoardPositionUtils::SimToWorldPosition(Context().InclineMap.GetFloorPosition(cell)));
}

Engine::Vector2 PlayedBattleTest::PointOfPacket(int32_t loadoutIndex) {
    for (const SceneObject* root : SceneObject::Roots())
        for (const auto* packet : root->GetAllBelow<LoadoutSeedPacketButtonBinder>())
            if (packet->LoadoutIndex() == loadoutIndex) return Engine::Hand::PointOf(packet->Object());
    throw std::runtime_error("There is no seed packet " + std::to_string(loadoutIndex));
}

void PlayedBattleTest::SpawnZombie(int32_t unitId, GridCell cell) {
    CombatStateController& controller = Player::Get<CombatStateController>();
    controller.AssetLoader()->LoadCheatUnitAssets({unitId});
    while (!controller.AssetLoader()->IsIdle())
        player.Frame();
    Cheat<CheatSpawnUnitMessage>(unitId, 1, cell);
}

void PlayedBattleTest::PlayToTheEnd() {
    const auto isOver = [] { return Phase() == "GameOver" || Phase() == "PausedForLossAversion"; };
    for (int turns = 0; !isOver(); ++turns) {
        if (turns > 3000) throw std::runtime_error("The battle does not end.\n" + player.Describe());
        if (Phase() == "RunningGame" && !GatherSun()) Plant();
        player.Wait(0.2);
    }
}

bool PlayedBattleTest::GatherSun() {
    const SunPuppet* sun = Context().Puppets->FindClosestSun({}, 100);
    if (!sun || sun->Avatar().GetPosition().y > 1) return false;
    player.Hand().Tap(PointOf(sun->Avatar().GetPosition() + Vector3(0, 0, 0.3f)));
    return true;
}

// Into the lane that is most outnumbered, by drag and by taps in turn.
void PlayedBattleTest::Plant() {
    const LoadoutGuiData& packets = Context().GuiData->LoadoutGuiData;
    int32_t packet = 0;
    while (packets.GetUnitId(packet) != kShooter && packets.GetUnitId(packet + 1) != UnitId::Invalid)
        ++packet;
    if (!packets.IsPlantable(packet)) return;

    std::array<int, Sim::BoardUtil::NumRows> threat{};
    std::array<bool, Sim::BoardUtil::NumRows> hasZombie{};
    for (const UnitPuppet* unit : Context().Puppets->GetAllUnits()) {
        const GridCell cell = BoardPositionUtils::WorldPositonToGridCell(unit->Avatar().GetPosition());
        if (!Sim::BoardUtil::IsRowOnBoard(cell)) continue;
        threat[cell.Row] += unit->Faction == ZOMBIES ? 2 : -3;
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
