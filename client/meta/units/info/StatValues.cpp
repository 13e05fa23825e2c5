#include "client/meta/units/info/StatValues.h"

#include <cmath>
#include <functional>

#include "client/foundation/text/FastStringComparer.h"
#include "client/foundation/text/Unicode.h"
#include "client/meta/units/info/IUnitInfo.h"

namespace Tallow {

namespace {

// The values of a unit at a given level. None of them is rounded.
struct UnitAtLevel {
    const IUnitInfo& Unit;
    int32_t Level;

    StatValues GetStatByAlias(const std::string& alias) const;
    float Stat(const std::string& alias) const { return GetStatByAlias(alias).Min; }
    float Custom(const std::string& alias) const { return Unit.GetCustomStatData(Level, alias); }
    float Damage() const { return static_cast<float>(Unit.GetDamageForLevel(Level)); }
    float Health() const { return static_cast<float>(Unit.GetHealthForLevel(Level)); }
    // Returns this unit with `Level` set to the plant's own level. Use it for a base value, such as the
    // damage, that plant food or tacobility raises by a percentage.
    UnitAtLevel Current() const { return {Unit, Unit.CurrentLevel()}; }
};

using StatRule = std::function<StatValues(const UnitAtLevel&, const std::string& alias)>;

StatRule DividedBy(float divisor) {
    return [=](const UnitAtLevel& at, const std::string& alias) { return at.Custom(alias) / divisor; };
}

StatRule ShotsPerSecond(const char* shots) {
    return
        [=](const UnitAtLevel& at, auto&) { return at.Stat(shots) * at.Damage() / at.Stat("AttackSpeed"); };
}

float RaisedBy(float percent, float base) { return percent / 100 * base + base; }

StatRule CurrentRaisedBy(const char* percent, const char* base = "Damage") {
    return [=](const UnitAtLevel& at, auto&) { return RaisedBy(at.Stat(percent), at.Current().Stat(base)); };
}

StatRule Between(const char* min, const char* max) {
    return [=](const UnitAtLevel& at, auto&) { return StatValues(at.Stat(min), at.Stat(max)); };
}

// Returns the rule for each stat, by the stat's alias. A stat without a rule has the value that
// UnitAtLevel::Custom returns for its alias.
StringMap<StatRule> MakeStatRules() {
    const std::pair<std::vector<const char*>, StatRule> rows[] = {
        // clang-format off
        {{"8BitSpawnRate", "AppleGrowth", "ArmingTime", "AttackSpeed", "BatSpawnInterval", "BuffDuration",
          "ButterDuration", "ChewTime", "ChickenSpawnRate", "ChillDuration", "DancerSpawnInterval",
          "DeathRattleDuration", "DroneSpawnRate", "FogDuration", "GraveSpawnInterval", "GrowSpeed",
          "HealingRate", "HeavyRiffDuration", "MicSpinInterval", "PF_ButterDuration", "PF_ChillDuration",
          "PF_Duration", "PF_SlowDuration", "PF_StunDuration", "PaintDuration", "PitchforkSpeed",
          "PushingAttackSpeed", "RangedAttackInterval", "ReloadSpeed", "RestDuration", "RiffSpeed",
          "SlowDuration", "SpawnRate", "SpecialIntervalMax", "SpecialIntervalMin", "StunDuration",
          "SunStealRate", "TC_ArmingTime", "TC_AttackSpeed", "TC_BuffDuration", "TC_ButterDuration",
          "TC_ChewTime", "TC_ChillDuration", "TC_FreezeDuration", "TC_GrowSpeed", "TC_HealingRate",
          "TC_ReloadSpeed", "TC_RestDuration", "TC_SlowDuration", "TC_StunDuration", "ThrowInterval",
          "TreeGrowthFull", "TreeGrowthMid", "WerewolfDuration"}, DividedBy(1000)},
        {{"BounceDistance", "KnockbackDistance", "PF_BounceDistance", "PF_BurpDistance",
          "PF_KnockbackDistance", "PF_PullDistance", "PF_Range", "PullDistance", "RainbowRange", "Range",
          "TC_BounceDistance", "TC_CannonRange", "TC_KnockbackDistance", "TossDistance"}, DividedBy(100)},
        {{"ChillSpeedReduction", "DogwoodBuff", "PF_SlowSpeedReduction", "SlowSpeedReduction",
          "TC_ChillSpeedReduction", "TC_SlowSpeedReduction"}, DividedBy(-1)},
        // clang-format on

        {{"BiteDamage"}, [](auto& at, auto&) { return at.Damage(); }},
        {{"DPS"}, [](auto& at, auto&) { return at.Damage() / at.Stat("AttackSpeed"); }},
        {{"DPSvsArmor"},
         [](auto& at, auto&) {
             return (at.Stat("BonusArmorDamage") + at.Damage()) / at.Stat("AttackSpeed");
         }},
        {{"DPSKernelCorn"},
         [](auto& at, auto&) {
             return at.Stat("TotalShots") * at.Damage() / (at.Stat("AttackSpeed") + at.Stat("ReloadSpeed"));
         }},
        {{"DPSFlakSeed"}, ShotsPerSecond("SeedsFired")},
        {{"DPSKalestorm"}, ShotsPerSecond("HailstonesLobbed")},
        {{"DPSMultiShot"}, ShotsPerSecond("TotalShots")},
        {{"TC_DPS"},
         [](auto& at, auto&) {
             return at.Stat("TC_TotalShots") * at.Current().Damage() / at.Stat("AttackSpeed");
         }},

        {{"SplashDamage"},
         [](auto& at, auto&) { return RaisedBy(at.Stat("SplashDamagePercent"), at.Damage()); }},
        {{"TC_SplashDamage"}, CurrentRaisedBy("TC_SplashDamagePercent")},
        {{"PF_Damage"}, CurrentRaisedBy("PF_DamagePercent")},
        {{"TC_FireballDamage", "TC_Damage"}, CurrentRaisedBy("TC_DamagePercent")},
        {{"PF_SplashDamage"}, CurrentRaisedBy("PF_SplashDamagePercent")},
        {{"TC_WallDamage"}, CurrentRaisedBy("TC_WallDamagePercent", "TC_WallDamageBase")},
        {{"TC_HealthDecay"}, CurrentRaisedBy("TC_DamagePercent", "HealthDecay")},
        {{"RindDamage", "ShardDamage"}, [](auto& at, auto&) { return at.Stat("SplashDamagePercent") + 100; }},
        {{"TC_RindDamage", "TC_ShardDamage", "TC_BitDamage"},
         [](auto& at, auto&) { return at.Stat("TC_SplashDamagePercent") + 100; }},

        {{"Lifespan"}, [](auto& at, auto&) { return at.Health() / at.Custom("SelfDamage"); }},
        {{"TC_Lifespan"}, [](auto& at, auto&) { return at.Health() / at.Custom("TC_SelfDamage"); }},
        {{"PF_Shots", "PF_Suns"}, [](auto& at, auto&) { return at.Custom("PF_MoreActions") + 1; }},
        {{"PF_TotalPullDistance"},
         [](auto& at, auto&) { return at.Stat("PF_Duration") * at.Stat("PF_PullDistance"); }},
        {{"ChickensSpawned", "ImpsSpawnedVariable", "PigeonsSpawned"},
         Between("SpecialValueMin", "SpecialValueMax")},
        {{"AbilityCooldown"}, Between("SpecialIntervalMin", "SpecialIntervalMax")},
    };
    StringMap<StatRule> rules;
    for (const auto& [aliases, rule] : rows)
        for (const char* alias : aliases)
            rules.emplace(alias, rule);
    return rules;
}

StatValues UnitAtLevel::GetStatByAlias(const std::string& alias) const {
    static const StringMap<StatRule> rules = MakeStatRules();
    const auto rule = rules.find(alias);
    return rule == rules.end() ? Custom(alias) : rule->second(*this, alias);
}

}  // namespace

StatValues StatValues::Round() const {
    const auto round = [](double value) { return static_cast<float>(std::nearbyint(value * 10) / 10); };
    return {round(Min), round(Max)};
}

StatValues GetNumberValueForLevel(const std::string& statAlias, const IUnitInfo& unit, int32_t level) {
    const UnitAtLevel at{unit, level};
    const std::string upperCase = Vantor::Text::Unicode::ToUpper(statAlias);
    if (upperCase == "HEALTH") return at.Health();
    if (upperCase == "DAMAGE") return at.Damage();
    if (upperCase == "COOLDOWN") return unit.Cooldown();
    return at.GetStatByAlias(statAlias).Round();
}

}  // namespace Tallow
