#include "client/meta/tutorial/Tutorial_testing.h"

#include <fmt/format.h>
#include <google/protobuf/util/json_util.h>

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/propagation/DataPropagationEventDispatcher.h"
#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"
#include "client/meta/tutorial/TutorialModule.h"
#include "client/network/NetworkModule.h"
#include "client/persistence/records/DeviceTagsCache.h"
#include "client/persistence/records/LocalRecordsModule.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "client/ui/layers/IUILayerService.h"
#include "engine/fields/Template.h"
#include "sim/database/Databases_testing.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace Tallow {
namespace {

// Replaces some of the game's services with those of the test. It is installed last, because the last binding
// of a service counts.
struct TestOverridesModule final : Larkhill::Module {
    static inline RememberingPlayerData* playerData = nullptr;
    static inline ITutorialScriptManager* scripts = nullptr;

    void Configure() override {
        BindInterfaceToInstance<IPlayerDataManager>(*playerData);
        if (scripts) BindInterfaceToInstance<ITutorialScriptManager>(*scripts);
    }
};

std::shared_ptr<const grovenova::TutorialConfig> ConfigOf(const std::string& tutorials) {
    auto config = std::make_shared<grovenova::TutorialConfig>();
    const auto status = google::protobuf::util::JsonStringToMessage(
        "{TutorialFlags: [{Id: 7, Alias: 'Flag'}], Tutorials: [" + tutorials + "]}", config.get());
    if (!status.ok()) throw std::invalid_argument(status.ToString());
    int32_t id = 0;
    for (grovenova::Tutorial& tutorial : *config->MutableTutorials())
        tutorial.SetId(++id);
    return config;
}

Engine::SceneObject& Put(const std::string& json, Engine::SceneObject* parent) {
    static int count = 0;
    const std::string address = fmt::format("test.tutorial.{}", ++count);
    Engine::Assets::AddJson(address, json);
    return *Engine::Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root(), parent);
}

}  // namespace

void TutorialTest::Teach(const std::string& tutorials, const Larkhill::TestModule::Configuration& configure) {
    TestOverridesModule::playerData = &playerData;
    TestOverridesModule::scripts = otherScripts;
    Start([&](Larkhill::TestModule& module) {
        if (configure) configure(module);
        module.Install<LocalRecordsModule>();
        module.Install<NetworkModule>();
        module.Install<TutorialModule>();
        module.BindConcreteType<GameDataModelProvider>();
        module.BindConcreteType<CombatGuiModel>();
        module.BindConcreteType<BattleDataManager>();
        module.BindConcreteType<BattleDataController>();
        module.BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>();
        module.Install<TestOverridesModule>();
    });
    GameDataModel model;
    model.CombatData = TallowSimCoreLib::Game::LoadFixtureData();
    model.TutorialConfig = ConfigOf(tutorials);
    Get<GameDataModelProvider>().Publish(std::move(model));
    Initialize<DeviceTagsCache>();
    Initialize<TutorialStaticDataProvider>();
    if (!otherScripts) Initialize<TutorialInitialization>();

    auto* events = &Get<GameEventManager>();
    Subscribe<&TutorialTest::OnStarted>(events, GameEvents::Application::TutorialStarted, this);
    Subscribe<&TutorialTest::OnCompleted>(events, GameEvents::Application::TutorialCompleted, this);
    Subscribe<&TutorialTest::OnTargetInteract>(events, GameEvents::Application::OnTutorialTargetInteract,
                                               this);
    Subscribe<&TutorialTest::OnChainEnded>(Scripts().OnAllActiveTutorialsComplete, this);
    Subscribe<&TutorialTest::OnStatusChanged>(Scripts().OnActiveStatusChanged, this);
    _story.clear();
}

void TutorialTest::Run(const std::string& actions, const std::string& fields) {
    Teach("{Alias: 'A', Triggers: ['go'], Actions: [" + actions + "]" + (fields.empty() ? "" : ", ") +
          fields + "}");
    AddButton("LEFT", {-400, 0});
    AddButton("RIGHT", {400, 0});
    Scripts().Trigger("go", true);
    _story.clear();
}

Engine::SceneObject& TutorialTest::AddButton(const std::string& id, Engine::Vector2 position) {
    Engine::SceneObject& button =
        Put(fmt::format(R"({{"name": "{0}", "size": [200, 100], "position": [{1}, {2}], "components": [
            {{"type": "Graphic"}}, {{"type": "TallowButton"}}, {{"type": "AnimationTrigger"}},
            {{"type": "ClipPlayer", "clip": "clip.tutorial.pulse", "playsOnEnable": false}},
            {{"type": "TutorialTargetId", "_id": "{0}"}}]}})",
                        id, position.x, position.y),
            &Get<IUILayerService>().GetLayer(UILayerType::MainLayer)->Object());
    Subscribe<&TutorialTest::OnButtonActed>(button.Get<ITallowSelectable>()->OnInteractSucceeded, this);
    return button;
}

void TutorialTest::AddToScene(const std::string& json) {
    Put(json, &Get<IUILayerService>().GetLayer(UILayerType::MainLayer)->Object());
}

void TutorialTest::OnStarted(const TutorialEventArgs& args) {
    lastStart = args;
    Tell("+" + args.TutorialId);
}

}  // namespace Tallow
