/*
 * Tests entities, the groups that track them by component, unique components, unit matchers and
 * the component table. Most group tests write the members down as letters, where A is the entity
 * with creation index 0, so one string shows both membership and order. The fixture asks for its
 * group before any entity exists, so that group has to follow each later change. The last test
 * compares the table with the options on the protobuf messages.
 */
#include "sim/core/runtime/EntityContext.h"

#include <google/protobuf/descriptor.pb.h>
#include <gtest/gtest.h>

#include <string>

#include "sim/core/runtime/AllComponents.h"
#include "sim/core/runtime/GameMatcher.h"
#include "simcore/MessageOptions.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

std::string Walk(Group& group) {
    std::string order;
    for (GameEntity& entity : group)
        order += static_cast<char>('A' + entity.CreationIndex());
    return order;
}

class Groups : public testing::Test {
  protected:
    GameEntity& AddUnit() {
        GameEntity& entity = _context.CreateEntity();
        entity.Add<UnitComponent>();
        return entity;
    }

    // Must be declared before _units, because members are initialised in order of declaration and
    // _units is fetched from this context.
    EntityContext _context;
    Group& _units = _context.GetGroup(AllOf<UnitComponent>());
};

// E takes the place of C, the latest gap, then F takes the place of B, and G finds no gap and goes
// to the end.
TEST_F(Groups, AddANewMemberInTheLatestGap) {
    GameEntity* abcd[] = {&AddUnit(), &AddUnit(), &AddUnit(), &AddUnit()};
    _context.DestroyEntity(*abcd[1]);
    abcd[2]->Remove<UnitComponent>();
    for (int i = 0; i < 3; ++i)
        AddUnit();
    EXPECT_EQ(Walk(_units), "AFEDG");

    // Removes the component from each member while the loop over the same group is still running.
    // If the five gaps were kept, the next units would fill them from the latest backwards and the
    // walk would give JIH.
    for (GameEntity& unit : _units)
        unit.Remove<UnitComponent>();
    for (int i = 0; i < 3; ++i)
        AddUnit();
    EXPECT_EQ(Walk(_units), "HIJ") << "an emptied group has no gaps";
}

TEST_F(Groups, DoNotChangeForALoopThatHasBegun) {
    GameEntity& a = AddUnit();
    GameEntity& b = AddUnit();
    GameEntity& c = AddUnit();
    std::string visited, nested;
    for (GameEntity& unit : _units) {
        visited += static_cast<char>('A' + unit.CreationIndex());
        // The changes below must happen once, on the visit to A. On the visit to B a second Remove
        // would throw, because the component is already gone.
        if (&unit != &a) continue;
        b.Remove<UnitComponent>();  // no longer a member, but still visited
        _context.DestroyEntity(c);  // not visited, because it is destroyed
        AddUnit();                  // a member now, but not visited by the outer loop
        // A loop that begins now sees the changes at once: B and C are gone, and D is a member.
        nested = Walk(_units);
    }
    EXPECT_EQ(visited, "AB");
    EXPECT_EQ(nested, "AD");
    EXPECT_EQ(Walk(_units), "AD");
}

// The second unit is B and the third is C, though C lies in the memory that A had. A group filled
// in order of memory could give CB.
TEST_F(Groups, CreatedLateHoldAllLivingEntitiesInOrderOfCreation) {
    GameEntity& a = AddUnit();
    AddUnit();
    _context.DestroyEntity(a);
    _context.ReuseDestroyedEntities();
    AddUnit();  // uses the memory of the first entity
    for (GameEntity& unit : _units)
        unit.Add<PositionComponent>();
    EXPECT_EQ(Walk(_context.GetGroup(AllOf<UnitComponent, PositionComponent>())), "BC");
    // Asking again with an equal matcher gives the same group object, not a copy.
    EXPECT_EQ(&_context.GetGroup(AllOf<UnitComponent>()), &_units);
}

TEST(GameEntity, AddsComponentsWithFieldsAtTheirDefaults) {
    EntityContext context;
    GameEntity& entity = context.CreateEntity();
    PositionComponent& old = entity.Add<PositionComponent>();
    old.SetX(5);
    EXPECT_THROW(entity.Add<PositionComponent>(), std::logic_error);

    // Replace starts from the defaults and carries nothing over, so X is 0 and not 5.
    PositionComponent& replaced = entity.Replace<PositionComponent>();
    EXPECT_EQ(replaced.X(), 0);
    EXPECT_EQ(old.X(), 5) << "the old component stays readable until it is used again";
    EXPECT_EQ(context.CreateEntity().Add<PositionComponent>().X(), 0);

    entity.Remove<PositionComponent>();
    // Find reports a missing component with null, whereas Get and Remove throw.
    EXPECT_EQ(entity.Find<PositionComponent>(), nullptr);
    EXPECT_THROW(entity.Get<PositionComponent>(), std::logic_error);
    EXPECT_THROW(entity.Remove<PositionComponent>(), std::logic_error);
    context.DestroyEntity(entity);
    EXPECT_THROW(entity.Add<PositionComponent>(), std::logic_error);
}

