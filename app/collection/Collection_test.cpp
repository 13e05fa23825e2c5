#include "app/Player_testing.h"
#include "client/combat/hud/binders/SpeechBubbleModel.h"
#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/units/chatter/PlantChatterSelector.h"
#include "client/meta/units/chatter/RecentAccomplishmentsController.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/meta/units/details/UnitIntroController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/requirements/RequirementsController.h"
#include "client/meta/units/requirements/UnfulfilledRequirementsConfig.h"
#include "client/meta/units/zombies/ZombieDataManager.h"
#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "content/meta/MetaContent.h"
#include "engine/audio/Recording_testing.h"
#include "engine/controls/ScrollRect.h"
#include "engine/fields/Assets.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/render/Renderer.h"
#include "engine/text/Label.h"
#include "server/LocalServer.h"
#include "server/owned/Owned.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/PlantStatDefinition.proto.h"
#include "shared/meta/PointOfLossTipsConfiguration.proto.h"
#include "shared/meta/Requirements/PlantTeamRequirement.proto.h"

#include <google/protobuf/text_format.h>

namespace Tallow {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Collection : PlayerTest {
    // The store sells Gourdling's seeds on a player's first day, and never those of the others.
    static constexpr int32_t kGourdling = 114;

    static std::vector<std::string> TextsOf(std::string_view name) {
        std::vector<std::string> texts;
        for (const auto& object : Engine::Hand::FindAll(name))
            texts.push_back(object->Get<Engine::Label>()->Text());
        return texts;
    }
    static size_t CountPlants() { return MetaContent::Get().PlantDetailDatabase().PlantDetails().size(); }
    // Returns how many plants the levels from `first` to `last` unlock.
    static size_t CountPlantsOfLevels(int32_t first, int32_t last = 999) {
        return std::ranges::count_if(Player::Get<PlantDataManager>().GetAllPlants(), [&](auto* plant) {
            return plant->UnlockLevel >= first && plant->UnlockLevel <= last;
        });
    }
    static bool IsInputBlocked() { return Player::Get<InputBlockerController>().IsActive(); }
    static int64_t Acorns() { return Player::Get<CurrencyDataSource>().GetCurrencyBalance("Coins"); }

    static Engine::SceneObject& PuppetOn(const char* stage) {
        return Engine::Ref(Engine::Hand::Find(stage).GetBelow<IUnitPuppetAvatarView>())->Object();
    }

    // Returns how far the puppet's parts move in one second.
    float PuppetsMotion() {
        const auto parts = PuppetOn("puppet").GetAllBelow<Engine::Renderer>();
        std::vector<Engine::Vector3> places(parts.size());
        float way = 0;
        for (int frame = 0; frame < 30; ++frame, player.Frame()) {
            for (size_t i = 0; i < parts.size(); ++i) {
                const Engine::Vector3 place = parts[i]->Object().WorldMatrix().TransformPoint({0, 0.5f, 0});
                if (frame > 0) way += (place - places[i]).Length();
                places[i] = place;
            }
        }
        return way;
    }

