/*
 * Plays battles between units with random abilities and checks after each tick that occupied cells
 * have a rightful occupant. The constructor defines six kinds of unit; DefineRandomAbility parses
 * a skeleton from text, then Fill and FillField call each other along the protobuf descriptors to
 * put random content into its effects. All draws come from one generator, so adding or moving a
 * draw changes what the later ones yield for the same seed.
 */
#include <google/protobuf/descriptor.pb.h>
#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/ActionTypeDefinition.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/Range.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

#include "sim/core/battle/Battle_testing.h"
#include "sim/core/board/GridCellCollection.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/runtime/GameComponentsLookup.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/SimObjects.h"

namespace TallowSimCoreLib::Game {

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

// Units with random abilities: any effects, with any values, on any targets.
class RandomAbilitiesTest : public BattleTest, public testing::WithParamInterface<int> {
  protected:
    // Ids follow the order of the definitions in the constructor: 1 is the obstacle, 2 and 3 are
    // plants, 4 to 6 are zombies. The pusher, the formation and the test's spawns rely on this
    // order.
    static constexpr int32_t kKindsOfUnit = 6;

    RandomAbilitiesTest() {
        init.MutableGameDefinition()->MutableGameModeConfig()->SetDisableLoseByZombieReachingHouse(true);
        DefinePattern(100);
        const std::string tough = R"(CustomData { key: "Health" value { Values: 300 } })";
        std::vector<std::string> behaviors(kKindsOfUnit);
        for (std::string& behavior : behaviors) {
            behavior = tough + " Behaviors {";
            // Abilities 0 and 1 have the trigger ON_ACTION and the behavior types 0 and 1. Ability
            // 2 has a random trigger and type 0 again.
            for (int i = 0; i < 3; ++i)
                behavior +=
                    " Abilities { Type: DEFAULT_ABILITY_TYPE  BehaviorType: " + std::to_string(i % 2) +
                    " CanActivateOnInactiveUnit: " + std::to_string(_dice.Next(2)) +
                    " Id: " + std::to_string(DefineRandomAbility(i < 2)) + " }";
            behavior += " }";
        }
        DefineUnit("Faction: ZOMBIES  UnitProperties { Obstacle { OccupiesCell: true } }" + behaviors[0]);
        DefinePlant(behaviors[1]);
        DefinePlant(behaviors[2] + " Hitbox { WidthInCentigrids: 180 }");
        DefineZombie(behaviors[3] + kWalks);
        DefineZombie(behaviors[4] + kWalks +
                     "Attributes { ObstaclePusher { ObstacleId: 1  DistanceXFromUnitInCg: 60  "
                     "StayAttachedWhenBounced: true } }");
        DefineZombie(behaviors[5] + kWalks +
                     "Attributes { UnitFormation { UnitId: 4  NumUnits { Base: 3 } DistanceXFromUnitInCg: 50 "
                     " DistanceZFromUnitInCg: 100 } }");
    }

    // Checks that every unit that occupies a cell stands on this cell or is on its way to it.
    void CheckOccupants() {
        // A cell can be held under InvalidId for a unit that is still on its way. Such an occupant
        // passes only while some entity has a predicted position or occupancy; which cell that
        // entity is heading for isn't compared.
        const bool isAnybodyComing =
            !context.GetGroup(AnyOf<PredictedPositionComponent, PredictedGridCellOccupancyComponent>())
                 .IsEmpty();
        for (GridCell cell :
             UnitGridCellArea{.Right = BoardUtil::NumCols - 1, .Top = BoardUtil::NumRows - 1}) {
            for (const CellOccupant& occupant : context.GridCells.GetOccupantIdsAt(cell)) {
                const GameEntity* unit = context.SimObjects.FindSimObject(occupant.InstanceId);
                ASSERT_TRUE(unit != nullptr
                                ? UnitGridCellArea::CreateTrueLogicalAreaFromUnit(*unit).Contains(cell)
                                : occupant.InstanceId == InstanceId::InvalidId && isAnybodyComing)
                    << occupant.InstanceId << " on " << cell.ToString() << " in tick "
                    << context.CurrentTick();
            }
        }
    }

  private:
    int32_t DefineRandomAbility(bool isActive) {
        // The upper bound of Next is exclusive, so the + 1 keeps the last trigger and the last
        // target type in the draw.
        const int32_t trigger = isActive ? ON_ACTION : _dice.Next(ON_TAKE_DAMAGE, ON_MANUAL_ACTIVATE + 1);
        const int32_t targeting = _dice.Next(TARGET_TYPE_SELF, TARGET_TYPE_FACTIONLESS_UNITS + 1);
        AbilityDefinition ability;
        // The drawn target type may fall into a gap of the enum; TARGET_TYPE_ENEMIES then takes
        // its place.
        Parse(AbilityText{.Trigger = "Trigger: " + std::to_string(trigger),
                          .Targeting = "MaxTargets: 2  Priority: TARGET_PRIORITIZE_RANDOM  Targeting: " +
                                       std::to_string(TargetType_IsValid(targeting) ? targeting
                                                                                    : TARGET_TYPE_ENEMIES) +
                                       (targeting == TARGET_TYPE_BOARD_LOCATION
                                            ? " TargetingStrategy { BoardLocation { TargetPatternId: 1 } }"
                                            : " TargetingStrategy { AllUnits {} }"),
                          .Actions = "Actions {}",
                          .IntervalInMs = _dice.Next(2) * 200,
                          .More = "Cooldown { CooldownInMs { Min { Base: 300 } Max { Base: 1500 } } }"}
                  .ToString(),
              ability);
        AbilityTimelineDefinition& timeline = (*(*ability.MutableTimelineGroups())[0].MutableTimelines())[0];
        if (_dice.Next(2) == 0) Fill(*timeline.MutableActionType(), false);
        for (int i = 0; i < 3; ++i)
            Fill(*(*timeline.MutableActions())[0].MutableEffects()->Add()->MutableEffect(), false);
        return DefineAbility(ability.DebugString());
    }

