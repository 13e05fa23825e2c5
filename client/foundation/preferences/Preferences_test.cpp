#include "client/foundation/preferences/Preferences.h"

#include <fstream>

#include "client/foundation/files/DataFolder_testing.h"
#include "engine/core/Frame.h"
#include "engine/core/Scene_testing.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {
namespace {

struct PreferencesTest : Engine::SceneTest {
    TemporaryDataFolder dataFolder;
};

TEST_F(PreferencesTest, SavedValuesOutliveTheProgram) {
    Preferences::SetInt("wins", 3);
    Preferences::SetFloat("volume", 1);
    Preferences::SetText("name", "J\xc3\xb6rg \"the\" Gardener\n");
    Preferences::SetInt("deleted", 1);
    Preferences::Delete("deleted");
    Preferences::Save();
    Preferences::SetInt("wins", 4);
    Preferences::Reload();

    EXPECT_EQ(Preferences::GetInt("wins"), 3);
    EXPECT_EQ(Preferences::GetFloat("volume"), 1);
    EXPECT_EQ(Preferences::GetText("name"), "J\xc3\xb6rg \"the\" Gardener\n");
    EXPECT_FALSE(Preferences::Has("deleted"));

    EXPECT_EQ(Preferences::GetInt("volume", 7), 7) << "it is no integer";
    EXPECT_EQ(Preferences::GetText("wins", "none"), "none");
}

TEST_F(PreferencesTest, ADamagedFileIsSetAsideAndCountsAsEmpty) {
    std::ofstream(dataFolder.Path() + "/preferences.json") << "{\"wins\": ";
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("wins", 5), 5);
    Engine::Step(0);
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre(testing::HasSubstr("preferences.json")));
    Preferences::SetInt("wins", 6);
    Preferences::Save();
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("wins"), 6);
    EXPECT_EQ(Engine::SafeFile::Read(dataFolder.Path() + "/preferences.json.damaged"), "{\"wins\": ");
}

TEST_F(PreferencesTest, SavedValuesSurviveDamageToTheFile) {
    // An earlier version of the game has left this file without a copy. Save makes one, though nothing has changed.
    std::ofstream(dataFolder.Path() + "/preferences.json") << "{\"wins\": 3}";
    Preferences::Reload();
    Preferences::Save();
    PlayerFiles::Flush();
    for (const char* damaged : {"", "{\"wins\": ", "[1]", "\x8F\xFF"}) {
        std::ofstream(dataFolder.Path() + "/preferences.json") << damaged;
        Preferences::Reload();
        EXPECT_EQ(Preferences::GetInt("wins"), 3) << damaged;
    }
    Engine::Step(0);
    EXPECT_THAT(std::exchange(errors, {}), testing::SizeIs(3)) << "an empty file is not kept";
}

TEST_F(PreferencesTest, AFileThatCannotBeReadIsNotReplaced) {
    const std::filesystem::path file = dataFolder.Path() + "/preferences.json";
    std::filesystem::create_symlink(file, file);
    EXPECT_THROW(Preferences::Reload(), std::filesystem::filesystem_error);
    EXPECT_THROW(Preferences::SetInt("wins", 1), std::filesystem::filesystem_error);
    Preferences::Save();
    EXPECT_TRUE(std::filesystem::is_symlink(file));
}

TEST_F(PreferencesTest, ValuesThatAreSetAfterASaveInTheSameFrameAreStoredToo) {
    Engine::Post([] {
        Preferences::SetInt("level", 2);
        Preferences::Save();
        Preferences::SetInt("streak", 1);
    });
    Engine::Step(0);
    Preferences::SetInt("hint", 1);
    Engine::Step(0);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("streak"), 1);
    EXPECT_FALSE(Preferences::Has("hint"));
}

}  // namespace
}  // namespace Tallow
