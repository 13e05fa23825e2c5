#include "sim/database/AuthoredData.h"

#include <gmock/gmock.h>

#include <fstream>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/UnitTag.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "SchemaBase.proto.h"
#include "sim/database/Databases_testing.h"

namespace TallowSimCoreLib::Game {
namespace {

using testing::HasSubstr;
namespace fs = std::filesystem;

class AuthoredDataTest : public testing::Test {
  protected:
    AuthoredDataTest() {
        fs::remove_all(_folder);
        fs::copy(kFixtureFolder, _folder, fs::copy_options::recursive);
    }
    ~AuthoredDataTest() override { fs::remove_all(_folder); }

    void Write(const fs::path& file, const std::string& text) {
        fs::create_directories((_folder / file).parent_path());
        std::ofstream(_folder / file) << text;
    }

    fs::path _folder = fs::path(testing::TempDir()) /
                       (std::string(testing::UnitTest::GetInstance()->current_test_info()->name()) +
                        std::to_string(getpid()));
};

TEST_F(AuthoredDataTest, FillsTheFieldThatThePathOfAFileNames) {
    Write("unittags.json", R"({"Tags": [{"Id": 4, "Name": "thorny"}]})");
    Write("targetpatterns/near/Cross.json", R"({"Id": 31})");
    Write("targetpatterns/near/Rows.json", R"([{"Id": 32}, {"Id": 33}])");
    Write("schemabase.json", R"({"Id": "first"})");
    const CombatDatabase database = AuthoredData::Read(_folder);
    EXPECT_EQ(database.SchemaBase().Id(), "first");
    EXPECT_EQ(database.UnitTags().Tags()[0].Name(), "thorny");
    ASSERT_EQ(database.TargetPatterns().size(), 3);
    EXPECT_EQ(database.TargetPatterns()[2].Id(), 33);
}

TEST_F(AuthoredDataTest, AUnitAndALevelHaveAFolderThatHoldsAllTheirRecords) {
    fs::rename(_folder, _folder.string() + ".combat");
    fs::create_directories(_folder);
    fs::rename(_folder.string() + ".combat", _folder / "combat");
    Write("combat/TrackDatabase.json", R"({"Tracks": [{"TrackId": 1, "Levels": [{"BattleId": 71}]}]})");
    Write("units/oddbud/unit.json", R"({"Id": 5, "Behaviors": [{"Abilities": [{"Id": 500}]}],
                                         "CustomData": {"Health": {}, "Damage": {}}})");
    Write("units/oddbud/abilities.json", R"([{"Id": 500}])");
    Write("units/oddbud/prefab.json", "{}");
    Write("units/oddbud/texts.json", "{}");
    Write("levels/night/07Odd/battle.json", R"({"Id": 71, "PreselectedTeam": [{"UnitId": "@oddbud"}]})");
    Write("levels/night/07Odd/sight.svg", "");
    Write("levels/night/07Odd/narrative.json", R"({"NonLocalizedText": {"en": "Odd!", "ru": "!"}})");
    const CombatDatabase database = AuthoredData::ReadContent(_folder);
    const auto unit = std::ranges::find(database.Units(), 5, &UnitDefinition::Id);
    ASSERT_NE(unit, database.Units().end());
    EXPECT_EQ(unit->Alias(), "oddbud");
    EXPECT_EQ(unit->PrefabName(), "prefab.oddbud");
    EXPECT_EQ(std::ranges::find(database.Abilities(), 500, &AbilityDefinition::Id)->SourceUnitId(), 5);
    EXPECT_EQ(database.TrackDatabase().Tracks()[0].Levels()[0].Narrative().NonLocalizedText(), "Odd!");
    const auto& battles = database.WaveDatabase().Battles();
    const auto battle = std::ranges::find(battles, 71, &BattleElementaryDefinition::Id);
    EXPECT_EQ(battle->PreselectedTeam()[0].UnitId(), 5);
    EXPECT_EQ(battle->Sight(), "atlas.07Odd");

    Write("levels/night/07Odd/battle.json", R"({"Id": 71, "PreselectedTeam": [{"UnitId": "@odbud"}]})");
    EXPECT_THAT([&] { AuthoredData::ReadContent(_folder); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr("battle.json: UnitId is \"@odbud\"")));
}

TEST_F(AuthoredDataTest, MistakesNameTheFileAndTheField) {
    const struct {
        fs::path File;
        std::string Text;
        std::string Mistake;
    } cases[] = {
        {"units/Odd.json", R"({"Id": 5, "Hitbox": {"Widht": 3}})",
         "(Units.Hitbox) Widht: Cannot find field."},
        {"units/Odd.json", R"({"Id": 5, "Faction": "PLANT"})", R"((Units.Faction): invalid value "PLANT")"},
        {"units/Odd.json", R"({"Id": 5 "Name": "Odd"})", "line 1, column 15: syntax error"},
        {"units/Odd.json", R"({"Id": 101})", "/units/Burrbow.json already"},
        {"units/Odd.json", R"({"Id": 5, "Behaviors": [{"Abilities": [{"Id": 6}]}]})",
         "UnitDefinition 5: Behaviors[0].Abilities[0].Id 6 is not the id of an ability"},
        {"trackdatabase.json", R"({"Tracks": [{"Levels": [{"BattleId": 5}]}]})",
         "BattleId 5 is not the id of a battle"},
        {"unit/Odd.json", R"({"Id": 5})", "CombatDatabase holds nothing called unit"},
        {"CascadeDatabase.json",
         R"({"UnitConfigs": [{"Id": 3, "HasUnitToSpawn": true, "UnitToSpawn": {"UnitDefinitionId": 101}}]})",
         "CascadeUnitConfig 3: FillAmount 0 must be above 0"},
    };
    for (const auto& [file, text, mistake] : cases) {
        Write(file, text);
        try {
            AuthoredData::Read(_folder);
            ADD_FAILURE() << text;
        } catch (const std::runtime_error& mistakes) {
            EXPECT_THAT(mistakes.what(), HasSubstr((_folder / file).string() + ": "));
            EXPECT_THAT(mistakes.what(), HasSubstr(mistake));
        }
        fs::remove(_folder / file);
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