TEST(UniqueComponents, ExistOnAtMostOneEntity) {
    EntityContext context;
    EXPECT_EQ(context.FindUnique<TickComponent>(), nullptr);
    context.ReplaceUnique<TickComponent>().SetCurrentTick(5);
    // The second call puts a fresh component on the same entity. The tick of 5 is therefore lost,
    // and only one creation index has been used.
    context.ReplaceUnique<TickComponent>().SetTotalRunningTicks(8);
    EXPECT_EQ(context.Unique<TickComponent>().CurrentTick(), 0);
    EXPECT_EQ(context.NextCreationIndex(), 1);
    // SetUnique refuses to overwrite, unlike ReplaceUnique.
    EXPECT_THROW(context.SetUnique<TickComponent>(), std::logic_error);

    context.SetUniqueMark<WaitingOnInputComponent>(true);
    // Setting a mark that is already set creates no second entity, so the next index moves from 1
    // to 2 and not to 3.
    context.SetUniqueMark<WaitingOnInputComponent>(true);
    EXPECT_EQ(context.NextCreationIndex(), 2);
    context.SetUniqueMark<WaitingOnInputComponent>(false);
    EXPECT_FALSE(context.HasUnique<WaitingOnInputComponent>());
}

TEST(GameMatcher, PutsEachUnitIntoOneStateOfBehaviour) {
    EntityContext context;
    GameEntity& unit = context.CreateEntity();
    unit.Add<UnitComponent>();
    // Gives one letter for each matcher that fits, so overlapping states show up as several
    // letters.
    auto states = [&] {
        std::string all;
        for (auto [name, matcher] : {std::pair{'I', GameMatcher::InactiveUnit},
                                     {'A', GameMatcher::ActiveUnit},
                                     {'R', GameMatcher::ActiveRandomAbilityUnit},
                                     {'F', GameMatcher::ActiveForceAbilityUnit},
                                     {'S', GameMatcher::StunnedUnit}})
            if (matcher.Matches(unit.Components())) all += name;
        return all;
    };
    EXPECT_EQ(states(), "A");
    unit.Set<RandomAbilityBehaviorComponent>();
    EXPECT_EQ(states(), "R");
    // The random ability component is still there, but the forced ability takes precedence over
    // it.
    unit.Add<ForcePrioritizeAbilityBehaviorComponent>();
    EXPECT_EQ(states(), "F");
    // A stored unit is inactive, whatever behaviour components it still has.
    unit.Add<StoredComponent>();
    EXPECT_EQ(states(), "I");
    unit.Add<StunStatComponent>();
    EXPECT_EQ(states(), "IS");
}

// The table of components repeats the options of the component messages, so that these options are known at
// compile time.
TEST(GameComponentsLookup, AgreesWithTheMessages) {
    std::string previous;
    // Counts the uses of each save id. Ids have to stay below 256, which is also the size of the
    // index behind FindBySaveId.
    int savedAs[256] = {};
    for (const ComponentInfo& component : GameComponentsLookup::All()) {
        const auto& message = *component.Prototype->GetDescriptor();
        const auto& options = message.options();
        // The leading colons pick the protobuf extension, because the loop variable has the same
        // name.
        EXPECT_TRUE(options.GetExtension(::component)) << message.name();
        EXPECT_EQ(component.Role.IsMark, message.field_count() == 0) << message.name();
        EXPECT_EQ(component.Role.IsUnique, options.GetExtension(::unique)) << message.name();
        EXPECT_EQ(component.Role.IsCounter, options.GetExtension(::counter_component)) << message.name();
        EXPECT_EQ(component.Role.Stat != INVALID_STAT_TYPE, options.GetExtension(::stat_component))
            << message.name();
        EXPECT_EQ(++savedAs[component.SaveId], 1) << message.name();

        // Names must rise strictly when compared in lower case, which also rules out listing a
        // message twice.
        std::string name = message.name();
        for (char& letter : name)
            letter = static_cast<char>(std::tolower(letter));
        EXPECT_LT(previous, name);
        previous = name;
    }
    EXPECT_EQ(GameComponentsLookup::FindBySaveId(232),
              GameComponentsLookup::IndexOf<InstantDefenseUnitComponent>);
    // One id below the range, one inside it that no component uses, and one above it.
    for (int32_t unknown : {-1, 12, 100000})
        EXPECT_EQ(GameComponentsLookup::FindBySaveId(unknown), -1);
    EXPECT_EQ(GameComponentsLookup::FindByStat(HEALTH_STAT),
              GameComponentsLookup::IndexOf<HealthStatComponent>);
    EXPECT_EQ(GameComponentsLookup::FindByStat(CONTINUOUS_ATTACK_STAT), -1);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