    void OpenDetails(int32_t plantId) {
        ShowUnitDetailsConfig{plantId, true}.Open(Player::Get<IGlobalDataTransfer>(),
                                                  Player::Get<INavigationService>());
        player.WaitFor("description");
    }
    // Returns a point near the link's lower edge. The store has a button at the same place, and a test checks
    // that an extra tap on the link does not press this button.
    static Engine::Vector2 PointOfLink(std::string_view name, int link) {
        const auto& text = *Engine::Hand::Find(name).Get<Engine::Label>();
        Engine::Vector2 point = Engine::Hand::PointOf(name) - Engine::Vector2{400, 0};
        for (int step = 0; step < 200 && text.LinkAt(point) != link; ++step)
            point.x += 4;
        point.x += 12;
        while (text.LinkAt(point - Engine::Vector2{0, 1}) == link)
            point.y -= 1;
        return point;
    }
    void Picture(const std::string& name) {
        player.Wait(1);
        player.SavePicture("collection-" + name);
    }
};

TEST_F(Collection, ATapThatSlipsOnACardOpensTheCardAlsoOnADenseScreen) {
    const float dpi = Engine::Screen::Dpi();
    Engine::Screen::SetDpi(480);
    player.ReachHub();
    Engine::Screen::SetDpi(dpi);
    player.Tap("openCollection");
    player.Drag("plantCard", {0, 25});
    player.WaitFor("closeDetails");
}

TEST_F(Collection, KeepsItsPlaceWhileThePlayerVisitsAnotherPage) {
    Engine::Screen::Resize(1024, 768);  // on a wider screen, all plants are in view
    player.ReachHub();
    const auto place = [] {
        return Engine::Hand::Find("plants").Get<Engine::ScrollRect>()->NormalizedPosition().y;
    };
    player.Tap("openCollection");
    player.Drag("plants", {0, 200});
    player.Wait(1.5);
    const float before = place();
    EXPECT_LT(before, 0.9f);
    player.Navigate("enter_settings");
    player.PressBack();
    player.WaitForScreen("collection");
    EXPECT_FLOAT_EQ(place(), before);
}

TEST_F(Collection, AnExtraTapOnTheCloseButtonPressesNothingBelow) {
    player.ReachHub();
    player.Tap("openCollection");
    player.WaitFor("plantName");
    player.Wait(0.5);
    const Engine::Vector2 cross = Engine::Hand::PointOf("close");
    player.Hand().Tap(cross);
    player.WaitUntil(
        "the settings' button there", [] { return Engine::Hand::CanTouch("openSettings"); }, 0.3);
    player.Rest();
    player.Hand().Tap(cross);
    player.Wait(1);
    EXPECT_FALSE(player.IsOn("settings"));
    player.Hand().Tap(cross);
    player.WaitForScreen("settings");
}

TEST_F(Collection, AnExtraTapOnTheLinkToTheStoreStartsNoPurchase) {
    player.UseFullBoot();
    player.ReachHub();
    player.Tap("openCollection");
    OpenDetails(kGourdling);
    player.Wait(0.5);
    const Engine::Vector2 link = PointOfLink("needsSeeds", 1);
    player.Hand().Tap(link);
    player.Wait(0.25);
    player.Hand().Tap(link);
    player.Wait(1);
    EXPECT_TRUE(player.IsOn("store") && player.IsOn("noPurchase"));
    player.Hand().Tap(link);
    player.WaitForScreen("purchaseConfirmation");
}

TEST_F(Collection, ListsEveryPlantAndShowsEachWithItsPuppet) {
    player.ReachHub();
    player.Tap("openCollection");
    player.WaitFor("plantName");
    const std::vector<std::string> names = TextsOf("plantName");
    ASSERT_EQ(names.size(), CountPlants());
    EXPECT_EQ(names.front(), "Burrbow");
    std::vector<int> levels;
    for (const std::string& text : TextsOf("unlockLevel"))
        levels.push_back(std::stoi(text.substr(text.rfind(' '))));
    EXPECT_EQ(levels.size(), CountPlantsOfLevels(2)) << "only the plants of level 1 have come";
    EXPECT_TRUE(std::ranges::is_sorted(levels));
    Picture("locked");

    player.Tap("plantCard");
    player.WaitFor("description");
    EXPECT_THAT(TextsOf("statValue"), ElementsAre("200", "20", "1.5\u00a0s", "5\u00a0s", "30"));
    EXPECT_FALSE(player.Sees("levelUp"));
    Picture("details");
    for (const char* control : {"puppet", "puppet", "plantFood"}) {
        player.Wait(3);
        const float atRest = PuppetsMotion();
        EXPECT_GT(atRest, 0);
        player.Tap(control);
        EXPECT_GT(PuppetsMotion(), 2 * atRest) << control;
    }
    EXPECT_FALSE(player.Sees("damageType")) << "it deals plain damage";
    player.Tap("closeDetails");
    EXPECT_FALSE(PuppetOn("puppet").GetAllBelow<Engine::Renderer>().empty()) << "the page still fades";
    player.WaitUntilGone("description");

    // Missing texts and images log errors, which fail the test.
    for (const PlantInfo* plant : Player::Get<PlantDataManager>().GetAllPlants()) {
        OpenDetails(plant->UnitId());
        EXPECT_EQ(player.Sees("unlockText"), !plant->HasArrived) << plant->Alias();
        player.Tap("puppet");
        if (plant->Alias() == "sparkbell" || plant->Alias() == "barrichoke") Picture(plant->Alias());
        if (plant->Alias() == "sparkbell") {
            player.Tap("damageType");
            EXPECT_EQ(player.Read("typeName"), "Spark");
            player.PressBack();
        }
        player.PressBack();
        player.WaitUntilGone("description");
    }
    player.PressBack();
    player.WaitForScreen("home");

    // A screen closes at once if it has nothing to show.
    for (const char* request : {"enter_zombie_details", "show_unit_intro", "show_unfulfilled_requirements"}) {
        player.Navigate(request);
        player.WaitForScreen("noOverlay", 2);
    }
    EXPECT_FALSE(IsInputBlocked());
}

TEST_F(Collection, HasTheTextsAndImagesOfEveryUnitAndTheNameOfEveryLevel) {
    player.UseFullBoot();
    player.ReachHub();
    auto& texts = Player::Get<ILocalizationManager>();
    std::vector<std::string> ids;
    const auto addTextsOf = [&](const IUnitInfo& unit) {
        for (const char* prefix : {"UNIT_NAME_", "UNIT_INTRO_", "UNIT_FLAVOR_"})
            ids.push_back(UnitInfoUtils::LocIdOf(prefix, unit.Alias()));
        EXPECT_NO_THROW(Engine::Assets::Load("atlas.portrait_" + unit.Alias()));
    };
    auto& zombies = Player::Get<ZombieDataManager>();
    for (const PlantInfo* plant : Player::Get<PlantDataManager>().GetAllPlants()) {
        addTextsOf(*plant);
        ids.insert(ids.end(), {plant->UnlockReqLocId(), plant->RoleTypeLocId(), plant->RarityLocId(),
                               plant->BaseLevelInfo.DescriptionLocId(), plant->PlantFoodLevelInfo.NameLocId(),
                               plant->PlantFoodLevelInfo.DescriptionLocId()});
        EXPECT_FALSE(plant->BaseLevelInfo.Stats().empty()) << plant->Alias();
        EXPECT_EQ(zombies.GetZombieInfos(plant->StrongAgainstUnitIds()).size(),
                  plant->StrongAgainstUnitIds().size());
    }
    for (const ZombieInfo* zombie : zombies.GetAllZombies()) {
        addTextsOf(*zombie);
        ids.insert(ids.end(), {zombie->DescriptionLocId(), zombie->RoleTypeLocId()});
    }

    const SharedGameData& meta = MetaContent::Get();
    for (const auto& stat : meta.PlantStatDatabase().StatDetails())
        ids.insert(ids.end(),
                   {stat.TitleString(), stat.ValueFormatString(), stat.DeltaValueFormatString(),
                    stat.DeltaValueFormatString() + "_NEGATIVE", stat.InlineDisplayFormatString()});
    for (const auto& line : meta.PlantChatterConfiguration().PlantChatterMessages())
        ids.push_back(line.MessageLocKey());
    for (const auto* tips : {&meta.PointOfLossTipsConfiguration().GenericTips(),
                             &meta.PointOfLossTipsConfiguration().UnitSpecificTips()})
        for (const auto& tip : *tips)
            ids.push_back(tip.MessageLocKey());
    for (const auto& battle :
         Player::Get<GameDataModelProvider>().GameplayDatabase().WaveDatabase().Battles())
        ids.push_back(battle.Name());
    for (const std::string& id : ids)
        EXPECT_TRUE(texts.HasTranslation(id)) << id;
}

// A plant whose folder was copied from another one would otherwise keep that plant's level.
TEST_F(Collection, NamesTheLevelInWhichEachPlantJoins) {
    player.UseFullBoot();
    player.ReachHub();
    const auto& data = Player::Get<GameDataModelProvider>().GameplayDatabase();
    std::map<int32_t, int32_t> levelOf;  // by unit id
    int32_t level = 0;
    for (const TrackLevelEntry& entry : data.TrackDatabase().Tracks()[0].Levels()) {
        ++level;
        for (const BattleElementaryDefinition& battle : data.WaveDatabase().Battles())
            for (const auto& slot : battle.PreselectedTeam())
                if (battle.Id() == entry.BattleId()) levelOf.try_emplace(slot.UnitId(), level);
    }
    for (const PlantInfo* plant : Player::Get<PlantDataManager>().GetAllPlants()) {
        EXPECT_EQ(plant->UnlockLevel, levelOf[plant->UnitId()]) << plant->Alias();
        EXPECT_THAT(Player::Get<ILocalizationManager>().Translate(plant->UnlockReqLocId()),
                    HasSubstr("level " + std::to_string(plant->UnlockLevel) + "."));
    }
}

// After a loss, the player reads a tip about the zombie that took the house.
TEST_F(Collection, TipsAfterALossNameOnlyPlantsThatTheBattlesTeamHas) {
    player.UseFullBoot();
    player.ReachHub();
    const auto& tips = MetaContent::Get().PointOfLossTipsConfiguration().UnitSpecificTips();
    for (const BattleElementaryDefinition& battle :
         Player::Get<GameDataModelProvider>().GameplayDatabase().WaveDatabase().Battles()) {
        std::set<int32_t> team,
            zombies(battle.DynamicWaveZombiePool().begin(), battle.DynamicWaveZombiePool().end());
        for (const auto& slot : battle.PreselectedTeam())
            team.insert(slot.UnitId());
        for (const auto& wave : battle.Waves())
            for (const auto& spawn : wave.StandardWave().UnitSpawns())
                zombies.insert(spawn.UnitId());

        for (const ZombieInfo* zombie : Player::Get<ZombieDataManager>().GetAllZombies()) {
            if (!zombies.contains(zombie->UnitId()) || zombie->PointOfLossTipIds().empty()) continue;
            const auto isShown = [&](const PointOfLossTipDefinition& tip) {
                return std::ranges::count(zombie->PointOfLossTipIds(), tip.Id()) > 0 &&
                       std::ranges::all_of(tip.UnitConstraints(), [&](const auto& constraint) {
                           return team.contains(constraint.UnitId()) == constraint.IsInStage();
                       });
            };
            EXPECT_TRUE(std::ranges::any_of(tips, isShown))
                << battle.Name() << " has no tip for " << zombie->Alias();
            for (const PointOfLossTipDefinition& tip : tips) {
                if (!isShown(tip)) continue;
                const std::string text = Player::Get<ILocalizationManager>().Translate(tip.MessageLocKey());
                for (const PlantInfo* plant : Player::Get<PlantDataManager>().GetAllPlants())
                    EXPECT_TRUE(team.contains(plant->UnitId()) ||
                                text.find(plant->GetLocalizedName()) == text.npos)
                        << battle.Name() << " has no such plant: " << text;
            }
        }
    }
}

TEST_F(Collection, AnUpgradeIsPaidAtTheServerAndARefusalUnblocksTheInput) {
    player.UseFullBoot();
    player.ReachHub();
    player.Tap("openCollection");
    Picture("owned");
    OpenDetails(2);
    EXPECT_EQ(player.Read("level"), "Level 1");
    EXPECT_THAT(TextsOf("statChange"), ElementsAre("+26", "+3", "", "", "+5"));
    EXPECT_FALSE(player.Sees("upgradePlantFood"));
    Picture("upgradable");
    const int64_t acorns = Acorns();

    player.ExpectError("purchaseOffer");
    const GameServer::Refusal refusal = GameServer::Refuse(GameServer::NoSale::WrongPayment, "Too few seeds");
    player.Server().Script("store/v2/purchaseOffer", {refusal.response});
    player.Tap("levelUp");
    EXPECT_TRUE(IsInputBlocked());
    player.WaitUntil("the refusal", [&] { return !IsInputBlocked(); });
    player.Tap("button1");
    EXPECT_EQ(player.Read("level"), "Level 1");

    player.Tap("levelUp");
    player.WaitUntil("the new level",
                     [&] { return TextsOf("level").at(0) == "Level 2" && !IsInputBlocked(); });
    player.Wait(0.5);
    player.SavePicture("collection-upgraded");
    EXPECT_TRUE(player.Sees("upgradePlantFood"));
    EXPECT_TRUE(player.Sees("needsSeeds") && player.Sees("fightsAtFirstLevel"));
    EXPECT_EQ(Acorns(), acorns - 100);
    EXPECT_EQ(player.Read("seeds/_label"), "4 / 20");
    EXPECT_EQ(player.Read("levelUp/cost"), "250");
    EXPECT_EQ(TextsOf("statValue").at(0), "226");
    EXPECT_EQ(Player::Get<RecentAccomplishmentsController>().LastIdOfPlantLeveledUp(), 2);
    {  // This block destroys the model before the test kills the game below.
        const auto bubble = NewModel<SpeechBubbleModel>("Bubble");
        bubble->SetMessage(Player::Get<PlantChatterSelector>().GetValidMessages({111}).at(0), 0, "");
        EXPECT_THAT(bubble->Message(), HasSubstr("Burrbow has grown"));
    }

    // The player has too few seeds, so the client refuses the upgrade at once, without a request.
    Player::Get<IUIActionRegistry>().TriggerAction("LevelUp");
    EXPECT_FALSE(IsInputBlocked());

    // After a paid upgrade, the screen accepts taps again, even if the plant's item is missing when the
    // server answers.
    GameApiResponse withoutItems;
    withoutItems.MutableGameState();
    player.Server().Script("store/v2/purchaseOffer", {GameServer::Response::Of(withoutItems)});
    Player::Get<IUIActionRegistry>().TriggerAction("UpgradePlantFoodAbility");
    ASSERT_TRUE(IsInputBlocked());
    Player::Get<InventoryDataSource>().Override({});
    player.WaitUntil("the end of the upgrade", [&] { return !IsInputBlocked(); });

    player.Kill();
    player.ReachHub();
    OpenDetails(2);
    player.Tap("upgradePlantFood");
    EXPECT_EQ(player.Read("plantFoodLevel"), "Level 2");
    EXPECT_EQ(player.Read("plantFoodStats/statValue"), "35");
    EXPECT_EQ(Player::Get<PlantDataManager>().GetPlantInfoById(2)->CalculatePlantPower(), 2 * 80 + 3 * 50);
    EXPECT_EQ(TextsOf("statValue").at(0), "226");
    player.PressBack();
    player.WaitUntilGone("description");

    ShowUnitDetailsConfig{2}.Open(Player::Get<IGlobalDataTransfer>(), Player::Get<INavigationService>());
    player.WaitFor("description");
    Picture("as-it-fights");
    EXPECT_EQ(TextsOf("statValue").at(0), "200") << "a battle shows what fights there";
    EXPECT_THAT(TextsOf("statChange"), testing::IsEmpty());
}

TEST_F(Collection, AnUpgradeShowsThatItWaitsForTheServerAndIsHeard) {
    Engine::Audio::RecordingDevice speakers;
    player.UseFullBoot();
    player.ReachHub();
    OpenDetails(2);
    player.Server().Script("store/v2/purchaseOffer", {.delivery = GameServer::Delivery::HeldBack});
    player.Tap("levelUp");
    player.Wait(1.5);
    EXPECT_TRUE(player.Sees("waitSpinner"));
    Picture("upgrading");
    EXPECT_THAT(speakers.events, testing::Not(testing::Contains("ui_reward")));
    player.Server().ReleaseHeld();
    player.WaitUntilGone("waitSpinner");
    EXPECT_EQ(player.Read("level"), "Level 2");
    player.Wait(0.1);
    EXPECT_THAT(speakers.events, testing::Contains("ui_reward"));
    player.Quit();  // before `speakers` are destroyed
}

TEST_F(Collection, EachOfTwoQuickUpgradesIsHeard) {
    Engine::Audio::RecordingDevice speakers;
    player.NeedFastAnswers();
    player.UseFullBoot();
    player.ReachHub();
    OpenDetails(2);
    // These answers cost no seeds, because the player has only enough for one upgrade.
    GameApiResponse paid;
    paid.MutableGameState();
    player.Server().Script("store/v2/purchaseOffer", {GameServer::Response::Of(paid)}, 2);
    for (int upgrades = 1; upgrades <= 2; ++upgrades) {
        player.Tap("levelUp");
        player.WaitUntil("the sound",
                         [&] { return std::ranges::count(speakers.events, "ui_reward") == upgrades; });
    }
    player.Quit();  // before `speakers` are destroyed
}

TEST_F(Collection, ATapOnAZombieDoesNotMakeThePlantBelowAttack) {
    Engine::Audio::RecordingDevice speakers;
    player.UseFullBoot();
    player.ReachHub();
    OpenDetails(106);
    player.Tap("beaten");
    player.WaitFor("zombiePuppet");
    speakers.events.clear();
    player.Tap("zombiePuppet");
    player.Wait(2);
    EXPECT_THAT(speakers.events, ElementsAre("walker_bite"));
    player.Quit();  // before `speakers` are destroyed
}

TEST_F(Collection, APriceIsRedExactlyWhileItsOwnCurrencyIsMissing) {
    player.UseFullBoot();
    player.ReachHub();
    OpenDetails(2);
    player.Tap("levelUp");
    player.WaitFor("upgradePlantFood");
    player.Wait(0.2);
    const int64_t acorns = Acorns();
    const std::tuple<const char*, int64_t, std::vector<bool>> changes[] = {
        {"Coins", -acorns, {true, false}},
        {"Beakers", -5, {true, true}},
        {"Beakers", 5, {true, false}},
        {"Coins", acorns, {false, false}},
    };
    for (const auto& [currency, change, areRed] : changes) {
        CurrencyBalanceList balances;
        balances.Add()->SetCurrencyAlias(currency);
        balances[0].SetBalance(change);
        Player::Get<CurrencyDataSource>().ApplyDelta(balances);
        player.Wait(0.2);
        std::vector<bool> areShownRed;
        for (const auto& price : Engine::Hand::FindAll("upgradePlantFood/cost"))
            areShownRed.push_back(price->Get<Engine::Label>()->Color() != Engine::kWhite);
        EXPECT_EQ(areShownRed, areRed) << currency << " " << change;
    }
}

TEST_F(Collection, TheOpenPopupOfAThreatKeepsItsTextWhenThePlantIsUpdated) {
    constexpr int32_t kBoingfern = 110;
    player.UseFullBoot();
    player.ReachHub();
    OpenDetails(kBoingfern);
    player.Tap("threatButton");
    player.WaitFor("threatName");
    CurrencyBalanceList balances;
    balances.Add()->SetCurrencyAlias("Coins");
    balances[0].SetBalance(1);
    Player::Get<CurrencyDataSource>().ApplyDelta(balances);
    player.Wait(0.2);
    EXPECT_EQ(player.Read("threatName"), "Flinging");
}

TEST_F(Collection, LinksLeadToTheStoreAndTheClubAndBack) {
    player.UseFullBoot();
    player.ReachHub();
    player.Tap("openCollection");
    player.Tap("tonics");
    player.WaitFor("advice");
    Picture("more-tonics");
    player.Tap("toDeals");
    player.WaitForScreen("store");
    player.WaitUntilGone("advice");
    player.PressBack();
    player.WaitForScreen("collection");

    OpenDetails(kGourdling);
    const std::string plant = player.Read("description");
    Picture("more-seeds");
    for (const auto& [link, screen, cross] :
         {std::tuple{1, "store", "closeStore"}, {0, "social", "closeClubs"}, {1, "store", ""}}) {
        SCOPED_TRACE(screen);
        player.Wait(0.5);
        player.Hand().Tap(PointOfLink("needsSeeds", link));
        player.WaitForScreen(screen);
        player.WaitUntilGone("description");
        if (*cross)
            player.Tap(cross);
        else
            player.PressBack();
        player.WaitFor("description");
        EXPECT_TRUE(player.IsOn("collection"));
        EXPECT_EQ(player.Read("description"), plant);
    }

    // If a link from outside the game has opened the store, the back key also returns to the plant's details.
    player.Get<DeeplinkHandler>().TryHandleDeeplink("grove3://open/nav?type=state+id=store", {},
                                                    DeeplinkFormat::External);
    player.WaitForScreen("store");
    player.WaitUntilGone("description");
    player.PressBack();
    player.WaitFor("description");
    player.PressBack();
    player.WaitUntilGone("description");
    player.PressBack();
    player.WaitForScreen("home");
}

TEST_F(Collection, TheHintWhereToGetSeedsTakesOneLineInEveryLanguage) {
    player.UseFullBoot();
    for (const char* locale : {"en_US", "es_ES", "ru_RU"}) {
        player.SetLocale(locale);
        player.ReachHub();
        OpenDetails(kGourdling);
        const auto& hint = *Engine::Hand::Find("needsSeeds").Get<Engine::Label>();
        EXPECT_LT(hint.PreferredHeight(), 1.5f * hint.FontSize())
            << "a second line would cover the text above: " << hint.Text();
        player.Quit();
    }
}

TEST_F(Collection, PlantDetailsStayClosedAfterTheirLinkHasLedToThePageBelow) {
    player.UseFullBoot();
    player.ReachHub();
    player.Tap("openClubs");
    player.WaitForScreen("clubSearch");
    OpenDetails(3);
    player.Wait(0.5);
    player.Hand().Tap(PointOfLink("needsSeeds", 0));
    player.WaitUntilGone("description");
    player.Navigate("enter_settings");
    player.WaitForScreen("settings");
    player.PressBack();
    player.WaitForScreen("clubSearch");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("description"));
}

