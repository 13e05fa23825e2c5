#include <gtest/gtest.h>

#include "combat/schemas/shared/StatTaggingDefinition.proto.h"
#include "sim/core/battle/SimDiagnostics.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatDurationSystem.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/combat/StatTaggingDatabase.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/ModifierDuration.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

StatModifier Modifier(StatType type, int32_t value, EffectValueType valueType = FLAT_VALUE_TYPE) {
    StatModifier modifier;
    modifier.SetType(type);
    modifier.SetDurationType(PERMANENT_DURATION);
    modifier.SetValueType(valueType);
    modifier.SetValue(value);
    return modifier;
}

StatModifier Timed(StatModifier modifier, int32_t ticks, int32_t stackId = 0) {
    modifier.SetDurationType(TIMED_DURATION);
    modifier.SetRemainingDuration(ticks);
    modifier.SetStackId(stackId);
    return modifier;
}

class Stats : public testing::Test {
  protected:
    Stats() { _unit.Add<UnitComponent>(); }

    void Add(const StatModifier& modifier) {
        StatLifecycleUtility::AddStatModifier(_context, _unit, modifier);
    }
    int32_t Value(StatType type) { return StatCalculator::Calculate(_unit, type); }
    bool Has(StatType type) { return StatExtensions::FindStat(_unit, type) != nullptr; }

    GameContext _context;
    GameEntity& _unit = _context.SimObjects.CreateSimObject();
    Systems::StatDurationSystem _durations{_context};
};

TEST_F(Stats, CountOnlyTheStrongestModifierOfEachKindAndDirection) {
    struct {
        int32_t Base;
        std::vector<int32_t> Flat, Percent;
        int32_t Value;
    } cases[] = {
        {50, {}, {}, 50},         {100, {20, 10}, {-50, -20}, 60},
        {100, {}, {30, 50}, 150}, {100, {}, {-30, 20}, 90},
        {7, {}, {-50}, 3},        {-7, {}, {-50}, -3},
        {0, {5, -2, -1}, {}, 3},
    };
    for (const auto& testCase : cases) {
        Stat stat;
        stat.SetCurrentValue(testCase.Base);
        for (int32_t value : testCase.Flat)
            *stat.MutableModifiers()->Add() = Modifier(DAMAGE_STAT, value);
        for (int32_t value : testCase.Percent)
            *stat.MutableModifiers()->Add() = Modifier(DAMAGE_STAT, value, PERCENT_VALUE_TYPE);
        EXPECT_EQ(StatCalculator::Calculate(stat), testCase.Value) << stat.ShortDebugString();
    }
}

TEST_F(Stats, AreFoundByTypeWhateverTheirComponent) {
    int count = 0;
    for (const ComponentInfo& component : GameComponentsLookup::All()) {
        const StatType type = component.Role.Stat;
        if (type == INVALID_STAT_TYPE) continue;
        StatExtensions::SetCurrentStatValue(_unit, type, 5);
        EXPECT_FALSE(Has(type)) << component.Name;
        StatLifecycleUtility::AddStat(_context, _unit, type, 3);
        StatExtensions::SetCurrentStatValue(_unit, type, 7);
        EXPECT_EQ(StatExtensions::GetCurrentStatValue(_unit, type), 7) << component.Name;
        EXPECT_EQ(StatExtensions::FindStat(_unit, type)->Type(), type);
        ++count;
    }
    StatExtensions::ForEachStat(_unit, [&](Stat&) { --count; });
    EXPECT_EQ(count, 0);

    EXPECT_EQ(StatExtensions::GetCurrentStatValue(_unit, CONTINUOUS_ATTACK_STAT), 0);
    EXPECT_THROW(Add(Modifier(CONTINUOUS_ATTACK_STAT, 1)), std::invalid_argument);
}

