#include "client/combat/presentation/Presentation_testing.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/content/audio/GameSoundManager.h"
#include "engine/fields/Template.h"
#include "engine/math/Random.h"

namespace Tallow {

SceneObject& OnDemandObjects::Create(const std::string& assetId) {
    if (!_pools.CanCreateAsset(assetId)) {
        SceneObject& source =
            *Instantiate(Engine::Assets::Load<Engine::Template>(assetId)->Root(), _root, false);
        source.SetName(assetId);
        AddTemplate(source);
    }
    _out.insert(assetId);
    return _pools.Create(assetId);
}

void OnDemandObjects::Destroy(SceneObject& object) {
    _pools.Destroy(object);
    _out.extract(object.Name());
}

int OnDemandObjects::CountOut(const std::string& assetId) const {
    return static_cast<int>(_out.count(assetId));
}

PresentationTest::PresentationTest()
    : audio(Get<GameSoundManager>(), config->SoundIds),
      lifecycle(puppets, factory, Get<GameSoundManager>(), audio),
      visualOnly(factory, Get<GameSoundManager>(), config->ProjectileDeflectionConfig, cameraUtils) {
    Engine::Random::Seed(1);
    definition.GameDefinition = game;
    definition.BattleProperties = std::make_shared<StartCombatConfig>();
}

PresentationTest::~PresentationTest() { Engine::DestroyNow(objects.Root()); }

UnitPuppet& PresentationTest::Spawn(const std::string& prefab, Faction faction, GridCell cell,
                                    UnitState state) {
    auto unit = std::find_if(units.begin(), units.end(),
                             [&](const UnitDefinition& known) { return known.PrefabName() == prefab; });
    if (unit == units.end()) {
        UnitDefinition& added = *units.Add();
        added.SetId(units.size());
        added.SetPrefabName(prefab);
        added.SetFaction(faction);
        definition.UnitDatabase.SetDefinitions(units);
        unit = units.end() - 1;
    }
    state.UnitId = unit->Id();
    state.InstanceId = nextId++;
    state.Position = Sim::BoardUtil::GetPosition(cell);
    state.OccupiedCells = {cell};
    if (state.Health.Max == 0) state.Health = {300, 300};

    UnitPuppet& puppet = lifecycle.CreateUnitPuppet(*unit, state);
    puppet.MoveTo(BoardPositionUtils::GridCellToWorldPosition(cell));
    puppet.SetDamageTypePreviewMode(DamageTypePreviewMode::None);
    return puppet;
}

void PresentationTest::RaiseHill() {
    for (int32_t column : {2, 3, 4})
        inclines[column] = SLOPE_DOWN_RIGHT_TO_LEFT;
    hill.SetElevationData(inclines, 2000);
    cameraUtils.SetElevation(&hill);
}

void PresentationTest::Run(float seconds) {
    for (int frames = static_cast<int>(std::round(seconds / kFrame)); frames > 0; --frames) {
        puppets.UpdateFromGameTimer(kFrame);
        effects.UpdateFromGameTimer(kFrame);
        lifecycle.CleanupDeadPuppets();
        visualOnly.UpdateFromGameTimer(kFrame);
        Engine::Step(kFrame);
    }
}

void PresentationTest::KeepPicture(const std::string& name) {
    if (const char* folder = std::getenv("PICTURES"))
        Engine::Hand::TakePicture().SavePng(std::string(folder) + "/" + name + ".png");
}

}  // namespace Tallow
