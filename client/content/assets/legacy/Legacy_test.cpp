/*
 * Tests the older bundle system against real files in a temporary data folder. The fixture builds
 * a manifest in memory, and the tests write it, read it back by path or by address, and compare
 * the results and the logged errors. Further tests cover the parsing of names and the file of
 * ranks.
 */
#include "client/content/assets/legacy/AssetInfo.h"
#include "client/content/assets/legacy/AssetManifest.h"
#include "client/content/assets/legacy/AssetRankData.h"
#include "client/content/assets/legacy/LegacyRecords.h"
#include "client/foundation/files/DataFolder_testing.h"
#include "client/foundation/log/Log_testing.h"

namespace Larkhill {
namespace {

using testing::ElementsAre, testing::HasSubstr;

struct LegacyAssets : Tallow::ClientTest {
    // Adds a bundle that is marked as shared. The assets are full names such as "tex.wall".
    void Add(const char* name, int rank, int size, std::vector<const char*> assets = {}) {
        AssetManifestRecord record;
        record.set_name(name);
        record.set_rank(rank);
        record.set_size(size);
        record.set_shared(true);
        for (const char* asset : assets)
            record.add_entries()->set_asset_name(asset);
        manifest.AddBundle(record);
    }

    Tallow::TemporaryDataFolder folder;
    AssetManifest manifest;
};

TEST_F(LegacyAssets, AManifestIsWrittenInLoadOrderAndFindsItsAssets) {
    // Two conflicts are set up here. "tex.wall" is in both "town" and "tools", and the first
    // bundle keeps it. "TOWN" repeats "town" in another letter case, so it is refused.
    Add("town", 3, 5, {"tex.wall", "a.b.c.d"});
    Add("tools", 0, 1, {"TEX.wall", "tex.rake"});
    Add("boot", 1, 2);
    Add("TOWN", 2, 2);
    EXPECT_EQ(manifest.GetManifestRecordFromFullName("tex.WALL")->name(), "town");
    // The name has three dots, one more than FollowsNamingConvention accepts.
    EXPECT_FALSE(manifest.HasManifestRecordFromFullName("a.b.c.d"));

    ASSERT_TRUE(manifest.WriteToFile(folder.Path() + "/manifest"));
    const auto read = AssetManifest::FromFile(folder.Path() + "/manifest");
    // The ranks are 1 for "boot", 3 for "town" and 0 for "tools", so the expected order puts rank
    // 0 last, not first.
    EXPECT_EQ(read->GetManifestContents(),
              "Asset Manifest Contents\n     boot::\n     town::\n     tools::\nAsset Manifest Contents End");
    EXPECT_FALSE(read->GetManifestRecordFromPackageName("boot")->shared());
    // "TO*" matches both "town" and "tools", and "tex.rake" leads to "tools" again. The size is 2
    // because a record is returned only once.
    EXPECT_EQ(read->FilterPackageList({ResourceName::ParseResourceName("tex.TO*"),
                                       ResourceName::ParseResourceName("tex.rake")})
                  .size(),
              2u);

    EXPECT_THROW(AssetManifest::FromBytes(""), std::runtime_error);
    EXPECT_FALSE(AssetManifest::FromBytes("\xff\xff"));
    // ElementsAre checks the number and the order of the errors, so this also proves that the
    // failed HasManifestRecordFromFullName logged nothing.
    EXPECT_THAT(std::exchange(errors, {}),
                ElementsAre(HasSubstr("record 'TOWN'"), HasSubstr("from byte array")));
}

TEST_F(LegacyAssets, AManifestIsLoadedByItsAddress) {
    Add("town", 3, 5, {"tex.wall"});
    ASSERT_TRUE(manifest.WriteToFile(folder.Path() + "/manifest"));
    // The backslash checks that such an address still leads to the file.
    auto read = AssetManifest::FromURL("file://" + folder.Path() + "\\manifest");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->PackageCount(), 1);
    read->Clear();
    EXPECT_EQ(read->PackageCount(), 0);
    // Clear keeps the assets' names, so this name is known but has no record. The result is null,
    // and the list of errors below shows that nothing is logged for it.
    EXPECT_FALSE(read->GetManifestRecordFromFullName("tex.wall"));

    EXPECT_FALSE(AssetManifest::FromURL("file://" + folder.Path() + "/none"));
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("result data is null")));
}

TEST_F(LegacyAssets, NamesAreParsedAndComparedInAnyLetterCase) {
    EXPECT_EQ(TexFormatUtil::ParseToTexFormat("ETC2", TexFormat::UNKNOWN), TexFormat::ETC2);
    EXPECT_EQ(TexFormatUtil::ParseToTexFormat("PNG", TexFormat::Generic), TexFormat::Generic);
    EXPECT_EQ(ResourceName::ParseResourceName("a.b.c.d").FullName, "a.b.c");
    EXPECT_EQ(ResourceName::ParseResourceName("a.B"), ResourceName::ParseResourceName("A.b.b"));
    EXPECT_EQ(AssetPathUtility::StripBundleHashFromFilePath("a-b/town-" + std::string(32, 'f') + ".bundle"),
              "a-b/town.bundle");
    EXPECT_EQ(AssetPathUtility::StripBundleHashFromFilePath("a-b/town.bundle"), "a-b/town.bundle");
    EXPECT_EQ(AssetInfo::GetAssetManifestURL("cdn", "12", true), "cdn/manifest_ext-12.data");
    EXPECT_EQ(AssetInfo::FilePackageType("A.BUNDLE"), EngineBundle);
}

TEST_F(LegacyAssets, ABundleKeepsTheRankOfItsFirstUse) {
    // Each pass creates a new object, so the second one can know "town" only from the file. No
    // flush is asked for, because the stream writes its data when the temporary object is
    // destroyed.
    for (const char* name : {"town", " town ", "boot"})
        AssetRankData().AppendPackage(name, false);
    EXPECT_THAT(AssetRankData::LoadRankIndices(), ElementsAre("town", "boot"));
}

}  // namespace
}  // namespace Larkhill
