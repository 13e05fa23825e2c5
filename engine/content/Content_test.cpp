#include <unistd.h>

#include "engine/content/Content_testing.h"
#include "engine/content/Installation.h"
#include "engine/content/Operation.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"
#include "engine/render/Offscreen.h"
#include "engine/render/StoredPixels.h"

namespace Engine::Content {
namespace {

struct Spawner : Component {
    Ref<SceneObject> source;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("source", &T::source);
    }
};
AUTHORED(Spawner);

struct Installed : SceneTest {
    Installed() {
        shipped
            .Add("rest", "prefab.Pot.json",
                 R"({"components": [{"type": "Spawner", "source": "prefab.Seed"}]})")
            .Add("rest", "prefab.Seed.json",
                 R"({"components": [{"type": "Spawner", "source": "prefab.Leaf"}]})")
            .Add("rest", "prefab.Leaf.json", "{}")
            .Add("rest", "tex.Clay.pixels", StoredPixels::Pack({512, 512, std::vector<uint8_t>(1 << 20)}))
            .Add("rest", "sprite.Clay.json",
                 R"({"type": "Sprite", "texture": "tex.Clay", "rect": [0, 0, 512, 512]})")
            .Add("rest", "prefab.Vase.json",
                 R"({"components": [{"type": "SpriteRenderer", "sprite": "sprite.Clay"}]})")
            .Add("rest", "prefab.Jug.json", R"({"base": "prefab.Vase"})")
            .Add("notes", "note.txt", "old");
        shipped.WriteTo(folder + "/shipped");
        OpenShipped(folder + "/shipped");
        OpenInstalled(folder + "/cache");
        server.Connect();
    }
    ~Installed() override {
        Operation::ReleaseAll();
        Downloads::Reset();
        Settle();
        std::filesystem::remove_all(folder);
    }

    static void Settle() {
        for (int i = 0; i < 5; ++i)
            Step(0.1f);
    }
    static std::shared_ptr<Operation> Load(const char* address) {
        return Operation::Load(Locate(address)->front());
    }
    static std::string Note() { return Assets::Load<RawAsset>("note")->bytes; }

    void InstallNewer() {
        const TestCatalog newer = TestCatalog().Add("notes", "note.txt", "new");
        server.files = newer.Files();
        StoreCatalog(Catalog(newer.Text()));
        OpenInstalled(folder + "/cache");
    }

