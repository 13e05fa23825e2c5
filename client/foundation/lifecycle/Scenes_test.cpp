#include "client/foundation/lifecycle/Scenes.h"

#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/lifecycle/DestroyOnResetContainer.h"
#include "client/foundation/lifecycle/SceneTrampoline.h"
#include "client/foundation/log/Log_testing.h"
#include "engine/fields/Assets.h"
#include "engine/fields/FieldList.h"

namespace Tallow {
namespace {

using Engine::SceneObject;
using Engine::Step;

class ScenesTest : public Tallow::ClientTest {};

TEST_F(ScenesTest, TheFirstSceneOfTheProcessLeadsToTheBoot) {
    Engine::Assets::AddJson("scene.Map", R"({"name": "Map", "components": [
        {"type": "SceneTrampoline", "BootBehaviour": "ReturnToExternalScene"}]})");
    Engine::Assets::AddJson("scene.Boot", R"({"name": "Boot", "components": [{"type": "SceneTrampoline"}],
        "children": [{"name": "note", "components": [{"type": "DestroyOnLoad"}]}]})");
    Larkhill::Boot([](Larkhill::TestModule&) {});
    SceneObject& services = SceneObject::Create("services");
    services.Add<DestroyOnResetContainer>();
    SceneObject::Create("old");

    Scenes::Load("Map");
    Step(0);
    EXPECT_EQ(Scenes::Active(), "Map");
    EXPECT_EQ(Engine::Scene::Find("old"), nullptr);
    Step(0);
    EXPECT_EQ(Scenes::Active(), "Boot");
    EXPECT_EQ(SceneTrampoline::PostBootScene, "Map");
    EXPECT_EQ(SceneTrampoline::PostBoot, PostBootBehaviour::ReturnToExternalScene);
    EXPECT_EQ(Engine::Scene::Find("Map"), nullptr);
    EXPECT_EQ(Engine::Scene::Find("note"), nullptr);
    EXPECT_EQ(Engine::Scene::Find("services"), &services);

    Scenes::Load("Map");
    Step(0);
    Step(0);
    EXPECT_EQ(Scenes::Active(), "Map");

    Larkhill::Generation::Current()->Reset();
    Step(0);
    EXPECT_EQ(Engine::Scene::Find("services"), nullptr);
    Larkhill::Boot([](Larkhill::TestModule&) {});  // frees what was destroyed since the reset
}

}  // namespace
}  // namespace Tallow
