#include "app/BattleScene.h"

#include <cmath>

#include "content/CombatContent.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"
#include "engine/platform/Input.h"
#include "engine/render/Camera.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/UnitEvents.h"

using namespace Engine;
using namespace TallowSimCoreLib::Messaging;
using TallowSimCoreLib::Game::GridCell;
using TallowSimCoreLib::Game::Position;
namespace BoardUtil = TallowSimCoreLib::Game::BoardUtil;

AUTHORED(BattleScene);

namespace {

// Where the garden has the board's lower left corner, and the size of the simulation's units there.
constexpr Vector3 kBoardCorner{-5, 0, -4};
constexpr Vector3 kUnitSize{0.0001f, 0.000135f, 0.000135f};

Vector3 ToGarden(Position position) {
    return kBoardCorner + kUnitSize * Vector3(position.X, position.Y, position.Z);
}

GridCell CellAt(Vector3 ground) {
    Vector3 position = (ground - kBoardCorner) / kUnitSize;
    return BoardUtil::GetCellAt({int32_t(position.x), 0, int32_t(position.z)});
}

}  // namespace

BattleScene& BattleScene::Open() {
    auto scene = Assets::Load<Template>("prefab.battle.FirstBattle");
    BattleScene& battle = *Instantiate(scene->Root())->Get<BattleScene>();
    battle.Start();
    return battle;
}

void BattleScene::Start() {
    _data = LoadCombatContent();
    _battle = TallowSimCoreLib::Game::TallowSim::CreateTallowContext();
    IMessageListener& output = _battle->Output();
    output.Subscribe<&BattleScene::OnUnitSpawned>(*this);
    output.Subscribe<&BattleScene::OnProjectileSpawned>(*this);
    output.Subscribe<&BattleScene::OnUnitDamaged>(*this);
    output.Subscribe<&BattleScene::OnDied>(*this);
    output.Subscribe<&BattleScene::OnAllZombiesKilled>(*this);
    output.Subscribe<&BattleScene::OnEnded>(*this);
    _battle->SendMessage(GroveNovaBattleGen::CreateTrackBattle(_data, 1, {.Seed = 1}));
}

void BattleScene::OnFrame(float dt) {
    if (Input::WentDown(Key::R)) {
        DestroyNow(Object());
        Open();
        return;
    }
    ShowWholeBoard();
    MarkCellUnderPointer();
    _battle->RunUpdate(std::llround(dt * 1e7));
    for (const auto& [id, view] : _views)
        view->SetPosition(ToGarden(_battle->GetPosition(id)));
}

void BattleScene::ShowWholeBoard() const {
    constexpr float kHeight = 8.8f, kWidth = 4.95f;  // half of what must be seen
    Camera& camera = *Camera::Main();
    camera.OrthographicSize = std::max(kHeight, kWidth / camera.Aspect());
}

void BattleScene::MarkCellUnderPointer() const {
    Ray ray = Camera::Main()->ScreenToRay(Input::PointerPosition());
    GridCell cell = CellAt(ray.At(Plane{{0, 1, 0}, {}}.Distance(ray)));
    _cellMarker->SetActive(BoardUtil::IsGridCellOnBoard(cell));
    _cellMarker->SetPosition(ToGarden(BoardUtil::GetPosition(cell)));
}

Routine BattleScene::ShowSign() {
    co_await Seconds(0.3f);
    _sign->SetActive(true);
    (_isWon ? _victory : _defeat)->SetActive(true);
    for (float time = 0; time < _signGrowth.keys.back().time; time += Time::Delta()) {
        float size = _signGrowth.At(time);
        _sign->SetLocalScale({size, size, 1});
        co_await NextFrame();
    }
}

// ---- What happens in the battle

SceneObject& BattleScene::AddView(int32_t id, const SceneObject& source) {
    return *(_views[id] = Instantiate(source, &Object()));
}

UnitView* BattleScene::FindUnit(int32_t id) const {
    auto found = _views.find(id);
    return found == _views.end() ? nullptr : found->second->Get<UnitView>();
}

void BattleScene::OnUnitSpawned(const UnitSpawnedEventArgs& args) {
    const std::string& prefab = _data->Tables().Units.Find(args.UnitState.UnitId)->PrefabName();
    SceneObject& view = AddView(args.UnitState.InstanceId, Assets::Load<Template>(prefab)->Root());
    view.Get<UnitView>()->SetFullHealth(args.UnitState.Health.Max);
}

void BattleScene::OnProjectileSpawned(const ProjectileSpawnedEventArgs& args) {
    AddView(args.InstanceId, *_shot);
    if (UnitView* shooter = FindUnit(args.SourceId)) shooter->ShowShot();
}

void BattleScene::OnUnitDamaged(const UnitDamagedEventArgs& args) {
    if (UnitView* unit = FindUnit(args.TargetId)) unit->ShowHit(args.AbsoluteHealth);
}

void BattleScene::OnDied(const SimObjectDiedEventArgs& args) {
    auto view = _views.extract(args.InstanceId);
    if (!view) return;  // not everything is shown
    if (UnitView* unit = view.mapped()->Get<UnitView>())
        unit->Die();
    else
        Destroy(*view.mapped());
}

void BattleScene::OnAllZombiesKilled(const AllZombiesKilledEventArgs&) { _isWon = true; }

void BattleScene::OnEnded(const SimEndedEventArgs&) { StartRoutine(ShowSign()); }
