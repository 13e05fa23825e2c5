#include <google/protobuf/text_format.h>

#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/board/BoardComponents.h"
#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/input/EditorInputController.h"
#include "client/combat/objects/CombatAssetPreloader.h"
#include "client/combat/presentation/avatars/PickupAvatarViews.h"
#include "client/combat/presentation/avatars/UnitPuppetAvatarView.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/session/CombatAudio.h"
#include "client/combat/session/phases/GameOverState.h"
#include "client/combat/simbridge/GameSimulationSummary.h"
#include "client/content/audio/GameSoundManager.h"
#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/MaterialDefinition.proto.h"
#include "combat/schemas/shared/ResourceBank.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/audio/Recording_testing.h"
#include "engine/core/Scene.h"
#include "engine/render/Renderer.h"
#include "server/ServerContent.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatModifyResourcesMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"

namespace Tallow {

namespace {

struct SimBridge : PlayedBattleTest {
    SimBridge() { player.SetThrottle("EstablishingShots", false); }

    CombatDatabase ReadDatabase() {
        CombatDatabase database;
        database.ParseFromString(std::ranges::find(player.Content().Parts(), "CombatDatabase",
                                                   &GameServer::ServerContent::Part::name)
                                     ->bytes);
        return database;
    }

    static AbilityTimelineGroupDefinition& FindShot(CombatDatabase& database) {
        const auto& shooter = *std::ranges::find(database.Units(), kShooter, &UnitDefinition::Id);
        auto& shot = *std::ranges::find(*database.MutableAbilities(),
                                        shooter.Behaviors()[0].Abilities()[0].Id(), &AbilityDefinition::Id);
        return (*shot.MutableTimelineGroups())[0];
    }

