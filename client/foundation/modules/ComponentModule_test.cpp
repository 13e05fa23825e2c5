#include "client/foundation/modules/ComponentModule.h"

#include "client/foundation/injection/Generation.h"
#include "client/foundation/log/Log_testing.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"

namespace Tallow {
namespace {

class Curtain final : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, self);

  public:
    Curtain* self = nullptr;
    bool wasCreated = false;

    void OnCreated() override { wasCreated = true; }
};

class Stage final : public Larkhill::GameComponent {};
class Orchestra final : public Larkhill::GameComponent {};

class Theatre final : public ComponentModule {
    void Configure() override {
        InstallComponent<Curtain>();
        InstallComponent<Stage>();
        InstallComponent<Orchestra>();
    }
};

AUTHORED(Curtain);
AUTHORED(Stage);
AUTHORED(Theatre);

class ComponentModuleTest : public Tallow::ClientTest {};

TEST_F(ComponentModuleTest, BindsComponentsOfTheSceneUntilTheNextReboot) {
    Engine::Assets::AddJson("scene.Theatre", R"({"name": "Scene", "children": [
        {"name": "House", "active": false, "components": [{"type": "Theatre", "_componentRoots": ["@yard"]}],
         "children": [{"name": "Store", "active": false, "components": [{"type": "Curtain"}]}]},
        {"id": "yard", "name": "Yard", "components": [{"type": "Stage"}]}]})");
    auto scene = Engine::Assets::Load<Engine::Template>("scene.Theatre");
    Engine::Ref<Engine::SceneObject> root = Engine::Instantiate(scene->Root());
    auto* module = root->GetBelow<Theatre>(Engine::Include::Inactive);

    Larkhill::Injector& injector = Larkhill::Generation::Begin({module});
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre("Could not find Component Orchestra"));
    Engine::Ref<Curtain> curtain = injector.Get<Curtain>();
    EXPECT_EQ(curtain->Object().Name(), "Store");
    EXPECT_EQ(injector.Get<Stage>()->Object().Name(), "Yard");
    EXPECT_EQ(injector.Get<Orchestra>()->Object().Name(), "_Orchestra");

    module->InjectAll();
    EXPECT_EQ(curtain->self, curtain);
    EXPECT_FALSE(curtain->wasCreated);
    Engine::DestroyNow(*root);  // as when another scene is loaded
    curtain->Object().SetActive(true);
    EXPECT_TRUE(curtain->wasCreated);

    Larkhill::Generation::Current()->Reset();
    Engine::Step(0);
    EXPECT_EQ(curtain, nullptr);
}

}  // namespace
}  // namespace Tallow
