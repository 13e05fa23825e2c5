#include <google/protobuf/util/json_util.h>

#include <set>

#include "app/tutorial/PlayedTutorial_testing.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/CombatStarter.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/meta/deeplinks/format/DeeplinkOperation.h"
#include "client/meta/deeplinks/NavigationGateCheck.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/tutorial/combat/TutorialMessageDispatcher.h"
#include "client/meta/tutorial/progress/ITutorialController.h"
#include "client/meta/tutorial/progress/TutorialStateTracker.h"
#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/fields/Template.h"
#include "server/ServerContent.h"
#include "tutorial/schemas/shared/TutorialActionDefinition.proto.h"
#include "tutorial/schemas/shared/TutorialConditionDefinition.proto.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace Tallow {
namespace {

namespace pb = google::protobuf;
using testing::ElementsAre;

struct TutorialServicesTest : PlayedTutorialTest {
    // Makes the server send this tutorial configuration. The keys of the JSON need no quotes.
    void ServeConfig(const std::string& json) {
        grovenova::TutorialConfig config;
        ASSERT_TRUE(pb::util::JsonStringToMessage(json, &config).ok());
        player.Content().SetPart("TutorialConfig", config.SerializeAsString());
    }
};

// Collects the texts in all fields of a message, at any depth, by the name of the field.
void CollectTexts(const pb::Message& message, std::map<std::string, std::set<std::string>>& texts) {
    const pb::Reflection& reflection = *message.GetReflection();
    std::vector<const pb::FieldDescriptor*> fields;
    reflection.ListFields(message, &fields);
    for (const pb::FieldDescriptor* field : fields) {
        const bool isList = field->is_repeated();
        for (int index = 0; index < (isList ? reflection.FieldSize(message, field) : 1); ++index) {
            if (field->cpp_type() == pb::FieldDescriptor::CPPTYPE_MESSAGE)
                CollectTexts(isList ? reflection.GetRepeatedMessage(message, field, index)
                                    : reflection.GetMessage(message, field),
                             texts);
            if (field->cpp_type() == pb::FieldDescriptor::CPPTYPE_STRING)
                texts[field->name()].insert(isList ? reflection.GetRepeatedString(message, field, index)
                                                   : reflection.GetString(message, field));
        }
    }
}

// A parse error, an unknown alias and an unknown named value are logged or thrown, and so fail the test.
TEST_F(TutorialServicesTest, TheAuthoredScriptsNameOnlyWhatTheContentHas) {
    StartAtLevel(4);
    const auto& staticData = Player::Get<TutorialStaticDataProvider>();
    const auto& assets = Player::Get<IAssetManager>();
    std::map<std::string, std::set<std::string>> texts;
    CollectTexts(staticData.TutorialConfig(), texts);

    std::set<int32_t> ids, taughtBattles;
    for (int level = 0; level < 5; ++level)
        taughtBattles.insert(
            Player::Get<TrackController>().CurrentTrackDefinition()->Levels()[level].BattleId());
    for (const grovenova::Tutorial& tutorial : staticData.TutorialConfig().Tutorials()) {
        EXPECT_TRUE(ids.insert(tutorial.Id()).second &&
                    staticData.GetTutorialId(tutorial.Alias()) == tutorial.Id())
            << tutorial.Alias();
        for (const auto& condition : tutorial.Conditions())
            EXPECT_TRUE(!condition.HasPlayerAtBattle() ||
                        taughtBattles.contains(condition.PlayerAtBattle().BattleId()))
                << tutorial.Alias();
        for (const auto& action : tutorial.Actions())
            for (const auto* head :
                 {&action.ShowTalkingHead().Speaker(), &action.ShowTalkingHead().Listener()})
                EXPECT_TRUE(
                    head->Alias().empty() ||
                    assets.DoesAssetExist(head->VisualType() == grovenova::TALKING_HEAD_VISUAL_TYPE_IMAGE
                                              ? "atlas.ui_tutorialtalkingheads_" + head->Alias()
                                              : "unit.Hosts_" + head->Alias()))
                    << head->Alias();
    }
    for (const std::string& trigger : texts["Triggers"])
        if (trigger.starts_with("TutorialFinished_") || trigger.starts_with("Timer_"))
            staticData.GetTutorialId(trigger.substr(trigger.find('_') + 1));
    for (const char* field : {"TutorialAlias", "TutorialAliases"})
        for (const std::string& alias : texts[field])
            staticData.GetTutorialId(alias);
    for (const std::string& alias : texts["FlagAlias"])
        staticData.GetFlagId(alias);
    for (const std::string& name : texts["ThrottleName"])
        Player::Get<INamedValueService>().IsEnabled(name);
    for (const std::string& name : texts["BoolValueName"])
        Player::Get<INamedValueService>().BoolValue(name);
    for (const std::string& clip : texts["AnimationName"])
        EXPECT_TRUE(assets.DoesAssetExist(clip)) << clip;
    for (const std::string& id : texts["DenyMessageLocId"])
        EXPECT_THAT(Player::Get<ILocalizationManager>().Translate(id), testing::Not(testing::HasSubstr(id)));

    // By the fourth level, every target that a tutorial names has been on the screen. Only "NOTHING" is no
    // target: on the allow list, it locks all controls.
    std::set<std::string> unseen;
    for (const char* field : {"TutorialTargetId", "TargetId", "StartTutorialTargetId", "EndTutorialTargetId"})
        unseen.merge(texts[field]);
    const auto look = [&] {
        std::erase_if(unseen, [](const std::string& id) {
            return Player::Get<ITutorialTargetingSystem>().HasRegisteredObject(id);
        });
        return unseen == std::set<std::string>{"NOTHING"};
    };
    Scripts().Enable(false);
    for (const char* play : {"openPreview", "play"}) {
        player.WaitFor(play);
        look();
        player.Tap(play);
    }
    EXPECT_NO_THROW(player.WaitUntil("all targets", look)) << testing::PrintToString(unseen);
}

TEST_F(TutorialServicesTest, AGateLetsALinkPassOnlyWhileItsFlagIsSet) {
    ServeConfig("{TutorialFlags: [{Id: 7, Alias: 'Flag'}]}");
    player.ReachHub();
    Engine::Assets::AddJson(
        "test.FtueGate",
        R"({"components": [{"type": "NavigationGateCheck", "FtueGatePasses": [["Flag"]]}]})");
    const auto passesGate = [] {
        DeeplinkOperation operation("");
        Engine::Assets::Load<Engine::Template>("test.FtueGate")
            ->Root()
            .Get<NavigationGateCheck>()
            ->EvaluateGatepass(Player::Get<INamedValueService>(), Player::Get<FeatureUnlockDataManager>(),
                               operation);
        return !operation.HasFailure(DeeplinkFailureReasons::FtueUnlockGatePass);
    };
    int answers = 0;
    for (const bool isSet : {true, false, true}) {
        EXPECT_NE(passesGate(), isSet);
        Player::Get<ITutorialController>().SetFlag("Flag", isSet, [&] { ++answers; });
        player.WaitUntil("the answer", [&] { return std::exchange(answers, 0) == 1; });
    }
    EXPECT_TRUE(passesGate());
    EXPECT_TRUE(TutorialStateTracker::IsOnboardingCombat() && TutorialStateTracker::IsOnboardingStreetView());

    player.ExpectError("update-flag");
    Player::Get<ITutorialController>().SetFlag("NoSuchFlag", true, [] { ADD_FAILURE(); });
    player.WaitFor("prefab.ui_ErrorDialog");
}

TEST_F(TutorialServicesTest, TheFullBootReportsMilestones) {
    ServeConfig(
        R"({Tutorials: [{Id: 1, Alias: 'A', Triggers: ['go'], Actions: [{WaitForTime: {SecondsToWait: 42}}]},
                                {Id: 2, Alias: 'DisableNav', Triggers: ['go']}]})");
    player.UseFullBoot();
    player.ReachHub();
    player.Wait(5);
    const BeaconLog log;
    Scripts().Trigger("go", true);
    player.WaitUntil("their end", [] { return !Scripts().IsActive(); }, 50);

    const std::vector<JsonNode> milestones = log.Named("milestone");
    ASSERT_EQ(milestones.size(), 2u);
    EXPECT_THAT(milestones[0].ToString(), testing::Not(testing::HasSubstr("cdur")));
    EXPECT_EQ(milestones[0]["mstid"].Value() + " " + milestones[0]["moment"].Value(), "A started");
    EXPECT_EQ(milestones[1]["moment"].Value() + " " + milestones[1]["cdur"].Value(), "completed 42");
    EXPECT_NEAR(std::stoi(milestones[1]["tdur"].Value()) - std::stoi(milestones[0]["tdur"].Value()), 42.5,
                0.5);
}

