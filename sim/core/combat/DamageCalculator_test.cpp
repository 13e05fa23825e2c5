#include "sim/core/combat/DamageCalculator.h"

#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/DamagePredictor.h"
#include "sim/core/combat/DamageTypeDatabase.h"
#include "sim/core/combat/ResistanceStatTagRequirementExtensions.h"
#include "sim/core/payloads/Payload_testing.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class DamageCalculation : public PayloadTest {
  protected:
    GameEntity& CreateHit(GameEntity& source, int32_t damage, int32_t bonusArmorDamage = 0) {
        GameEntity& payload = CreatePayload(source, {}, {});
        PayloadExtensions::SetValue(payload.Get<PayloadComponent>(), DAMAGE, damage);
        PayloadExtensions::SetValue(payload.Get<PayloadComponent>(), BONUS_ARMOR_DAMAGE, bonusArmorDamage);
        return payload;
    }
};

TEST_F(DamageCalculation, GoesThroughArmorAndResistances) {
    const bool Stops = true, Pierces = true;
    struct {
        const char* Case;
        int32_t Damage, Bonus;
        std::vector<std::pair<StatType, int32_t>> Resistances;
        std::vector<StatValue> Armor;
        bool ArmorStopsDamage, IsPiercing;
        CalculatedDamage Previous;
        int32_t HealthDamage, ArmorDamage;
    } cases[] = {
        {"plain", 30, 5, {}, {}, {}, {}, {}, 30, 0},
        {"no more than there is", 130, 0, {}, {}, {}, {}, {}, 100, 0},
        {"at least 1",
         15,
         0,
         {{PERCENT_DAMAGE_RESISTANCE, 50}, {FLAT_DAMAGE_RESISTANCE, 10}},
         {},
         {},
         {},
         {},
         1,
         0},
        {"all resisted", 15, 0, {{PERCENT_DAMAGE_RESISTANCE, 100}}, {}, {}, {}, {}, 0, 0},
        {"the top stack stops it", 80, 0, {}, {{30, 50}, {100, 100}}, Stops, {}, {}, 0, 30},
        {"unless it pierces", 140, 0, {}, {{30, 50}, {100, 100}}, Stops, Pierces, {}, 10, 130},
        {"the bonus hits the armor first", 60, 10, {}, {{50, 50}}, {}, {}, {}, 20, 50},
        {"the bonus adds to what the armor takes", 20, 10, {}, {{50, 50}}, {}, {}, {}, 0, 30},
        {"also to what it stops", 20, 10, {}, {{50, 50}}, Stops, {}, {}, 0, 30},
        {"both resistances count",
         80,
         0,
         {{PERCENT_ARMOR_DAMAGE_RESISTANCE, 50}, {FLAT_DAMAGE_RESISTANCE, 4}},
         {{30, 50}},
         {},
         {},
         {},
         6,
         30},
        {"earlier health damage counts", 30, 0, {}, {}, {}, {}, {.HealthDamage = 90}, 10, 0},
        {"earlier armor damage counts", 30, 0, {}, {{20, 20}, {10, 10}}, {}, {}, {.ArmorDamage = 30}, 30, 0},
        {"the next stack stops it", 90, 0, {}, {{30, 50}, {100, 100}}, Stops, {}, {.ArmorDamage = 50}, 0, 80},
        {"some armor is left", 90, 0, {}, {{30, 50}, {100, 100}}, {}, {}, {.ArmorDamage = 50}, 10, 80},
    };
    for (const auto& test : cases) {
        GameEntity& target = AddUnit(ZOMBIES, 100);
        for (auto [resistance, value] : test.Resistances)
            AddStat(target, resistance, value);
        ArmorExtensions::AddArmorStacks(target, test.Armor, test.ArmorStopsDamage);
        GameEntity& payload = CreateHit(plant, test.Damage, test.Bonus);
        payload.Set<ArmorPiercingPayloadComponent>(test.IsPiercing);

        const CalculatedDamage damage =
            DamageCalculator::CalculateDamage(context, target, payload, test.Previous);
        EXPECT_EQ(damage.HealthDamage, test.HealthDamage) << test.Case;
        EXPECT_EQ(damage.ArmorDamage, test.ArmorDamage) << test.Case;
        EXPECT_EQ(damage.BaseDamage.Value, test.Damage) << test.Case;
    }
}

TEST_F(DamageCalculation, IsNotResistedWithoutTheTagThatTheResistanceRequires) {
    AddStat(zombie, FLAT_DAMAGE_RESISTANCE, 5);
    google::protobuf::RepeatedField<int32_t> fire;
    fire.Add(7);
    ResistanceStatTagRequirementExtensions::AppendTags(zombie, FLAT_DAMAGE_RESISTANCE, fire);

    GameEntity& payload = CreateHit(plant, 20);
    auto damage = [&] { return DamageCalculator::CalculateDamage(context, zombie, payload).HealthDamage; };
    EXPECT_EQ(damage(), 20);
    *payload.Get<UnitTagsComponent>().MutableTags() = fire;
    EXPECT_EQ(damage(), 15);
    payload.Remove<UnitTagsComponent>();
    EXPECT_EQ(damage(), 15) << "a payload that has no tags at all meets every requirement";
}

