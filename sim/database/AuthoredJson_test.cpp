#include "sim/database/AuthoredJson.h"

#include <gmock/gmock.h>

#include <fstream>

namespace TallowSimCoreLib::Game {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;
namespace fs = std::filesystem;

class AuthoredJsonTest : public testing::Test {
  protected:
    ~AuthoredJsonTest() override { fs::remove_all(_folder); }

    fs::path Write(const fs::path& file, const std::string& json) {
        fs::create_directories((_folder / file).parent_path());
        std::ofstream(_folder / file) << json;
        return _folder / file;
    }

    fs::path _folder = fs::path(testing::TempDir()) / ("AuthoredJson" + std::to_string(getpid()));
};

TEST_F(AuthoredJsonTest, ReducesTextsToOneLanguageWhichEachTextMustHave) {
    const auto file =
        Write("Tips.json", R"({"Id": 7, "Tips": [{"Text": {"en": "Dig", "ru": "Копай"}}]} // the shovel)");
    EXPECT_EQ(AuthoredJson(_folder, "ru").Read(file), R"({"Id":7,"Tips":[{"Text":"Копай"}]})");
    EXPECT_THAT([&] { AuthoredJson(_folder, "es").Read(file); },
                ThrowsMessage<std::runtime_error>(HasSubstr(R"(language es: {"en":"Dig")")));
}

TEST_F(AuthoredJsonTest, ReplacesNamesByTheIdsOfTheRecordsThatTheFieldCanHave) {
    Write("units/oddbud/unit.json", R"({"Id": 5, "Name": "Odd Bud"})");
    Write("units/oddbud/abilities.json", R"([{"Id": 500, "Name": "Nibble"}])");
    Write("units/evenbud/abilities.json", R"([{"Id": 600, "Name": "Nibble"}])");
    Write("combat/UnitTags.json", R"({"Tags": [{"Id": 1, "Name": "oddbud"}]})");
    Write(
        "combat/DropTables.json",
        R"([{"Id": 2, "Name": "Sun", "Alias": "sun"}, {"Id": 3, "Alias": "twin"}, {"Id": 4, "Name": "twin"}])");

    const struct {
        std::string Json;
        std::string Result;  // or a part of the error
    } cases[] = {
        {R"({"UnitId":"@oddbud"})", R"({"UnitId":"5"})"},
        {R"({"Tags":["@oddbud",24]})", R"({"Tags":["1",24]})"},
        {R"({"DropTableId":"@sun"})", R"({"DropTableId":"2"})"},
        {R"({"Abilities":[{"Id":"@Nibble"}]})", R"({"Abilities":[{"Id":"500"}]})"},
        {R"({"DropTableId":"@oddbud"})",
         R"(DropTableId is "@oddbud", but 0 records in files called DropTables.json)"},
        {R"({"DropTableId":"@twin"})",
         R"(DropTableId is "@twin", but 2 records in files called DropTables.json)"},
    };
    for (const auto& [json, result] : cases) {
        const auto file = Write("units/oddbud/rules.json", json);
        const AuthoredJson names(_folder, "en");
        try {
            EXPECT_EQ(names.Read(file), result);
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), HasSubstr(result));
        }
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
