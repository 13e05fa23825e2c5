#include "sim/core/targeting/TargetSetter.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "sim/core/targeting/VisibleTargetEvaluator.h"
#include "sim/core/units/Unit_testing.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/AttackedComponent.proto.h"
#include "simcore/components/GridCellComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

// Units are one tile wide. They are named a, b, c and so on, in the order in which they are spawned.
class Targeting : public UnitTest {
  protected:
    static constexpr int32_t kPlant = 0, kDearPlant = 1, kZombie = 2, kRock = 3;

    Targeting() {
        const std::string hitbox = "Hitbox { WidthInCentigrids: 100  BreadthInCentigrids: 80 }";
        Define({"Faction: PLANTS  UnitProperties { Plant {} }" + hitbox,
                "Faction: PLANTS  UnitProperties { Plant { TargetPriority: 5 } }" + hitbox,
                "Faction: ZOMBIES  UnitProperties { Zombie {} }" + hitbox,
                "Faction: ZOMBIES  UnitProperties { Obstacle {} }" + hitbox});
        SetPatterns(R"(
            TargetPatterns { Id: 1  TargetAreas { PositionInCentigrids { Z: -50 } SizeInCentigrids { X: 900 Z: 100 } } }
            TargetPatterns { Id: 2  TargetAreas { SizeInCentigrids { X: 900 } } TargetAreas { SizeInCentigrids { X: 300 } } }
            TargetPatterns { Id: 3  TargetAreas { PositionInCentigrids { X: -100 Z: -100 } SizeInCentigrids { X: 200 Z: 200 } } }
        )");
        context.Parameters.UnitDetectionXMax = 92000;
    }

    void SetPatterns(const char* text) {
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &_patterns));
        context.TargetPatternDatabase.SetPatterns(_patterns.TargetPatterns());
    }

    GameEntity& Add(int32_t id, int32_t x, int32_t lane = 2) {
        GameEntity& unit =
            Spawn({.Id = id, .Position = {x, 0, lane * 10000 + 5000}, .UseExactPosition = true});
        _names[IdOf(unit)] = static_cast<char>('a' + _names.size());
        return unit;
    }

    // Takes a TargetingDefinition as text, such as Targeting: TARGET_TYPE_ENEMIES MaxTargets: 1.
    static TargetingDefinition Parse(const std::string& text) {
        TargetingDefinition targeting;
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &targeting)) << text;
        return targeting;
    }

    std::string Choose(const GameEntity& source, const std::string& targeting) {
        TargetIds targets;
        TargetSetter::SetTargets(context, targets, source, Parse(targeting));
        return NamesOf(targets);
    }

    std::string NamesOf(const TargetIds& targets) {
        std::string names;
        for (int32_t id : targets)
            names += _names.at(id);
        return names;
    }

  private:
    TargetPatternDefinitionList _patterns;
    std::map<int32_t, char> _names;
};

const std::string kInOrder = "Priority: TARGET_PRIORITIZE_ANY  MaxTargets: 99 ";
const std::string kEnemies = kInOrder + "Targeting: TARGET_TYPE_ENEMIES ";
const std::string kAllEnemies = "Targeting: TARGET_TYPE_ENEMIES  TargetingStrategy { AllUnits {} } ";

TEST_F(Targeting, FindsUnitsWithinReach) {
    GameEntity& a = Add(kPlant, 25000);
    Add(kZombie, 45000);     // b
    Add(kZombie, 75000);     // c
    Add(kZombie, 45000, 3);  // d
    Add(kZombie, 97000);     // e, which can just be seen
    Add(kZombie, 97001);     // f, which is too far away to be seen

    const std::pair<const char*, const char*> cases[] = {
        {"AllUnits {}", "bcdef"},
        {"Lane { Lanes { ForwardDistanceInCentrids: 150 } }", "b"},
        {"Lane { Lanes { ForwardDistanceInCentrids: 149 } }", ""},
        {"Lane { Lanes { BackwardDistanceInCentrids: 900 } }", ""},
        {"Lane { Lanes { Lane: 1 ForwardDistanceInCentrids: 900 } Lanes { ForwardDistanceInCentrids: 900 } }",
         "dbce"},
        {"Lane { Lanes { Lane: 3 ForwardDistanceInCentrids: 900 } Lanes { Lane: -3 } }", ""},
        {"TargetPattern { TargetPatternId: 1 }", "bce"},
        {"TargetPattern { TargetPatternId: 1 IncludeOutOfBoundsTargets: true }", "bcef"},
        {"TargetPattern { TargetPatternId: 2 }", "bceb"},
        {"TargetPattern { TargetPatternId: 99 }", ""},
        {"", ""},
    };
    for (const auto& [strategy, targets] : cases)
        EXPECT_EQ(Choose(a, kEnemies + "TargetingStrategy { " + strategy + " }"), targets) << strategy;
}