    static inline int count = 0;
    const std::string folder =
        testing::TempDir() + "content-" + std::to_string(getpid()) + "-" + std::to_string(++count);
    TestCatalog shipped;
    FakeContentServer server;
};

TEST_F(Installed, AnAssetIsUnloadedWithItsLastHandleButNeverBeforeTheAssetsThatNeedIt) {
    auto pot = Load("PREFAB.pot");
    Settle();
    EXPECT_EQ(pot->Instance()->Name(), "prefab.Pot");
    EXPECT_FALSE(pot->Instance()->IsSwitchedOn());
    Ref<SceneObject> seed = Instantiate(*pot->Instance()->Get<Spawner>()->source);

    pot->Release();
    Settle();
    EXPECT_FALSE(Assets::IsLoaded("prefab.Pot"));
    EXPECT_TRUE(seed->Get<Spawner>()->source);

    DestroyNow(*seed);
    Assets::UnloadUnused();
    EXPECT_FALSE(Assets::IsLoaded("prefab.Leaf"));
}

TEST_F(Installed, LoadsGoByPriorityThenInOrderWithinTheFramesBudget) {
    Locate("note")->front()->priority = 2;
    std::vector<std::string> order;
    for (const char* address : {"prefab.Seed", "prefab.Leaf", "note"})
        Load(address)->Listen([&order, address] { order.push_back(address); });
    Operation::SetFrameBudget(0);
    Step(0.1f);
    EXPECT_EQ(order.size(), 1u);
    Operation::SetFrameBudget(INFINITY);
    Step(0.1f);
    EXPECT_THAT(order, testing::ElementsAre("note", "prefab.Seed", "prefab.Leaf"));
}

TEST_F(Installed, TexturesAreLoadedInPiecesAndStayForTheNextAssetThatShowsThem) {
    const auto countFrames = [](const char* address) {
        const auto load = Load(address);
        int frames = 0;
        for (; !load->IsDone(); ++frames)
            Step(0.1f);
        load->Release();
        Settle();
        return frames;
    };
    Operation::SetFrameBudget(0);
    EXPECT_EQ(countFrames("prefab.Vase"), 1) << "there is no screen";
    const Offscreen screen;
    EXPECT_GT(countFrames("prefab.Vase"), 5);
    EXPECT_EQ(countFrames("prefab.Jug"), 1);
    countFrames("prefab.Leaf");
    EXPECT_FALSE(Assets::IsLoaded("tex.Clay"));
    Operation::SetFrameBudget(INFINITY);
    EXPECT_EQ(countFrames("prefab.Vase"), 1);
}

TEST_F(Installed, ASweepKeepsOnlyTexturesThatSeveralAssetsShowed) {
    const Offscreen screen;
    for (const std::vector<const char*>& shown :
         {std::vector{"prefab.Vase"}, {"prefab.Vase", "prefab.Jug"}}) {
        std::vector<std::shared_ptr<Operation>> loads;
        for (const char* address : shown)
            loads.push_back(Load(address));
        Settle();
        for (const auto& load : loads)
            load->Release();
        Step(0.1f);
        Operation::Sweep();
        EXPECT_EQ(Assets::IsLoaded("tex.Clay"), shown.size() > 1);
    }
}

TEST_F(Installed, ACutOrAlteredBundleIsAFailedDownloadAndIsNeverKept) {
    InstallNewer();
    Locate("note")->front()->bundles[0]->retryCount = 1;
    for (const char* bytes : {"ne", "now"}) {
        server.BundleCalled("notes") = bytes;
        auto note = Load("note");
        Settle();
        EXPECT_TRUE(note->HasFailed());
        EXPECT_EQ(DownloadSize(*Locate("note")), 3);
    }
    EXPECT_EQ(server.requests.size(), 4u);

    server.BundleCalled("notes") = "new";
    Load("note");
    Load("note");
    Settle();
    EXPECT_EQ(server.requests.size(), 5u);
    EXPECT_EQ(Note(), "new");
}

TEST_F(Installed, AStoredCatalogThatIsDamagedOrOfAnotherBuildIsIgnored) {
    InstallNewer();
    std::filesystem::resize_file(folder + "/cache/catalog", 200);
    OpenInstalled(folder + "/cache");
    EXPECT_EQ(Note(), "old");

    InstallNewer();
    shipped.Add("rest", "more.txt", "").WriteTo(folder + "/update");
    OpenShipped(folder + "/update");
    OpenInstalled(folder + "/cache");
    EXPECT_EQ(Note(), "old");
}

TEST_F(Installed, AShippedBundleThatIsCutOffIsFoundAtTheStart) {
    EXPECT_NO_THROW(RequireShippedBundles());
    std::filesystem::resize_file(folder + "/shipped/notes", 2);
    EXPECT_THROW(RequireShippedBundles(), ContentError);
}

TEST(Catalog, RefusesNamesOutsideOfTheFolderAndAssetsOutsideOfTheirBundle) {
    const std::string hash(64, 'a'), bundle = "bundle\tb\t4\t" + hash + "\n";
    auto read = [](const std::string& lines) { return Catalog("catalog 1\n" + lines + "end\n"); };
    EXPECT_NO_THROW(read(bundle + "asset\ta\t.txt\t1\t3\t\t0,\n"));
    for (const std::string& lines :
         {"bundle\t../b\t4\t" + hash + "\n", "bundle\tb/../../c\t4\t" + hash + "\n",
          "bundle\tb\\..\\c\t4\t" + hash + "\n", "bundle\tb\t4\t../" + hash.substr(3) + "\n",
          bundle + "asset\ta\t.txt\t2\t3\t\t0,\n", bundle + "asset\ta\t.txt\t-1\t3\t\t0,\n",
          bundle + "asset\ta\t.txt\t1\t3\t\t1,\n", bundle + "asset\ta\t.txt\t1\t3\t\t\n"})
        EXPECT_THROW(read(lines), std::runtime_error) << lines;
    EXPECT_THROW(Catalog("catalog 1\n" + bundle), std::runtime_error) << "it was cut";
}

}  // namespace
}  // namespace Engine::Content