    static bool SeesUnit(int32_t id) {
        return std::ranges::any_of(Context().Puppets->GetAllUnits(),
                                   [&](const UnitPuppet* unit) { return unit->UnitId == id; });
    }
};

TEST_F(SimBridge, ALongFrameIsCappedBeforeTheSpeedMultipliesItAndTicksAreRoundedDown) {
    RequestPractice([](StartCombatConfig& config) { config.SetStageIndex(1); });
    WaitUntilEntered();
    const auto ticksOf = [](float seconds, float speed) {
        const int32_t before = Simulation().CurrentTick();
        Scene().CoreSim().Update(seconds, speed);
        return Simulation().CurrentTick() - before;
    };
    EXPECT_EQ(ticksOf(1.0f / 30, 1), 1);
    EXPECT_EQ(ticksOf(1.0f / 60, 1) + ticksOf(1.0f / 60, 1), 0);
    EXPECT_EQ(ticksOf(1e-7f * 1.5f, 1), 1);
    EXPECT_EQ(ticksOf(0.5f, 2), 8);
}

TEST_F(SimBridge, TheSummaryListsPlantedDugUpAndKilledUnits) {
    EnterPractice();
    Scene().EnterUnlimitedResourcesMode();
    Scene().CoreSim().PlacePlant(kWall, {0, 1});
    Scene().CoreSim().PlacePlant(kShooter, {2, 3});
    Scene().CoreSim().ReclaimPlant(Context().Puppets->GetPlantOnCell(GridCell{0, 1})->InstanceId);
    SpawnZombie(kWalker, {2, 8});
    const auto& summary = Player::Get<GameSimulationSummary>();
    player.WaitUntil("its death", [&] { return summary.ZombiesOnBoard().empty(); }, 60);

    std::vector<BoardUnitEventType> happened;
    for (const BoardUnitEvent& event : summary.GetAllTrackedEventsInSimulationOrder())
        happened.push_back(event.EventType);
    using enum BoardUnitEventType;
    EXPECT_THAT(happened,
                testing::ElementsAre(PlantSpawned, PlantSpawned, PlantShovelled, ZombieSpawned, ZombieDied));
    ASSERT_EQ(summary.PlantsOnBoard().size(), 1u);
    EXPECT_EQ(summary.PlantsOnBoard()[0].Location.PositionGridCell, (GridCell{2, 3}));
    EXPECT_LT(
        summary.GetAllTrackedEventsInSimulationOrder().back().BoardUnit.Location.PositionGridCell.Column, 8);
}

TEST_F(SimBridge, ZombiesWalkOnAfterAWinUntilTheWindowOpens) {
    EnterPractice();
    SpawnZombie(kWalker, {2, 6});
    player.Wait(2);
    const auto place = [] { return Context().Puppets->GetAllUnits().at(0)->Avatar().GetPosition().x; };
    Cheat<CheatWinGameMessage>();
    const float before = place();
    player.Wait(0.7);
    EXPECT_EQ(Phase(), "GameOver");
    EXPECT_LT(place(), before - 0.05f);
}

TEST_F(SimBridge, ZombiesStopBeforeThePlantsAfterALoss) {
    EnterPractice();
    SpawnZombie(kWall, {2, 4});
    SpawnZombie(kWalker, {2, 6});
    player.Wait(1);
    Cheat<CheatLoseGameMessage>();
    player.Wait(10);
    const auto& units = Context().Puppets->GetAllUnits();
    EXPECT_GT(units.at(1)->Avatar().GetPosition().x, units.at(0)->Avatar().GetPosition().x);
}

TEST_F(SimBridge, AZombieThatWasPushedBackIsShownWhereItStands) {
    constexpr int32_t kSockslinger = 208, kBoingfern = 110;
    EnterPractice();
    SpawnZombie(kSockslinger, {2, 5});
    player.Wait(1);
    const UnitPuppet& slinger = *Context().Puppets->GetAllUnits().at(0);
    const auto place = [&] {
        return BoardPositionUtils::SimToWorldPosition(Simulation().GetPosition(slinger.InstanceId));
    };
    const float before = place().x;
    SpawnZombie(kBoingfern, {2, 4});
    player.WaitUntil("the push", [&] { return place().x > before + 1; });
    player.Wait(1);
    EXPECT_NEAR(slinger.Avatar().GetPosition().x, place().x, 1e-3f);
}

TEST_F(SimBridge, FallenSunsLieOnTheGroundOfAHill) {
    player.ReachHub();
    Request(1010);
    WaitUntilRunning();
    std::map<const SunPuppetAvatarView*, Engine::Vector3> lastSeen;
    float highest = 0;
    for (int second = 0; second < 60 && highest == 0; ++second) {
        for (const SunPuppetAvatarView* sun : Engine::Scene::GetAll<SunPuppetAvatarView>()) {
            const Engine::Vector3 place = sun->GetPosition();
            if (std::exchange(lastSeen[sun], place) != place) continue;
            const auto ground =
                BoardPositionUtils::SimToWorldPosition({0,
                                                        Context().InclineMap.GetFloorHeightAtPosition(
                                                            BoardPositionUtils::WorldToSimPosition(place).X),
                                                        0});
            EXPECT_NEAR(place.y, ground.y, 0.2f) << "at " << place.x;
            highest = std::max(highest, ground.y);
        }
        player.Wait(1);
    }
    EXPECT_GT(highest, 0) << "none fell there";
}

TEST_F(SimBridge, TheTripwireStandsUntilTheLastMowerHasRunAndOnlyPlantingRaisesDust) {
    RequestPractice([](StartCombatConfig& config) {
        InstantUsePlantData& mower = *config.GameInitState.MutableInstantDefensePlant();
        mower.SetCurrentCharges(1);
        mower.MutableCurrentInstantUsePlant()->SetEnabled(true);
        mower.MutableCurrentInstantUsePlant()->SetUnitId(124);
    });
    const auto seesDust = [] { return !Engine::Hand::FindAll("vfx.moment.planted").empty(); };
    bool wasDusty = false;
    player.WaitUntil("the battle", [&] {
        wasDusty |= seesDust();
        return IsInBattle() && Phase() == "RunningGame";
    });
    EXPECT_FALSE(wasDusty) << "the mower has come, and waits beside the lawn";
    Scene().EnterUnlimitedResourcesMode();
    Scene().CoreSim().PlacePlant(kWall, {0, 1});
    player.Frame();
    EXPECT_TRUE(seesDust());
    ASSERT_TRUE(Context().Puppets->SmartMowerTripWire);
    SpawnZombie(kWalker, {2, 1});
    player.Wait(1);
    player.SavePicture("battle-tripwire");
    player.WaitUntil("the wire's end", [] { return !Context().Puppets->SmartMowerTripWire; });
    EXPECT_EQ(Context().GuiData->InstantDefensePlantGuiData.Charges, 0);
}

TEST_F(SimBridge, AFedChamomendSpeedsUpNoTumbleburrThatWaitsUnseen) {
    constexpr int32_t kChamomend = 111, kTumbleburr = 124;
    EnterPractice([](StartCombatConfig& config) {
        InstantUsePlantData& mowers = *config.GameInitState.MutableInstantDefensePlant();
        mowers.SetCurrentCharges(1);
        mowers.MutableCurrentInstantUsePlant()->SetEnabled(true);
    });
    SpawnZombie(kChamomend, {2, 2});
    player.Wait(1);
    ASSERT_TRUE(SeesUnit(kTumbleburr));
    Cheat<CheatModifyResourcesMessage>(PLANT_FOOD, 100);
    Cheat<SpendPlantFoodMessage>(Context().Puppets->GetPlantOnCell(GridCell{2, 2})->InstanceId);
    player.Wait(2);
    EXPECT_EQ(Engine::Hand::FindAll("vfx.status.hastened").size(), 1u);
}

TEST_F(SimBridge, AProjectileMaySpawnSunAndUnitsAfterItsPlantIsRemoved) {
    CombatDatabase database = ReadDatabase();
    AbilityTimelineDefinition& timeline = (*FindShot(database).MutableTimelines())[0];
    for (const char* effect : {
             "ModifySun { Delta { Base: 1 } }",
             "SpawnUnits { CloneSelf: true  NumUnits { Min { Base: 1 }  Max { Base: 1 } } }",
             "Explode { TargetPatternId: 1  Actions { Effects { Effect {"
             "  SpawnUnits { UnitId: 205  NumUnits { Min { Base: 1 }  Max { Base: 1 } } } } }"
             "  Effects { Effect { ImpactActions { ActionTypes { LinearProjectile {} } } } } } }",
             "ImpactActions { ActionTypes { LinearProjectile {} } }",
             "ApplyAbility { AbilityId: 22002 }",
         })
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(
            effect, (*timeline.MutableActions())[0].MutableEffects()->Add()->MutableEffect()));
    player.Content().SetPart("CombatDatabase", database.SerializeAsString());