TEST_F(Targeting, FollowsTheOrientationOfTheUnit) {
    Add(kPlant, 25000);
    GameEntity& b = Add(kZombie, 45000);
    Add(kPlant, 65000);
    for (const char* strategy :
         {"Lane { Lanes { ForwardDistanceInCentrids: 900 } }", "TargetPattern { TargetPatternId: 1 }"})
        EXPECT_EQ(Choose(b, kEnemies + "TargetingStrategy { " + strategy + " }"), "a") << strategy;
}

TEST_F(Targeting, FindsSomeTargetsWithoutASearch) {
    GameEntity& a = Add(kPlant, 25000);
    GameEntity& b = Add(kZombie, 99000);
    EXPECT_EQ(Choose(a, "Targeting: TARGET_TYPE_SELF"), "a") << "even if MaxTargets is 0";
    EXPECT_EQ(Choose(b, "Targeting: TARGET_TYPE_PUSHEE"), "");
    b.Add<PusherComponent>().SetPusheeId(IdOf(a));
    EXPECT_EQ(Choose(b, "Targeting: TARGET_TYPE_PUSHEE"), "a");

    const std::string attacker =
        "Targeting: TARGET_TYPE_ATTACKER  MaxTargets: 1  TargetingStrategy { TargetPattern { "
        "TargetPatternId: 1 } }";
    EXPECT_EQ(Choose(a, attacker), "");
    a.Add<AttackedComponent>().SetAttackerId(IdOf(b));
    EXPECT_EQ(Choose(a, attacker), "b") << "even if it is too far away to be seen";
}

TEST_F(Targeting, LeavesOutUnitsThatAreImmuneOrDoNotMeetTheCriteria) {
    GameEntity& a = Add(kPlant, 25000);
    GameEntity& b = Add(kZombie, 45000);
    GameEntity& c = Add(kZombie, 45000);
    GameEntity& d = Add(kRock, 45000);
    b.Get<UnitTagsComponent>().MutableTags()->Add(7);
    c.Get<PositionComponent>().SetY(100);
    d.Get<OrientationComponent>().SetValue(DIRECTION_TYPE_RIGHT);
    d.Add<TargetingImmunityComponent>().MutableTags()->Add(4);

    const std::pair<const char*, const char*> cases[] = {
        {"", "bcd"},
        {"Tags: [4]", "bc"},
        {"TargetCriteria { MustBeAlive {} }", "bcd"},
        {"TargetCriteria { Tags { Tags: [7, 8] MustHaveTags: true } }", "b"},
        {"TargetCriteria { Tags { Tags: [7, 8] } }", "cd"},
        {"TargetCriteria { Tags { MustHaveTags: true } }", ""},
        {"TargetCriteria { SpecificUnit { UnitId: 3 } }", "d"},
        {"TargetCriteria { ElevationCompareToSelf {} }", "bd"},
        {"TargetCriteria { ElevationCompareToSelf { Comparison: COMPARISON_GREATER_OR_EQUAL } }", "bcd"},
        {"TargetCriteria { Direction { Direction: DIRECTION_TYPE_LEFT } }", "bc"},
        {"TargetCriteria { DirectionCompareToSelf { Comparison: BOOL_COMPARISON_EQUAL } }", "d"},
        {"TargetCriteria { DirectionCompareToSelf {} }", "bc"},
        {"TargetCriteria { Tags {} } TargetCriteria {}", ""},
    };
    for (const auto& [criteria, targets] : cases)
        EXPECT_EQ(Choose(a, kAllEnemies + kInOrder + criteria), targets) << criteria;
    EXPECT_EQ(Choose(a,
                     "Targeting: TARGET_TYPE_ALLIES  MaxTargets: 9  TargetingStrategy { AllUnits {} }"
                     "TargetCriteria { NotSelf {} }"),
              "");
}

