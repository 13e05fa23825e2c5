#include "client/content/gameassets/Assets_testing.h"
#include "client/ui/core/UIDataProvidingService.h"
#include "client/ui/instances/BoundObjectInstance.h"
#include "client/ui/instances/DataBoundSceneRoot.h"
#include "client/ui/lists/Lists_testing.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"

namespace Tallow {
namespace {

using Engine::SceneObject;

struct ShelfDataProvider final : UIDataProvider {
    void Initialize() override {
        auto pots = AddModel(ListModelCollection::Create("Pots"));
        pots->Add(StringModel::Create("", "clay"));
        pots->Add(StringModel::Create("", "tin"));
    }
};
AUTHORED(ShelfDataProvider, UIDataProviderBase);

// Uses the real asset manager, which caches instances and returns them as they were left.
struct Instances : AssetsTest {
    Instances() {
        if (!Engine::Assets::Exists("prefab.test.Tag"))
            Engine::Assets::AddJson("prefab.test.Tag",
                                    R"({"name": "tag", "components": [{"type": "RelativeBindingContainer"}],
            "children": [{"name": "label", "components": [{"type": "TestRow", "DataKey": "*"}]}]})");
        Start([](Larkhill::TestModule& module) {
            module.BindInterfaceFromTo<IUIDataProvidingService, UIDataProvidingService>();
            module.BindInterfaceFromTo<IUIActionRegistry, UIActionRegistry>();
        });
    }

    static SceneObject& ShowScene(const std::string& component) {
        static int count = 0;
        const std::string address = "prefab.test.Scene" + std::to_string(++count);
        Engine::Assets::AddJson(address, R"({"components": [{"type": "DataBoundSceneRoot",
            "_dataProviderClassNames": ["ShelfDataProvider", "ShelfDataProvider"]}], "children": [{"components": [)" +
                                             component + "]}]}");
        SceneObject& scene = *Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root());
        Settle();
        return scene;
    }
    static void Release(SceneObject& scene) {
        scene.Get<DataBoundSceneRoot>()->InvokeReturnToPoolOnAllChildren();
        scene.SetActive(false);
        Settle();
    }
    static std::string TextsOf(const SceneObject& scene) {
        std::string texts;
        for (const TestRow* row : scene.GetAllBelow<TestRow>())
            texts += row->text + " ";
        return texts;
    }
    static bool HasShelf() {
        return Get<IUIDataProvidingService>().HasDataProviderOfType(
            DataProviderType::Of<ShelfDataProvider>());
    }
};

TEST_F(Instances, ScenesShareAProviderWhileTheyAreEnabled) {
    SceneObject& first = ShowScene(R"({"type": "TestRow", "DataKey": "Pots[1]"})");
    SceneObject& second = ShowScene("");
    EXPECT_EQ(TextsOf(first), "tin ");
    first.SetActive(false);
    EXPECT_TRUE(HasShelf());
    Engine::DestroyNow(second);
    EXPECT_FALSE(HasShelf());
    first.SetActive(true);
    EXPECT_TRUE(first.GetBelow<TestRow>()->IsBound());
}

TEST_F(Instances, AMappingReplacesTheKeysOfBindersAndContainers) {
    const std::pair<std::string, const char*> cases[] = {
        {R"([true, "label", ["Pots[1]"]])", "tin "},
        {R"([true, "tag", ["Pots[0]"]], [false, "label", ["Pots[1]"]], [true, "nobody", []])", "clay "}};
    for (const auto& [mapping, texts] : cases)
        EXPECT_EQ(TextsOf(ShowScene(
                      R"({"type": "HardBoundObjectInstance", "_prefab": "prefab.test.Tag", "_mapping": [)" +
                      mapping + "]}")),
                  texts);
}

TEST_F(Instances, AssetsThatASceneHasReleasedAreLoadedAgainWhenItIsNextShown) {
    const std::pair<std::string, const char*> cases[] = {
        {R"({"type": "RelativeListBinderAssetBundled", "DataKey": "Pots", "_prefabID": "prefab.test.Tag"})",
         "clay tin "},
        {R"({"type": "SoftBoundObjectInstance", "_prefabID": "prefab.test.Tag", "_mapping": [[true, "prefab.test.Tag", ["Pots[1]"]]]})",
         "tin "},
        {R"({"type": "SoftBoundObjectInstance", "_prefabID": "prefab.test.Tag", "_mapping": [[true, "prefab.test.Tag", ["Pots[0]"]]]})",
         "clay "}};
    for (const auto& [component, texts] : cases) {
        SceneObject& scene = ShowScene(component);
        for (int visit = 1; visit <= 2; ++visit) {
            scene.SetActive(true);
            Settle();
            EXPECT_EQ(TextsOf(scene), texts) << "visit " << visit;
            Release(scene);
            EXPECT_FALSE(scene.GetBelow<TestRow>(Engine::Include::Inactive));
        }
    }
    ShowScene(cases[0].first);  // the test ends while both scenes are still shown
    ShowScene(cases[1].first);
}

}  // namespace
}  // namespace Tallow
