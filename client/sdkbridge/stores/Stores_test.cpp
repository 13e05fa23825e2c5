#include <filesystem>

#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/stores/KestrelBridge_Persistence.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {
namespace {

struct SdkStores : BridgeTest {
    using enum KestrelBridge_Persistence::Storage;
    using enum KestrelBridge_Persistence::MergePolicy;

    static auto Open(const std::string& name, KestrelBridge_Persistence::Storage storage = STORAGE_DOCUMENT) {
        return KestrelBridge_PersistenceService::GetPersistence(name, storage);
    }
};

TEST_F(SdkStores, AreKeptOverARestartEachInItsArea) {
    Start();
    Open("../notes")->AddEntries({{"a", "1"}, {"b", ""}});
    Open("../notes")->SetEncryption(true);
    Open("../notes", STORAGE_CACHE)->SetValue("c", "3");
    Start();
    const auto store = Open("../notes");
    EXPECT_EQ(store->GetIdentifier(), "../notes");
    EXPECT_EQ(store->GetStringValue("b"), "");
    EXPECT_EQ(store->GetStringValue("c"), std::nullopt);
    EXPECT_TRUE(store->GetEncryption());
    store->Clean();
    EXPECT_EQ(Open("../notes")->GetStringValue("a"), std::nullopt);

    const auto unnamed = Open("");
    EXPECT_TRUE(unnamed->IsInvalid());
    unnamed->SetValue("a", "1");
    EXPECT_EQ(unnamed->GetStringValue("a"), std::nullopt);
}

TEST_F(SdkStores, AMigrationMergesByItsPolicy) {
    Start();
    for (const auto& [policy, values] : {std::pair{MERGE_OVERWRITE, "old-"},
                                         {MERGE_SOURCE_FIRST, "oldown"},
                                         {MERGE_TARGET_FIRST, "newown"}}) {
        Open("from")->SetValue("both", "old");
        Open("to")->AddEntries({{"both", "new"}, {"target's", "own"}});
        KestrelBridge_PersistenceService::MigratePersistence("from", STORAGE_DOCUMENT, "to", policy);
        EXPECT_EQ(*Open("to")->GetStringValue("both") + Open("to")->GetStringValue("target's").value_or("-"),
                  values);
        EXPECT_EQ(Open("from")->GetStringValue("both"), std::nullopt);
    }
}

TEST_F(SdkStores, TheWipeTakesOnlyTheSdksFilesAndThenEndsTheProcess) {
    static std::string folder;
    static std::optional<bool> wasFolderThereAtTheEnd;
    folder = Engine::DataPath::Get() / "personae";
    const auto record = Engine::DataPath::Get() / "record";
    Engine::SafeFile::Replace(record, "the game's", record.string() + "~");
    const KestrelStartInfo info{folder.c_str(),
                                "",
                                "",
                                "",
                                "",
                                "",
                                "",
                                Engine::DeviceClock::UnixMicroseconds,
                                [] { wasFolderThereAtTheEnd = std::filesystem::exists(folder); },
                                nullptr};
    Kestrel_Start(&info);
    Open("notes")->SetValue("a", "1");

    KestrelPersistenceServiceWrapper().WipeAllDataAndForceTerminate();
    EXPECT_EQ(wasFolderThereAtTheEnd, false);
    EXPECT_TRUE(std::filesystem::exists(record));
    Start();
    EXPECT_EQ(Open("notes")->GetStringValue("a"), std::nullopt);
}

}  // namespace
}  // namespace Tallow