TEST_F(TutorialServicesTest, WithTheThrottleOffABattleHasOnlyItsNarrativeAndStillObeysTheDispatcher) {
    player.SetThrottle("TutorialsEnabled", false);
    player.ReachHub();
    TrackLevelIntroNarrative narrative;
    narrative.SetNonLocalizedText("<insert_player_rating> or <insert_player_rating>?");
    Player::Get<DynamicDifficultyController>().SetPlayerAbilityRatingOverride(1234);
    Player::Get<CombatStarter>().EnterCombat(1001, nullptr, &narrative);
    std::vector<std::string> read;
    pupil.OnStep = [&](const Pupil::Step& step) { read.push_back(step.Text); };
    pupil.FollowUntil("the battle", [] { return LawnHand::IsInBattle() && LawnHand::Scene().IsRunning(); });
    player.Wait(8);
    EXPECT_THAT(read, ElementsAre("1234 or 1234?"));
    EXPECT_EQ(Leftovers(), "");

    auto& dispatcher = Player::Get<TutorialMessageDispatcher>();
    dispatcher.AddPlantFood(100);
    player.Frame();
    EXPECT_GT(LawnHand::Context().GuiData->PlantFoodGuiData.PlantFoodMeterValue, 0);
    dispatcher.SilentlyAbandon();
    EXPECT_EQ(LawnHand::Phase(), "FtueSilentlyAbandonCombatState");
}

}  // namespace
}  // namespace Tallow