TEST_F(Targeting, SortsByPriority) {
    GameEntity& a = Add(kZombie, 50000);
    Add(kPlant, 20000);         // b
    Add(kPlant, 60000);         // c
    Add(kDearPlant, 40000, 4);  // d: along X, as far from unit a as unit c is
    Add(kDearPlant, 60000, 3);  // e
    const std::pair<TargetPriority, const char*> cases[] = {
        {TARGET_PRIORITIZE_ANY, "bcde"},
        {TARGET_PRIORITIZE_FURTHEST_FROM_HOUSE, "ecdb"},
        {TARGET_PRIORITIZE_CLOSEST_TO_HOUSE, "bdce"},
    };
    for (const auto& [priority, targets] : cases)
        EXPECT_EQ(Choose(a, kAllEnemies + "MaxTargets: 99  Priority: " + TargetPriority_Name(priority)),
                  targets);

    const std::string closest = Choose(a, kAllEnemies + "MaxTargets: 99");
    EXPECT_EQ(closest.substr(2), "cb") << "only the distance along X counts";

    GameEntity& f = Add(kPlant, 10000);
    Add(kZombie, 20000);  // g
    Add(kRock, 80000);    // h
    EXPECT_EQ(Choose(f, kAllEnemies + "MaxTargets: 99  Priority: TARGET_PRIORITIZE_OBSTACLE").front(), 'h');
    EXPECT_EQ(Choose(f, kAllEnemies + "MaxTargets: 99  Priority: TARGET_PRIORITIZE_UNIT").back(), 'h');
}

// Also checks how many random numbers are drawn, because replays depend on it.
TEST_F(Targeting, IsLimitedToTheMaximumNumber) {
    GameEntity& a = Add(kPlant, 25000);
    for (int32_t x : {45000, 55000, 65000})
        Add(kZombie, x);
    struct {
        std::string Targeting;
        size_t Count;
        uint64_t Draws;
    } cases[] = {
        {"MaxTargets: 2", 2, 0},
        {"MaxTargets: 0", 0, 0},
        {"MaxTargets: 2  Priority: TARGET_PRIORITIZE_RANDOM", 2, 3},
        {"UseMinMaxTargets: true  MinMaxTargets { Min { Base: 2 } Max { Base: 2 } }", 2, 0},
        {"UseMinMaxTargets: true  MinMaxTargets { Min { Base: 4 } Max { Base: 9 } }", 3, 1},
        {"UseMinMaxTargets: true  MinMaxTargets { Max { Base: 9 } }  TargetCriteria {}", 0, 1},
    };
    for (const auto& each : cases) {
        const uint64_t before = context.Rng.CallCount();
        EXPECT_EQ(Choose(a, kAllEnemies + each.Targeting).size(), each.Count) << each.Targeting;
        EXPECT_EQ(context.Rng.CallCount() - before, each.Draws) << each.Targeting;
    }
}

TEST_F(Targeting, KeepsLockedTargetsAsLongAsTheyAreValid) {
    AbilityDefinition definition;
    *definition.MutableTargetDefinition() = Parse(
        kEnemies + "IsLockedToTargets: true  TargetingStrategy { TargetPattern { TargetPatternId: 1 } }");
    AbilityTimelineDefinition timeline;
    timeline.SetInheritTriggerTargeting(true);
    GameEntity& ability = context.SimObjects.CreateSimObject();
    ability.AbilityDefinition = &definition;
    ability.UnitEntity = &Add(kPlant, 25000);
    ability.Add<TargetsComponent>();
    GameEntity& b = Add(kZombie, 45000);
    Add(kZombie, 55000);  // c

    EXPECT_EQ(NamesOf(TargetSetter::ChooseTargets(context, ability, timeline)), "") << "there was no target";
    TargetSetter::SetTargets(context, ability, definition.TargetDefinition());
    Add(kZombie, 65000);  // d
    EXPECT_EQ(NamesOf(TargetSetter::ChooseTargets(context, ability, timeline)), "bc");
    b.Get<PositionComponent>().SetX(10000);
    EXPECT_EQ(NamesOf(TargetSetter::ChooseTargets(context, ability, timeline)), "c");
}

