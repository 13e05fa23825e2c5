#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "engine/content/Catalog.h"
#include "tools/pack-assets/Bundles.h"
#include "tools/pack-assets/Files.h"
#include "tools/pack-assets/OwnFolders.h"
#include "tools/pack-assets/Sounds.h"
#include "tools/pack-assets/Synthesis.h"
#include "tools/pack-assets/Texts.h"

namespace PackAssets {
namespace {

using testing::HasSubstr, testing::ThrowsMessage;

TEST(PackAssets, AnAssetsBundlesIncludeThoseOfTheAssetsThatItNames) {
    auto files = MakeBundles({{"prefab.Shop", ".json", R"({"base": "prefab.Frame:Panel"})"},
                              {"prefab.Frame", ".json", R"({"a": "TEX.wood", "b": "prefab.Shop"})"},
                              {"tex.wood", ".png", "wood"},
                              {"aural.7", ".aem", "la"}},
                             R"({"asset_sets": [{"name": "Store", "entries": [{"name": "prefab.S*"}]},
                                                {"name": "Town", "entries": [{"name": "tex.wood"}]}, {"name": "Empty"}]})");
    const Engine::Content::Catalog catalog(files["catalog"]);
    std::vector<std::string> needed;
    for (const auto& bundle : catalog.Find("PREFAB.shop")->bundles)
        needed.push_back(bundle->name);
    EXPECT_THAT(needed, testing::ElementsAre("store.bundle", "rest.bundle", "town.bundle"));
    EXPECT_EQ(files["streamed_7.bundle"], "la");
    EXPECT_EQ(catalog.Locate("Store")->size(), 1u);
    EXPECT_TRUE(catalog.Locate("Empty")->empty());
}

TEST(PackAssets, InAUnitsFolderAFilesNameSaysWhatItIs) {
    const OwnFolders own({"units/burrbow/unit.json", "units/burrbow/figure.svg",
                          "units/burrbow/figure.burr.svg", "units/burrbow/prefab.json",
                          "units/burrbow/prefab.burr.json", "units/burrbow/texts.json"});
    EXPECT_THAT(own.assets,
                testing::ElementsAre(testing::Pair("prefab.burrbow", "units/burrbow/prefab.json"),
                                     testing::Pair("prefab.burr", "units/burrbow/prefab.burr.json")));
    EXPECT_THAT(own.texts, testing::ElementsAre("units/burrbow/texts.json"));
    for (const char* file :
         {"units/burrbow/abilites.json", "units/burrbow/prefab.svg", "units/burrbow/figure.json"})
        EXPECT_THROW(OwnFolders({file}), std::runtime_error) << file;
}

TEST(PackAssets, RefusesAnObjectThatHasANameTwice) {
    CheckJson("a.json", R"({"a": {"a": 1}, "b": [{"a": 1}, {"a": 2}]})");
    EXPECT_THAT([] { CheckJson("a.json", R"({"a": {"b": 1, "c": {"b": 2}, "b": 3}})"); },
                ThrowsMessage<std::runtime_error>(HasSubstr(R"(a.json: "b" is there twice)")));
}

TEST(PackAssets, RefusesTextsThatWouldShowWrongly) {
    const std::pair<FilesByName, const char*> cases[] = {
        {{{"a.json", R"({"A": ["a", "a", "a"]})"}, {"texts/boot/b.json", R"({"A": ["a", "a", "a"]})"}},
         "A stands in a.json already"},
        {{{"a.json", R"({"A": ["a", "a", "a"], "A": ["b", "b", "b"]})"}}, "A stands in a.json already"},
        {{{"a.json", R"({"A": ["a", "a"], "B": ["b", "", "b"]})"}},
         "\"ru-RU\"]\na.json: B needs these texts"},
        {{{"a.json", R"({"A": ["{0} {1}", "{1} {0:n0}", "{0} {{1}}"]})"}}, "differ in their parameters"},
    };
    for (const auto& each : cases)
        EXPECT_THAT([&] { CompileTexts(each.first); },
                    ThrowsMessage<std::runtime_error>(HasSubstr(each.second)));
}

TEST(PackAssets, RefusesRecipesWithMistakes) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"a": {"layers": [{"wave": "kazoo"}]}})", "no wave"},
        {R"({"a": {"layers": [{"notes": "H4"}]}})", "H4 is no note"},
        {R"({"a": {"layers": [{"lenght": 1}]}})", "no \"lenght\""},
        {R"({"a": {"gain": 1.5, "layers": [{}]}})", "up to 1"},
        {R"({"a": {"stops": ["b"]}})", "stops b, which is none"},
        {R"({"a": {"id": 4}, "b": {"id": 4}})", "b has the id of a"},
        {R"({"a": {"choose": ["b"], "cases": {"x": {}}}, "b": {"aliases": ["y"]}})", "a case for x"},
    };
    for (const auto& each : cases) {
        auto make = [&] {
            MakeSoundTable({{"test", {{"a.json", each.first}}}});
            MakeBank("test", {{"a.json", each.first}});
        };
        EXPECT_THAT(make, ThrowsMessage<std::runtime_error>(HasSubstr(each.second)));
    }
}

TEST(PackAssets, CasesThatShareASoundStoreItOnce) {
    auto sizeOf = [](const std::string& second) {
        const std::string file =
            R"({"a": {"choose": ["b"], "cases": {"x": {"layers": [{}]}, "y": )" + second + "}}}";
        return MakeBank("test", {{"a.json", file}}).at("aural/bnk_test.bank").size();
    };
    EXPECT_LT(sizeOf(R"("/a/cases/x")"), 0.6 * sizeOf(R"({"layers": [{"pitch": 300}]})"));
}

TEST(PackAssets, ANoteHasItsPitch) {
    const auto samples =
        Synthesise(nlohmann::json::parse(R"({"layers": [{"notes": "A3", "length": 0.97}]})"), 12);
    int periods = 0;
    for (size_t i = 1; i < samples.size(); ++i)
        periods += samples[i - 1] <= 0 && samples[i] > 0;
    EXPECT_NEAR(periods, 440, 1);
}

}  // namespace
}  // namespace PackAssets