TEST_F(DamageCalculation, DependsOnLevelsAndDamageTypesOfEnemies) {
    GlobalCombatParametersDefinition parameters;
    for (int32_t percent : {20, 150})
        parameters.MutableDamageResistancePercentages()->Add()->SetPercent(percent);
    context.Parameters.SetData(parameters);

    DamageTypesConfig types;
    types.SetStrongAgainstPercentModifier(150);
    types.SetWeakAgainstPercentModifier(50);
    DamageTypeDefinition& type = *types.MutableDamageTypes()->Add();
    type.SetId(1);
    type.SetStrongAgainstDamageTypeId(2);
    type.SetWeakAgainstDamageTypeId(3);
    context.DamageTypes.SetData(types);

    using enum DamageTypeMatchup;
    struct {
        int32_t SourceLevel, TargetLevel, TargetType, Damage, BaseDamage;
        DamageTypeMatchup Matchup;
    } cases[] = {
        {5, 5, 1, 7, 7, Neutral},      {5, 5, 2, 7, 10, Effective},  {5, 5, 3, 7, 3, Ineffective},
        {5, 5, 9, 7, 7, Neutral},      {6, 5, 0, 40, 48, Neutral},   {5, 6, 0, 40, 32, Neutral},
        {9, 5, 0, 40, 100, Neutral},   {5, 9, 0, 40, 0, Neutral},    {5, 9, 0, -40, 0, Neutral},
        {9, 5, 0, -40, -100, Neutral}, {6, 5, 2, 40, 72, Effective},
    };
    for (const auto& test : cases) {
        plant.Get<LevelsComponent>().SetUnitLevel(test.SourceLevel);
        plant.Get<DamageTypeComponent>().SetId(1);
        GameEntity& payload = CreateHit(plant, test.Damage);
        for (Faction faction : {ZOMBIES, PLANTS}) {
            GameEntity& target = AddUnit(faction, 100);
            target.Get<LevelsComponent>().SetUnitLevel(test.TargetLevel);
            target.Get<DamageTypeComponent>().SetId(test.TargetType);
            const auto expected = faction == ZOMBIES
                                      ? DamageTypeCalculationResult{test.BaseDamage, test.Matchup}
                                      : DamageTypeCalculationResult{test.Damage, Neutral};
            const auto result = DamageCalculator::GetBaseDamage(context, target, payload, DAMAGE);
            EXPECT_EQ(result.Value, expected.Value) << &test - cases;
            EXPECT_EQ(result.Matchup, expected.Matchup) << &test - cases;
        }
    }
}

TEST_F(DamageCalculation, IsPredictedUntilThePayloadIsCleanedUp) {
    GameEntity& first = CreateHit(plant, 60);
    GameEntity& second = CreateHit(plant, 60);
    DamagePredictor::PredictDamage(context, first, IdOf(zombie));
    EXPECT_FALSE(DamagePredictor::WillDieFromFutureDamage(zombie));
    DamagePredictor::PredictDamage(context, second, IdOf(zombie));
    EXPECT_TRUE(DamagePredictor::WillDieFromFutureDamage(zombie));

    PayloadDestroyer::CleanupPayload(context, first);
    EXPECT_FALSE(DamagePredictor::WillDieFromFutureDamage(zombie));
    context.SimObjects.DestroySimObject(zombie);
    PayloadDestroyer::CleanupPayload(context, second);
}

TEST_F(DamageCalculation, IsPredictedForTheArmorFirst) {
    ArmorExtensions::AddArmorStacks(zombie, {{60, 60}}, false);
    std::vector<GameEntity*> hits;
    // The first hit takes the armor, the second takes 60 of the 100 health, and the third takes the rest.
    for (bool willDie : {false, false, true}) {
        hits.push_back(&CreateHit(plant, 60));
        DamagePredictor::PredictDamage(context, *hits.back(), IdOf(zombie));
        EXPECT_EQ(DamagePredictor::WillDieFromFutureDamage(zombie), willDie) << hits.size();
    }
    PayloadDestroyer::CleanupPayload(context, *hits[0]);
    PayloadDestroyer::CleanupPayload(context, *hits[2]);
    // The second hit still takes 60 of the 100 health. Of the next 99 damage, the armor takes 60, and the
    // health 39.
    for (auto [damage, willDie] : {std::pair{99, false}, {1, true}}) {
        DamagePredictor::PredictDamage(context, CreateHit(plant, damage), IdOf(zombie));
        EXPECT_EQ(DamagePredictor::WillDieFromFutureDamage(zombie), willDie) << damage;
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
