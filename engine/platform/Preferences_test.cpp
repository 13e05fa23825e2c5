#include "engine/platform/Preferences.h"

#include <fstream>

#include "engine/core/Scene_testing.h"
#include "engine/platform/DataPath.h"

namespace Engine {
namespace {

class PreferencesTest : public SceneTest {
  protected:
    PreferencesTest() { StartProgramAgain(); }
    ~PreferencesTest() override { std::filesystem::remove_all(folder); }

    // Another path and back: all that was not saved is gone.
    void StartProgramAgain() {
        std::filesystem::create_directories(folder);
        DataPath::Set("elsewhere");
        Preferences::Has("");
        DataPath::Set(folder);
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("preferences" + std::to_string(getpid()));
};

TEST_F(PreferencesTest, SavedValuesOutliveTheProgram) {
    Preferences::SetInt("wins", 3);
    Preferences::SetFloat("volume", 1);
    Preferences::SetText("name", "J\xc3\xb6rg \"the\" Gardener\n");
    Preferences::SetInt("deleted", 1);
    Preferences::Delete("deleted");
    Preferences::Save();
    Preferences::SetInt("wins", 4);
    StartProgramAgain();

    EXPECT_EQ(Preferences::GetInt("wins"), 3);
    EXPECT_EQ(Preferences::GetFloat("volume"), 1);
    EXPECT_EQ(Preferences::GetText("name"), "J\xc3\xb6rg \"the\" Gardener\n");
    EXPECT_FALSE(Preferences::Has("deleted"));

    EXPECT_EQ(Preferences::GetInt("volume", 7), 7) << "it is no integer";
    EXPECT_EQ(Preferences::GetText("wins", "none"), "none");
}

TEST_F(PreferencesTest, ABrokenFileIsReportedAndCountsAsEmpty) {
    std::ofstream(folder / "preferences.json") << "{\"wins\": ";
    EXPECT_EQ(Preferences::GetInt("wins", 5), 5);
    EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr("preferences.json")));
    errors.clear();
    Preferences::SetInt("wins", 6);
    Preferences::Save();
    StartProgramAgain();
    EXPECT_EQ(Preferences::GetInt("wins"), 6);
}

}  // namespace
}  // namespace Engine
