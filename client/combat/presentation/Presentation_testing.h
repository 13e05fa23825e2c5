#pragma once

#include "client/combat/board/BoardComponents.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/objects/CombatObjectLifeCycleManagers.h"
#include "client/combat/presentation/audio/PuppetAudioManager.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/effects/CombatSceneVisualEffects.h"
#include "client/combat/presentation/PresentationModule.h"
#include "client/combat/presentation/puppets/PuppetFactory.h"
#include "client/combat/presentation/puppets/PuppetLifecycleController.h"
#include "client/combat/presentation/puppets/VisualOnlyPuppets.h"
#include "client/ui/root/UI_testing.h"
#include "sim/core/values/UnitState.h"

namespace Tallow {

// The pools of a real battle, with the game's templates. Each template is loaded when it is first needed.
class OnDemandObjects final : public ICombatObjectLifeCycleManager {
  public:
    SceneObject& Create(const std::string& assetId) override;
    void Destroy(SceneObject& object) override;
    bool CanCreateAsset(const std::string& assetId) const override { return Engine::Assets::Exists(assetId); }
    void AddTemplate(const SceneObject& source) override { _pools.AddTemplate(source, 1); }
    void DecrementReportedAllocationsAfterSceneCleanup() override {}

    int CountOut(const std::string& assetId) const;  // counts the objects from that asset that are in use
    SceneObject& Root() const { return *_root; }

  private:
    struct NoReporter final : IExternalAllocationReporter {
        void ReportMemoryAllocated(const std::string&, bool) override {}
        void ReportMemoryFreed(const std::string&, bool) override {}
    } _reporter;
    Ref<SceneObject> _root = SceneObject::Create("battle");
    PooledCombatObjectLifeCycleManager _pools{*_root, _reporter};
    std::multiset<std::string> _out;
};

// The presentation of a battle, with its camera but without a simulation: the test itself makes things
// happen.
class PresentationTest : public UITest {
  protected:
    PresentationTest();
    ~PresentationTest() override;

    // Spawns a unit with this prefab. Each prefab gets a unit definition of its own.
    UnitPuppet& Spawn(const std::string& prefab, Faction faction, GridCell cell, UnitState state = {});
    void RaiseHill();         // the hill rises to the right, in columns 2 to 4
    void Run(float seconds);  // updates all parts in the same order as a battle
    // Saves a screenshot if the environment variable PICTURES names a folder.
    static void KeepPicture(const std::string& name);

    Larkhill::Injector& injector = Start([](Larkhill::TestModule& module) {
        module.Install<PresentationModule>();
        module.BindConcreteType<CombatGuiModel>();
    });
    const std::shared_ptr<const GenericVisualConfig> config =
        Engine::Assets::Load<GenericVisualConfig>(GenericVisualConfig::Address);
    OnDemandObjects objects;
    Engine::Camera& camera = *objects.Create("prefab.CombatCamera").GetBelow<Engine::Camera>();
    BoardInclineMap::InclinesByColumn inclines;
    BoardInclineMap hill;
    CombatCameraUtils cameraUtils{&camera};
    std::shared_ptr<GameSimDefinition> game = std::make_shared<GameSimDefinition>();
    google::protobuf::RepeatedPtrField<UnitDefinition> units;
    CombatDefinitionData definition;
    CombatScenePuppets puppets{definition, *config, cameraUtils};
    CombatSceneVisualEffects effects{objects, cameraUtils};
    PuppetAudioManager audio;
    PuppetFactory factory{puppets, objects, effects, *config, audio, definition};
    PuppetLifecycleController lifecycle;
    VisualOnlyPuppets visualOnly;
    int32_t nextId = 1;
};

}  // namespace Tallow