    EnterPractice();
    SpawnZombie(kWalker, {2, 5});
    Scene().CoreSim().PlacePlant(kShooter, {2, 1});
    player.WaitUntil("a shot", [] { return !Engine::Scene::GetAll<ProjectilePuppetAvatarView>().empty(); });
    Scene().CoreSim().ReclaimPlant(Context().Puppets->GetPlantOnCell(GridCell{2, 1})->InstanceId);
    player.WaitUntil("the shards of the shot and of its explosion",
                     [] { return Engine::Scene::GetAll<ProjectilePuppetAvatarView>().size() == 2; });
    player.WaitUntil("its sun", [] { return !Engine::Scene::GetAll<SunPuppetAvatarView>().empty(); });
    player.WaitUntil("both units", [] { return SeesUnit(205) && SeesUnit(231); });
}

TEST_F(SimBridge, AChainAttackMayTargetACell) {
    CombatDatabase database = ReadDatabase();
    AbilityTimelineDefinition& timeline = *FindShot(database).MutableTimelines()->Add();
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(
        R"(TargetDefinition { Targeting: TARGET_TYPE_BOARD_LOCATION  MaxTargets: 1
                              TargetingStrategy { BoardLocation { TargetPatternId: 1 } } }
           ActionType { Chain { MaxHits { Base: 1 } } }
           Actions { Effects { Effect {
               SpawnUnits { UnitId: 205  NumUnits { Min { Base: 1 }  Max { Base: 1 } } } } } })",
        &timeline));
    player.Content().SetPart("CombatDatabase", database.SerializeAsString());

    EnterPractice();
    SpawnZombie(kWalker, {2, 5});
    Scene().CoreSim().PlacePlant(kShooter, {2, 1});
    player.WaitUntil("whom it brings", [] { return SeesUnit(205); });
}