TEST_F(Stats, MergeModifiersWithTheSameStackIdAndKeepTheNewerDuration) {
    Add(Timed(Modifier(CHILL_PERCENT_STAT, -20), 3, 4));
    Add(Timed(Modifier(CHILL_PERCENT_STAT, -15), 1, 4));
    EXPECT_EQ(Value(CHILL_PERCENT_STAT), -35);
    Add(Timed(Modifier(CHILL_PERCENT_STAT, -36), 9, 0));
    Add(Timed(Modifier(CHILL_PERCENT_STAT, -1), 9, 0));
    EXPECT_EQ(Value(CHILL_PERCENT_STAT), -36);
    EXPECT_EQ(SimDiagnostics::Of(_context).ActiveStatModifierCount, 3);
    _durations.Update(_unit);
    EXPECT_EQ(SimDiagnostics::Of(_context).ActiveStatModifierCount, 2);
}

TEST_F(Stats, AreRemovedWhenExpiredModifiersLeaveThemAt0) {
    EventRecorder<RemovedModifierEventArgs> removedModifiers(_context.Output);
    EventRecorder<RemovedStatEventArgs> removedStats(_context.Output);
    StatLifecycleUtility::AddStat(_context, _unit, HEALTH_STAT, 50);
    Add(Timed(Modifier(HEALTH_STAT, 8), 1));
    Add(Timed(Modifier(FREEZE_STAT, 1), 2));
    Add(Timed(Modifier(FREEZE_STAT, 1), 2));
    Add(Modifier(STUN_STAT, 1));

    _durations.Update(_unit);
    ASSERT_EQ(removedModifiers.Events.size(), 1u);
    EXPECT_EQ(removedModifiers.Events[0].Stat, HEALTH_STAT);
    EXPECT_EQ(removedModifiers.Events[0].NewStatValue, 50);
    EXPECT_TRUE(Has(FREEZE_STAT));
    EXPECT_TRUE(removedStats.Events.empty());

    _durations.Update(_unit);
    EXPECT_EQ(removedModifiers.Events.size(), 2u) << "one for all modifiers of a stat that end together";
    EXPECT_FALSE(Has(FREEZE_STAT));
    ASSERT_EQ(removedStats.Events.size(), 1u);
    EXPECT_EQ(removedStats.Events[0].Stat, FREEZE_STAT);
    EXPECT_TRUE(Has(STUN_STAT));
}

TEST_F(Stats, LosePermanentModifiersOneByOne) {
    auto removeOne = [&] {
        StatLifecycleUtility::RemovePermanentModifier(_context, _unit, ENEMY_IMMUNITY_STAT);
        return Has(ENEMY_IMMUNITY_STAT);
    };
    StatLifecycleUtility::AddPermanentModifier(_context, _unit, ENEMY_IMMUNITY_STAT, 1);
    StatLifecycleUtility::AddPermanentModifier(_context, _unit, ENEMY_IMMUNITY_STAT, 1);
    EXPECT_TRUE(removeOne());
    EXPECT_FALSE(removeOne());
    EXPECT_FALSE(removeOne());

    Add(Timed(Modifier(ENEMY_IMMUNITY_STAT, 1), 9));
    EXPECT_TRUE(removeOne()) << "a timed modifier stays";
}

TEST_F(Stats, KeepATargetingTagUntilTheLastStatThatAddsItIsRemoved) {
    google::protobuf::RepeatedPtrField<StatTaggingDefinition> taggings;
    for (StatType stat : {FLYING_STAT, DIGGING_STAT}) {
        StatTaggingDefinition& tagging = *taggings.Add();
        tagging.SetStat(stat);
        tagging.MutableTargetImmunityTags()->Add(6);
    }
    _context.StatTagging.SetTagMappings(taggings);

    StatLifecycleUtility::AddStat(_context, _unit, FLYING_STAT, 1);
    StatLifecycleUtility::AddStat(_context, _unit, DIGGING_STAT, 1);
    StatLifecycleUtility::RemoveStat(_context, _unit, FLYING_STAT);
    EXPECT_EQ(_unit.Get<TargetingImmunityComponent>().Tags()[0], 6);
    StatLifecycleUtility::RemoveStat(_context, _unit, DIGGING_STAT);
    EXPECT_FALSE(_unit.Has<TargetingImmunityComponent>());
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
