#include "client/foundation/preferences/LocalPrefs.h"

#include <gtest/gtest.h>

#include "client/foundation/files/DataFolder_testing.h"
#include "client/foundation/preferences/LocalPref.h"
#include "client/foundation/util/PlatformProvider.h"
#include "engine/platform/DataPath.h"

namespace Tallow {
namespace {

class LocalPrefsTest : public testing::Test {
  protected:
    static bool IsStored(const std::string& key) {
        const std::string file = Engine::DataPath::Get() / "preferences.json";
        return PlayerFiles::Read(file).value_or("").find('"' + key + '"') != std::string::npos;
    }

    TemporaryDataFolder dataFolder;
    LocalPrefs locals;
    ILocalPrefs& prefs = locals;
};

TEST_F(LocalPrefsTest, StoresTypesThatPreferencesLack) {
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

TEST_F(LocalPrefsTest, SavesBoolsAtOnceAndOtherValuesOnRequest) {
    prefs.SetInt("int", 1);
    EXPECT_FALSE(IsStored("int"));
    prefs.SetBool("flag", true);
    EXPECT_TRUE(IsStored("flag"));
    prefs.SetInt("other", 1, true);
    EXPECT_TRUE(IsStored("other"));
    prefs.SetString("text", "a", true);
    EXPECT_TRUE(IsStored("text"));
    prefs.DeleteKey("text", true);
    EXPECT_FALSE(IsStored("text"));
}

TEST_F(LocalPrefsTest, KeepsPlayersApart) {
    prefs.SetInt("k", 1);
    prefs.SetPlayerId("42");
    EXPECT_FALSE(prefs.HasKey("k"));
    prefs.SetInt("k", 2);
    EXPECT_EQ(prefs.Shared().GetInt("k"), 1);
    EXPECT_EQ(Preferences::GetInt("42:k"), 2);
    prefs.DeleteKey("k");
    EXPECT_FALSE(prefs.HasKey("k"));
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
    EXPECT_TRUE(IsStored("hint"));
}

}  // namespace
}  // namespace Tallow