TEST_F(SimBridge, APartyStandsStillWhileOneOfItsGuestsEats) {
    constexpr int32_t kPartyHost = 209;
    const auto countWalking = [] {
        return std::ranges::count_if(Context().Puppets->GetAllUnits(), [](const UnitPuppet* unit) {
            auto& avatar = static_cast<UnitPuppetAvatarView&>(unit->Avatar());
            return avatar.AnimationController().IsInState(PuppetAnimationType::Walk);
        });
    };
    EnterPractice();
    SpawnZombie(kWall, {2, 4});
    SpawnZombie(kPartyHost, {2, 6});
    const UnitPuppet& wall = *Context().Puppets->GetPlantOnCell(GridCell{2, 4});
    player.WaitUntil("the first bite", [&] { return wall.CurrentHealth < wall.MaxHealth; });
    player.Wait(1);
    EXPECT_EQ(countWalking(), 0);
    Scene().CoreSim().ReclaimPlant(wall.InstanceId);
    player.Wait(1);
    EXPECT_EQ(countWalking(), 5);
}

// A base class, so that the speakers are destroyed after the player.
struct Speakers {
    Engine::Audio::RecordingDevice speakers;
};
struct HeardBattle : Speakers, SimBridge {
    static constexpr int32_t kChillingPlant = 109;
};

TEST_F(HeardBattle, AZombieBitesAsOftenInAPuddleAsOnGrassAndTurnsBlueWhenItIsChilled) {
    constexpr int32_t kPuddlePlant = 112;
    EnterPractice();
    SpawnZombie(kPuddlePlant, {2, 2});
    SpawnZombie(kWalker, {2, 3});
    player.Wait(4);
    speakers.events.clear();
    player.Wait(3);
    EXPECT_EQ(std::ranges::count(speakers.events, "walker_bite"), 3);

    SpawnZombie(kChillingPlant, {4, 2});
    SpawnZombie(kWalker, {4, 5});
    player.Wait(2);
    const auto units = Context().Puppets->GetAllUnits();
    const auto chilled = std::ranges::find_if(units, [](const UnitPuppet* unit) {
        return unit->Faction == ZOMBIES &&
               BoardPositionUtils::WorldPositonToGridCell(unit->Avatar().GetPosition()).Row == 4;
    });
    ASSERT_NE(chilled, units.end());
    const Engine::Color tint =
        (*chilled)->Avatar().Object().Find("head")->GetBelow<Engine::SpriteRenderer>()->Color;
    EXPECT_LT(tint.r, tint.b);
}

TEST_F(HeardBattle, AChilledZombieInAPuddleIsHeardToBiteWhenThePlantLosesHealth) {
    constexpr int32_t kPuddle = 130;
    EnterPractice();
    SpawnZombie(kWall, {2, 2});
    SpawnZombie(kChillingPlant, {2, 1});
    SpawnZombie(kPuddle, {2, 3});
    SpawnZombie(kWalker, {2, 3});
    player.Wait(4);
    speakers.events.clear();
    player.WaitUntil("a bite", [&] { return std::ranges::count(speakers.events, "impact_bite") > 0; });
    speakers.events.clear();
    player.Wait(1.2);  // the next bite comes after 1.8 seconds
    EXPECT_EQ(std::ranges::count(speakers.events, "walker_bite"), 0);
}

TEST_F(HeardBattle, EachZombieYawnsOnceAlsoIfAnotherHasCalledIt) {
    constexpr int32_t kLullabard = 211;
    EnterPractice();
    SpawnZombie(kLullabard, {2, 8});
    const auto heard = [&](const char* sound) { return std::ranges::count(speakers.events, sound); };
    player.WaitUntil("a call", [&] { return heard("walker_lullaby") > 0; }, 60);
    player.Wait(2);
    const auto zombies = std::ranges::count(Context().Puppets->GetAllUnits(), ZOMBIES, &UnitPuppet::Faction);
    EXPECT_GT(zombies, 1);
    EXPECT_EQ(heard("walker_yawn"), zombies);
}

TEST_F(HeardBattle, APauseDoesNotMakeAZombieYawnBeforeItComes) {
    Request(1001);
    WaitUntilRunning();
    const auto waits = [] {
        return std::ranges::any_of(Context().Puppets->GetAllUnits(), &UnitPuppet::IsSummoningIn);
    };
    player.WaitUntil("a wave", waits, 120);
    player.PressBack();
    player.WaitFor("resume");
    speakers.events.clear();
    player.Tap("resume");
    player.Wait(0.3);
    ASSERT_TRUE(waits());
    EXPECT_EQ(std::ranges::count(speakers.events, "walker_yawn"), 0);
    player.WaitUntil("a yawn", [&] { return std::ranges::count(speakers.events, "walker_yawn") > 0; });
}

