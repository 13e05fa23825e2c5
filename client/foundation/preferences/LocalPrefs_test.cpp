#include "client/foundation/preferences/LocalPrefs.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "client/foundation/preferences/LocalPref.h"
#include "client/foundation/util/PlatformProvider.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/Preferences.h"

namespace Tallow {
namespace {

class LocalPrefsTest : public testing::Test {
  protected:
    LocalPrefsTest() {
        std::filesystem::create_directories(folder);
        Engine::DataPath::Set(folder);
        Engine::Preferences::DeleteAll();
    }
    ~LocalPrefsTest() override { std::filesystem::remove_all(folder); }

    bool IsOnDisk(const std::string& key) {
        std::ifstream file(folder / "preferences.json");
        return std::string(std::istreambuf_iterator<char>(file), {}).find('"' + key + '"') !=
               std::string::npos;
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("localPrefs" + std::to_string(getpid()));
    LocalPrefs locals;
    ILocalPrefs& prefs = locals;
};

TEST_F(LocalPrefsTest, StoresWhatTheEngineHasNoKindFor) {
    prefs.SetLong("long", INT64_MIN);
    EXPECT_EQ(prefs.GetLong("long"), INT64_MIN);
    EXPECT_EQ(prefs.GetLong("missing", 5), 5);
    prefs.SetString("long", "12 apples");
    EXPECT_EQ(prefs.GetLong("long", 5), 0);

    prefs.SetInt("flag", 2);
    EXPECT_FALSE(prefs.GetBool("flag", true));
    EXPECT_TRUE(prefs.GetBool("missing", true));

    using Larkhill::Platform;
    prefs.SetEnum("enum", Platform::iOS);
    EXPECT_EQ(prefs.GetEnum<Platform>("enum"), Platform::iOS);
    prefs.SetString("enum", "ios");
    EXPECT_EQ(prefs.GetEnum("enum", Platform::EDITOR), Platform::EDITOR);
}

TEST_F(LocalPrefsTest, WritesFlagsAtOnceAndTheRestWhenTold) {
    prefs.SetInt("int", 1);
    EXPECT_FALSE(IsOnDisk("int"));
    prefs.SetBool("flag", true);
    EXPECT_TRUE(IsOnDisk("flag"));
    prefs.SetInt("other", 1, true);
    EXPECT_TRUE(IsOnDisk("other"));
}

TEST_F(LocalPrefsTest, KeepsPlayersApart) {
    prefs.SetInt("k", 1);
    prefs.SetPlayerId("42");
    EXPECT_FALSE(prefs.HasKey("k"));
    prefs.SetInt("k", 2);
    EXPECT_EQ(prefs.Shared().GetInt("k"), 1);
    EXPECT_EQ(Engine::Preferences::GetInt("42:k"), 2);
    prefs.DeleteKey("k");
    EXPECT_TRUE(prefs.Shared().HasKey("k"));
}

TEST_F(LocalPrefsTest, DeletesAllButTheListOfServers) {
    prefs.SetInt("k", 1);
    prefs.SetString("Debug_SerializedServerConfigList", "localhost");
    prefs.DeleteAll();
    EXPECT_FALSE(prefs.HasKey("k"));
    EXPECT_EQ(prefs.GetString("Debug_SerializedServerConfigList"), "localhost");
}

TEST_F(LocalPrefsTest, APreferenceIsWrittenOnlyWhenItChanges) {
    LocalPrefInt hint(prefs, "hint", 3);
    LocalPrefFloat volume(prefs, "volume", 0.5f);
    hint = 3;
    volume = 0.5f + 1e-8f;
    EXPECT_FALSE(prefs.HasKey("hint"));
    EXPECT_FALSE(prefs.HasKey("volume"));
    hint = 4;
    EXPECT_EQ(hint, 4);
    EXPECT_TRUE(IsOnDisk("hint"));
}

}  // namespace
}  // namespace Tallow