TEST_F(Collection, NewPlantsAreMarkedUntilTheyAreSeenAndLockedPlantsAreDim) {
    player.ReachHub();
    EXPECT_FALSE(player.Sees("newPlants/_berry"));
    Player::Get<TrackController>().SwitchLevel(3);
    player.Quit();
    player.ReachHub();
    EXPECT_TRUE(player.Sees("newPlants/_berry"));
    for (const size_t newPlants : {CountPlantsOfLevels(3, 3), size_t{0}}) {
        player.Tap("openCollection");
        player.WaitFor("plantName");
        Picture(newPlants ? "arrivals" : "seen");
        EXPECT_EQ(Engine::Hand::FindAll("newPlant").size(), newPlants);
        EXPECT_EQ(TextsOf("unlockLevel").size(), CountPlantsOfLevels(4));
        player.PressBack();
        player.WaitForScreen("home");
        EXPECT_FALSE(player.Sees("newPlants/_berry"));
    }
}

TEST_F(Collection, ShowsZombiesIntrosAndRequirementsInRussian) {
    player.SetLocale("ru_RU");
    player.UseFullBoot();
    player.ReachHub();
    player.Tap("openCollection");
    Picture("ru");
    OpenDetails(106);
    Picture("ru-details");
    player.Tap("beaten");
    player.WaitFor("zombieDescription");
    EXPECT_THAT(TextsOf("zombieStats/statValue"), ElementsAre("180", "30"));
    Picture("ru-zombie");
    player.PressBack();
    player.WaitUntilGone("zombieDescription");
    EXPECT_TRUE(player.IsOn("plantDetails"));
    player.PressBack();

    // Tricks such as the gust have a puppet only on this screen, not in battles.
    for (const auto& [id, alias] : {std::pair{240, "gust"}, {2009201540, "surge"}}) {
        ShowZombieDetailsConfig{id}.Open(Player::Get<IGlobalDataTransfer>(),
                                         Player::Get<INavigationService>());
        player.Tap("zombiePuppet");
        EXPECT_THAT(PuppetOn("zombiePuppet").Name(), HasSubstr(std::string("UnitDetails_") + alias));
        EXPECT_TRUE(player.Sees("trickAdvice"));
        Picture(alias);
        player.PressBack();
        player.WaitUntilGone("trickAdvice");
    }

    std::vector<int32_t> shown;
    Player::Get<UnitIntroController>().TriggerIntroForUnits({3, 999, 204},
                                                            [&](const auto& ids) { shown = ids; });
    Picture("ru-intro");
    const std::string plantName = player.Read("introName");
    player.Tap("continueIntro");
    EXPECT_EQ(player.Read("introName"), plantName);
    player.Tap("continueIntro");
    Picture("ru-intro-zombie");
    EXPECT_NE(player.Read("introName"), plantName);
    EXPECT_THAT(PuppetOn("introPuppet").Name(), HasSubstr("duveteer"));
    player.Tap("continueIntro");
    player.WaitUntilGone("introName");
    EXPECT_THAT(shown, ElementsAre(3, 999, 204));

    // An intro without units, or with an unknown first unit, shows nothing of the previous intro.
    player.Navigate("show_unit_intro");
    player.WaitForScreen("noOverlay", 2);
    Player::Get<UnitIntroController>().TriggerIntroForUnits({999, 3}, [&](const auto& ids) { shown = ids; });
    player.WaitFor("continueIntro");
    EXPECT_FALSE(player.Sees("introName"));
    player.Tap("continueIntro");
    player.Tap("continueIntro");
    EXPECT_EQ(player.Read("introName"), plantName);
    player.Tap("cancelIntro");
    player.WaitUntilGone("introName");
    EXPECT_THAT(shown, ElementsAre(999, 3));

    // A second intro replaces the first one.
    for (const int32_t id : {3, 204}) {
        Player::Get<UnitIntroController>().TriggerIntroForUnits({id}, [](const auto&) {});
        player.WaitUntil("the unit's name", [&] {
            return player.Sees("introName") && (player.Read("introName") == plantName) == (id == 3);
        });
    }
    player.Tap("cancelIntro");
    player.WaitUntilGone("introName");
    EXPECT_FALSE(IsInputBlocked());

    RequirementsSet set;
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(
        R"(Requirements { Id: 7 LocId: "COLLECTION_TEAM_POWER" Requirement { PlantTeam { TeamSizeIs { Comparison { Value: 3 } } } } })",
        &set));
    std::optional<size_t> unfulfilled;
    Player::Get<RequirementsController>().VerifyRequirements(
        set, {}, [&](const auto& list) { unfulfilled = list.size(); });
    player.WaitUntil("the server's verdict", [&] { return unfulfilled == 0u; });

    // If the server reports a requirement as unmet, it counts as unmet even if the client considers it met.
    ServerNotificationsData refusal;
    refusal.Add<RequirementNotMetServerNotificationData>().RequirementId = 7;
    auto& controller = Player::Get<RequirementsController>();
    const auto refused = controller.GetUnfulfilledRequirements(set, {}, refusal);
    ASSERT_EQ(refused.size(), 1u);
    const PlantInfos& plants = Player::Get<PlantDataManager>().GetAllPlants();
    player.ExpectError("evaluated requirement with id 7 differently");
    EXPECT_EQ(controller.GetUnfulfilledRequirements(set, {plants[0], plants[1], plants[2]}, refusal),
              refused);
    EXPECT_EQ(player.CountInLog("with id 7 differently"), 1);

    Player::Get<IGlobalDataTransfer>().GiveData(UnfulfilledRequirementsConfig{set, refused});
    player.Navigate("show_unfulfilled_requirements");
    EXPECT_EQ(player.Read("requirement"), "Сила команды: 3");
    Picture("ru-requirements");
    player.Tap("closeRequirements");
    player.WaitUntilGone("requirement");
}

}  // namespace

}  // namespace Tallow
