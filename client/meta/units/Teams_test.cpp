
#include "client/combat/hud/start/StartCombatConfigBuilder.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/meta/units/teams/TeamManagerDataProvider.h"
#include "client/meta/units/Units_testing.h"
#include "client/ui/core/UIActionRegistry.h"
#include "shared/meta/PlantDetailDefinition.proto.h"

namespace Tallow {

namespace {

// Stores a team of up to three plants.
struct KeptTeam final : TeamDataManager {
    const std::vector<int32_t>& CurrentTeam() const override { return ids; }
    int32_t MaxTeamSize() const override { return 3; }
    void SetTeamMemberOnCurrentTeam(int32_t position, int32_t plantId) override {
        ids.at(position) = plantId;
    }
    void RemoveTeamMemberFromCurrentTeam(int32_t position) override { ids.erase(ids.begin() + position); }
    void AddTeamMemberToCurrentTeam(int32_t plantId) override { ids.push_back(plantId); }

    std::vector<int32_t> ids;
};

struct KeptTeamModule final : Larkhill::Module {
    void Configure() override { BindInterfaceFromTo<ITeamDataManager, KeptTeam>(); }
};

struct Teams : UnitsTest {
    Teams() : UnitsTest([](Larkhill::TestModule& module) { module.Install<KeptTeamModule>(); }) {}
    ~Teams() override {
        if (editor) Data().RemoveDataProvider<TeamManagerDataProvider>();
    }

    void Open() { editor = Data().AddDataProvider<TeamManagerDataProvider>(); }
    void Tap(const char* card, const char* action) {
        Data().HandleDataAction(UIDataKeyRoot(card).GetFullKey(), action);
    }
    int32_t Number(const char* key) { return Data().TryGetModel<IntModel>(UIDataKeyRoot(key))->AsInt(); }

    std::vector<int32_t>& team = dynamic_cast<KeptTeam&>(Get<ITeamDataManager>()).ids;
    TeamManagerDataProvider* editor = nullptr;
};

TEST_F(Teams, ASelectedPlantTakesTheNextSlotThatIsTappedAlsoAfterAnUpdate) {
    for (int32_t id = 1; id <= 5; ++id)
        AddPlant(id);
    meta.MutablePlantDetailDatabase()->MutablePlantDetails()->at(4).MutableUnlockDefinition()->SetLevelId(9);
    Begin();
    Own({{1}, {2}, {3}, {4}});
    Open();
    for (int pick = 0; pick < 3; ++pick)
        Tap("PlantList[0]", "SelectPlant");
    EXPECT_THAT(team, testing::ElementsAre(1, 2, 3));
    EXPECT_EQ(Number("EditorTeamPower"), 180);

    EXPECT_EQ(Number("PlantList[1].PlantId"), 5);
    Tap("PlantList[1]", "SelectPlant");  // a locked plant cannot be selected
    Tap("EditorCurrentTeam[0]", "Highlight");
    EXPECT_THAT(team, testing::ElementsAre(1, 2, 3));

    Tap("PlantList[0]", "SelectPlant");
    Own({{4, 2}});
    EXPECT_EQ(Number("SelectedPlant.CurrentLevel"), 2);
    Tap("EditorCurrentTeam[2]", "Highlight");
    EXPECT_THAT(team, testing::ElementsAre(1, 2, 4));
    EXPECT_EQ(Number("PlantList[0].PlantId"), 3);

    Tap("EditorCurrentTeam[0]", "PlantRemoveClick");
    EXPECT_THAT(team, testing::ElementsAre(2, 4));
    EXPECT_EQ(Number("CurrentTeamSize"), 2);
}

TEST_F(Teams, ATeamEntersABattleAtThePlayersLevels) {
    BeginWithPlants(2);
    Own({{1, 3}, {2, 5}});
    StartCombatConfig::Builder builder("7", 0, Get<GameDataModelProvider>().GameplayDatabase());
    builder.SetPlantTeam(Team({2, 1}), 4);
    const auto loadout = builder.BuildGameModeConfig()->GameInitState.LoadoutData();
    EXPECT_EQ(loadout.TeamIndex(), 4);
    ASSERT_EQ(loadout.PlantLoadout().size(), 2);
    EXPECT_EQ(loadout.PlantLoadout()[0].Level(), 5);
}

TEST_F(Teams, ARefreshKeepsOneCardForEachOfSixtyPlants) {
    BeginWithPlants(60);
    std::vector<Owned> plants;
    for (int32_t id = 1; id <= 60; ++id)
        plants.push_back({id});
    Own(plants);
    Open();
    editor->RefreshAll();
    EXPECT_EQ(editor->TryGetModel<ListModelCollection>("PlantList")->Count(), 60);
}

}  // namespace

}  // namespace Tallow