TEST_F(Targeting, FindsCellsOfTheBoard) {
    GameEntity& plant = Add(kPlant, 15000, 0);
    context.GridCells.AddUnitFromPosition(plant);
    const std::pair<const char*, const char*> cases[] = {
        // The area reaches from the middle of the cell behind the plant to the middle of the cell ahead.
        {"", "00 01 02 10 11 12"},
        {"TargetType: SPAWN_TARGET_CELLS_WITH_PLANTS", "01"},
        {"TargetType: SPAWN_TARGET_VACANT_CELL", "00 02 10 11 12"},
        {"TargetType: SPAWN_TARGET_CELLS_WITH_ZOMBIES", ""},
        {"TargetType: SPAWN_TARGET_CELLS_WITH_ZOMBIES FallbackBehaviour: "
         "FALLBACK_PICK_RANDOM_FROM_TARGET_AREA",
         "00 01 02 10 11 12"},
        {"ColumnLocality: TARGET_RELATIVE_TO_BOARD_ORIGIN", "00 10"},
        {"ColumnLocality: TARGET_RELATIVE_TO_BOARD_ORIGIN ShiftOutOfColumnBoundsLocationsIn: true",
         "00 01 10 11"},
        {"RowLocality: TARGET_RELATIVE_TO_BOARD_ORIGIN", "00 01 02"},
        {"ShiftOutOfRowBoundsLocatonsIn: true", "00 01 02 10 11 12"},
    };
    for (const auto& [strategy, cells] : cases) {
        TargetIds targets;
        TargetSetter::SetTargets(context, targets, plant,
                                 Parse(kInOrder +
                                       "Targeting: TARGET_TYPE_BOARD_LOCATION TargetingStrategy { "
                                       "BoardLocation { TargetPatternId: 3 " +
                                       std::string(strategy) + " } }"));
        std::string found;
        for (int32_t id : targets) {
            const GridCell cell = BoardUtil::GetCellAt(
                Position::FromComponent(context.SimObjects.FindSimObject(id)->Get<PositionComponent>()));
            found += (found.empty() ? "" : " ") + std::to_string(cell.Row) + std::to_string(cell.Column);
        }
        EXPECT_EQ(found, cells) << strategy;
    }
}

TEST_F(Targeting, KnowsWhetherThereIsAVisibleTarget) {
    AbilityDefinition definition;
    GameEntity& ability = context.SimObjects.CreateSimObject();
    ability.AbilityDefinition = &definition;
    ability.UnitEntity = &Add(kPlant, 25000);
    ability.Add<TargetsComponent>();
    Add(kZombie, 97001);  // too far away to be seen

    const std::string pattern =
        "TargetingStrategy { TargetPattern { TargetPatternId: 1 IncludeOutOfBoundsTargets: ";
    const std::pair<std::string, bool> cases[] = {
        {"Targeting: TARGET_TYPE_SELF", true},
        {"Targeting: TARGET_TYPE_FACTIONLESS_UNITS  TargetingStrategy { AllUnits {} }", false},
        {kAllEnemies, false},
        {kEnemies + pattern + "false } }", false},
        {kEnemies + pattern + "true } }", true},
        {kEnemies + pattern + "true } } TargetCriteria {}", false},
        {"Targeting: TARGET_TYPE_BOARD_LOCATION  TargetingStrategy { BoardLocation { TargetPatternId: 3 } }",
         true},
    };
    for (const auto& [targeting, hasTarget] : cases) {
        *definition.MutableTargetDefinition() = Parse(targeting);
        EXPECT_EQ(VisibleTargetEvaluator::HasVisibleTarget(context, ability), hasTarget) << targeting;
    }

    *definition.MutableTargetDefinition() = Parse(kEnemies + pattern + "true } }");
    EXPECT_TRUE(VisibleTargetEvaluator::CheckVisibleTargetAndTrackLocation(context, ability));
    EXPECT_EQ(ability.Get<TargetsComponent>().LastTargetX(), 97001);
    EXPECT_EQ(ability.Get<TargetsComponent>().LastTargetZ(), 25000);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