TEST_F(HeardBattle, AHitOnAPillowSoundsLongerThanOnPyjamas) {
    constexpr int32_t kPillow = 203;
    EnterPractice();
    GameSoundManager& sound = Player::Get<GameSoundManager>();
    sound.SetMusicVolume(0);
    sound.PlayTallowAudioEvent(AudioId("crickets_stop"));
    const auto framesOfAHitOn = [&](int32_t unitId) {
        SpawnZombie(unitId, {2, 7});
        player.Wait(3);  // until the yawn has ended
        speakers.TakePeak();
        const UnitPuppet& unit =
            **std::ranges::find(Context().Puppets->GetAllUnits(), UnitId(unitId), &UnitPuppet::UnitId);
        Context().ImpactSoundManager->PlayImpactEvent(IMPACT_TYPE_MELEE, unit.Avatar());
        int frames = 0;
        for (player.Frame(); speakers.TakePeak() > 0; player.Frame())
            ++frames;
        return frames;
    };
    const int pyjamas = framesOfAHitOn(kWalker);
    EXPECT_GT(pyjamas, 0);
    EXPECT_GT(framesOfAHitOn(kPillow), pyjamas);
}

TEST_F(HeardBattle, NothingIsHeardToAppearBeforeTheBattleBegins) {
    using testing::Contains, testing::Not;
    EnterPractice([](StartCombatConfig& config) {
        auto& units = *config.GameInitState.MutablePreSpawnData()->MutableUnits();
        for (auto [unitId, column] : {std::pair{kShooter, 1}, {kWalker, 7}}) {
            PreSpawnUnitInstance& unit = *units.Add();
            unit.SetUnitId(unitId);
            unit.SetColumn(column);
        }
        config.GameInitState.MutableResources()->SetFirstFallingSunDelayInMs(2000);
    });
    for (const char* sound : {"plant_spring_up", "walker_yawn", "sun_appears"})
        EXPECT_THAT(speakers.events, Not(Contains(sound)));

    Scene().CoreSim().PlacePlant(kShooter, {2, 1});
    SpawnZombie(kWalker, {2, 7});
    player.Wait(3);
    for (const char* sound : {"plant_spring_up", "walker_yawn", "sun_appears"})
        EXPECT_THAT(speakers.events, Contains(sound));
}

TEST_F(HeardBattle, APlantIsHeardAlsoIfItIsPlantedDuringTheCountdown) {
    RequestPractice();
    player.WaitUntil("the battle", IsInBattle);
    WaitForPhase("StageDescription");
    Scene().CoreSim().PlacePlant(kShooter, {2, 1});
    player.Wait(0.5);
    EXPECT_THAT(speakers.events, testing::Contains("plant_spring_up"));
}

TEST_F(SimBridge, AfterAPreloadTheNumberKeysSelectPacketsAndTheLastStageIsCelebrated) {
    player.ReachHub();
    Player::Get<CombatAssetPreloader>().StartPreloading();
    player.Wait(1);
    RequestPractice([](StartCombatConfig& config) { config.SetStageIndex(1); });
    WaitUntilEntered();
    EditorInputController keys(Context());
    keys.StartListening();
    player.Hand().PressKey(Engine::Key::Digit3);
    EXPECT_EQ(InputMode(), "NoSelection");
    player.Hand().PressKey(Engine::Key::Digit2);
    EXPECT_EQ(InputMode(), "LoadoutUnitSelected");

    struct Listener : Larkhill::Object {
        void Hear() { hasHeard = true; }
        bool hasHeard = false;
    } end;
    CelebrationMomentState celebration(Scene());
    Subscribe<&Listener::Hear>(celebration.OnCompletedEvent, &end);
    celebration.SetEndCombatCause(EndCombatCause::Won);
    celebration.Enter();
    EXPECT_TRUE(Context().GuiData->CombatStateGuiData.IsCelebrationMoment);
    player.WaitUntil("its end", [&] { return end.hasHeard; });
    celebration.Exit();
    EXPECT_FALSE(Context().GuiData->CombatStateGuiData.IsCelebrationMoment);
}

}  // namespace

}  // namespace Tallow