    // TargetPatternId must be tested first, because it also ends in Id, but 1 is the pattern that
    // the constructor defines. Other ids and tags get 1 to 6, the range of the test's own units.
    // In the remaining list 2 stands twice among eight numbers, so it comes up in one draw of
    // four.
    int32_t ChooseNumber(const std::string& field) {
        if (field == "TargetPatternId") return 1;
        if (field.ends_with("Id") || field == "Tag") return _dice.Next(1, kKindsOfUnit + 1);
        constexpr int32_t kNumbers[] = {0, 1, 2, 2, 40, 100, 250, 400};
        return kNumbers[_dice.Next(std::size(kNumbers))];
    }

    // If the message has a oneof, sets at most one member of the first one and leaves all other
    // fields alone. Otherwise passes each field to FillField. isNested is true for everything
    // below a field named Actions.
    void Fill(Message& message, bool isNested) {
        const auto& type = *message.GetDescriptor();
        if (type.oneof_decl_count() > 0) {
            const auto& kinds = *type.oneof_decl(0);
            const FieldDescriptor& kind = *kinds.field(_dice.Next(kinds.field_count()));
            // This ends the recursion: an outer effect may contain Actions, but an effect inside
            // them that would need Actions of its own stays unset. message_type() is null for
            // scalars, so members of a nested oneof have to be messages.
            const bool setsItselfOff = isNested && kind.message_type()->FindFieldByName("Actions") != nullptr;
            if (!setsItselfOff) FillField(message, kind, isNested);
            return;
        }
        for (int i = 0; i < type.field_count(); ++i)
            FillField(message, *type.field(i), isNested);
    }

    void FillField(Message& message, const FieldDescriptor& field, bool isNested) {
        const auto& reflection = *message.GetReflection();
        const std::string& name = field.name();
        if (field.options().deprecated() || name == "IsScaled" || name == "Constraints") return;
        // Fixes such counts at one. This must come before the general branch for messages, which
        // would draw numbers up to 400 for them.
        if (name.starts_with("Num") && field.message_type() == ScalableRange::descriptor())
            return Parse("Min { Base: 1 } Max { Base: 1 }", *reflection.MutableMessage(&message, &field));

        if (field.message_type() != nullptr)
            return Fill(field.is_repeated() ? *reflection.AddMessage(&message, &field)
                                            : *reflection.MutableMessage(&message, &field),
                        isNested || name == "Actions");
        // Repeated messages got one element above; repeated scalars stay empty.
        if (field.is_repeated()) return;
        if (field.type() == FieldDescriptor::TYPE_BOOL)
            reflection.SetBool(&message, &field, _dice.Next(2) == 0);
        if (field.type() == FieldDescriptor::TYPE_INT32)
            reflection.SetInt32(&message, &field, ChooseNumber(name));
        if (field.type() != FieldDescriptor::TYPE_ENUM) return;

        // Draws an index rather than a number, because enum numbers can have gaps. A stat that no
        // component holds is replaced by STUN_STAT.
        const auto& values = *field.enum_type();
        const int32_t value = values.value(_dice.Next(values.value_count()))->number();
        const bool isHeldByNobody = &values == StatType_descriptor() &&
                                    GameComponentsLookup::FindByStat(static_cast<StatType>(value)) < 0;
        reflection.SetEnumValue(&message, &field, isHeldByNobody ? STUN_STAT : value);
    }

    // Doubles the test's parameter, because the generator ignores the lowest bit of a seed.
    MtRandom _dice{2 * static_cast<uint64_t>(GetParam())};
};

TEST_P(RandomAbilitiesTest, NothingThrowsAndNoCellStaysOccupiedWithoutAUnit) {
    // Row 0 gets plant 2 in column 1 against zombie 4 in column 7, row 1 gets plant 3 in column 2
    // against zombie 5, and so on.
    for (int32_t row = 0; row < BoardUtil::NumRows; ++row) {
        Spawn(2 + row % 2, {row, 1 + row});
        Spawn(4 + row % 3, {row, 7});
    }
    const Group& objects = context.GetGroup(AllOf<SimObjectComponent>());
    // Random effects can multiply the objects, so a seed also ends at 1000 of them. CheckOccupants
    // returns at its first failed assertion, and HasFailure then stops the loop.
    for (int tick = 0; tick < 150 && objects.Count() < 1000 && !HasFailure(); ++tick) {
        Run();
        CheckOccupants();
    }
}

// The end of Range is exclusive: the parameters 0 to 39 give the seeds 0, 2, 4 and so on up to 78.
INSTANTIATE_TEST_SUITE_P(Seeds, RandomAbilitiesTest, testing::Range(0, 40));

}  // namespace

}  // namespace TallowSimCoreLib::Game
