/*
 * Turns the condition definitions of tutorial scripts into objects that can be checked repeatedly.
 * Make finds the row for the definition's case in kConditionRows, lets the row's Normalize
 * function tidy a copy of the definition, and passes the copy and the row's Check function to a
 * DefinedCondition. The Check functions compare the definition with the current state of the
 * services, so the answer can change between checks. A new kind of condition needs a Check
 * function and a row in the table.
 */
#include "client/meta/tutorial/conditions/DefinedCondition.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "client/combat/definition/StartCombatConfig.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/PlatformProvider.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"
#include "client/meta/tutorial/scripts/TutorialProtobufScriptParser.h"
#include "client/meta/tutorial/TutorialServices.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "combat/schemas/shared/Track.proto.h"

namespace Tallow {
namespace {

// Services are looked up when a condition is checked, because most conditions are never used.
using Larkhill::Platform;
using Larkhill::Service;
using Definition = DefinedCondition::Definition;
using Services = const TutorialServices&;

// ---- The player's progress

bool TutorialConditionPlayerAtBattle(const Definition& definition, Services) {
    const TrackLevelEntry* level = Service<TrackController>().GetCurrentTrackLevel();
    // Without a current level the condition is false, whatever battle is wanted.
    return level && level->BattleId() == definition.PlayerAtBattle().BattleId();
}

bool TutorialConditionComparePlayerLevel(const Definition& definition, Services) {
    const auto& wanted = definition.ComparePlayerLevel();
    // The player's level is the left operand: level 12 with ">=" and 10 is true.
    return CompareValues(Service<PlayerProgressionDataManager>().CurrentLevel(), wanted.Comparison(),
                         wanted.Level());
}

// Tries a number first, then a name. The number must fill the whole string: "12" becomes the
// feature with value 12, while "12a" stops at the letter and is tried as a name, as is a number
// too large for 32 bits. A number is not checked against the known features.
std::optional<UnlockableFeature> ParseFeature(std::string_view nameOrNumber) {
    int32_t number = 0;
    const auto [end, error] =
        std::from_chars(nameOrNumber.data(), nameOrNumber.data() + nameOrNumber.size(), number);
    if (error == std::errc() && end == nameOrNumber.data() + nameOrNumber.size())
        return static_cast<UnlockableFeature>(number);
    return Larkhill::EnumUtil::TryParse<UnlockableFeature>(nameOrNumber);
}

// Replaces the name or number by the feature's name when the script is read, so a bad name is
// logged at that point and not at each check. It then becomes Invalid.
void NormalizeFeature(Definition& definition) {
    // A reference into the definition, so the message has to be built before SetFeatureName
    // overwrites the text.
    const std::string& name = definition.IsFeatureUnlocked().FeatureName();
    const auto feature = ParseFeature(name);
    if (!feature)
        TallowLog::Error(
            LogCategory::Gameplay,
            "[TutorialConditionIsFeatureUnlocked] Could not parse feature type from string " + name);
    definition.MutableIsFeatureUnlocked()->SetFeatureName(
        Larkhill::EnumUtil::ToString(feature.value_or(UnlockableFeature::Invalid)));
}

// The definition stores text, so the normalized name is parsed again at each check.
bool TutorialConditionIsFeatureUnlocked(const Definition& definition, Services) {
    return Service<FeatureUnlockDataManager>().IsFeatureUnlocked(
        ParseFeature(definition.IsFeatureUnlocked().FeatureName()).value_or(UnlockableFeature::Invalid));
}

// Has no state of its own: the end counts as passed as soon as deep links are no longer prevented.
bool TutorialConditionPastEndOfFtue(const Definition&, Services) {
    return !Service<CheckpointStateDataSource>().PreventDeepLinks();
}

bool TutorialConditionStatComparison(const Definition& definition, Services) {
    const auto& wanted = definition.StatComparison();
    // The saved value is the left operand, so "<" means that the player's count is below the one
    // in the script.
    return CompareValues(Service<IPlayerDataManager>().GetTutorialStatValue(wanted.StatKey()),
                         wanted.Comparison(), wanted.Count());
}

// ---- Other tutorials

bool TutorialConditionTutorialIsComplete(const Definition& definition, Services services) {
    return services.State->IsTutorialComplete(definition.TutorialIsComplete().TutorialAlias());
}

bool TutorialConditionTutorialNotComplete(const Definition& definition, Services services) {
    return !services.State->IsTutorialComplete(definition.TutorialNotComplete().TutorialAlias());
}

bool TutorialConditionAnyOfTutorialsComplete(const Definition& definition, Services services) {
    // An empty list gives false, because no alias in it can be complete.
    return std::ranges::any_of(
        definition.AnyOfTutorialsComplete().TutorialAliases(),
        [&](const std::string& alias) { return services.State->IsTutorialComplete(alias); });
}

bool TutorialConditionFlagIsSet(const Definition& definition, Services services) {
    return services.State->IsFlagSet(definition.FlagIsSet().FlagAlias());
}

bool TutorialConditionFlagIsNotSet(const Definition& definition, Services services) {
    return !services.State->IsFlagSet(definition.FlagIsNotSet().FlagAlias());
}

// ---- The screen and the battle

bool TutorialConditionTutorialTargetExists(const Definition& definition, Services services) {
    return services.Targets->HasRegisteredObject(definition.TutorialTargetExists().TutorialTargetId());
}

// The exact opposite of TutorialTargetExists, so one of the two holds for any id, even one that no
// object ever registers.
bool TutorialConditionTutorialTargetDoesNotExist(const Definition& definition, Services services) {
    return !services.Targets->HasRegisteredObject(definition.TutorialTargetDoesNotExist().TutorialTargetId());
}

bool TutorialConditionIsBattleAtStage(const Definition& definition, Services) {
    // The controller may be missing outside a battle, so it is looked up with FindService and
    // tested for null.
    const auto* battles = Larkhill::FindService<BattleDataController>();
    const int32_t stageIndex =
        battles && battles->ActiveConfig() ? battles->ActiveConfig()->StageIndex() : -1;
    // Scripts count stages from 1 and the battle from 0, so index 1 matches stage 2. Without an
    // active battle the index is -1 and the sum 0, which matches no stage from 1 on.
    return stageIndex + 1 == definition.IsBattleAtStage().OneIndexedStageNumber();
}

// ---- Plants

std::string ToLower(std::string alias) {
    // The letter is taken as unsigned char because std::tolower is undefined for negative values
    // other than EOF. It works byte by byte, so it does not fold letters that take several bytes.
    std::ranges::transform(alias, alias.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return alias;
}

// Mutable is the accessor of one condition's message, so a single template serves the plant
// conditions whose messages all have a PlantAlias. Each instance has the plain signature that
// ConditionRow::Normalize needs.
template <auto Mutable>
void NormalizePlantAlias(Definition& definition) {
    auto& wanted = *(definition.*Mutable)();
    wanted.SetPlantAlias(ToLower(wanted.PlantAlias()));
}

// Returns whether the player can use this plant. If there is no such plant, returns nullopt, so that
// PlantIsUsable and PlantIsNotUsable are both false.
std::optional<bool> IsPlantUsable(const std::string& lowerCaseAlias) {
    // Only the plant's alias is converted here. The argument must already be in lower case, which
    // NormalizePlantAlias sees to; "Burrbow" as an argument would match nothing.
    for (const PlantInfo* plant : Service<PlantDataManager>().GetAllPlants())
        if (ToLower(plant->Alias()) == lowerCaseAlias) return plant->IsUsable();
    return std::nullopt;
}

bool TutorialConditionPlantIsUsable(const Definition& definition, Services) {
    // Comparing the optional itself makes an unknown plant false; testing only whether it has a
    // value would accept plants that are not usable.
    return IsPlantUsable(definition.PlantIsUsable().PlantAlias()) == true;
}

bool TutorialConditionPlantIsNotUsable(const Definition& definition, Services) {
    // Must stay a comparison with false: negating the optional would be true for a plant that does
    // not exist.
    return IsPlantUsable(definition.PlantIsNotUsable().PlantAlias()) == false;
}

// The flag converts the aliases of the team, not `alias`, so a caller that passes true must supply
// lower case. With "burrbow", a member called "Burrbow" is found if the flag is true and missed if
// it is false. Ids without plant data are skipped.
bool HasTeamMember(const std::string& alias, bool inLowerCase) {
    return std::ranges::any_of(Service<ITeamDataManager>().CurrentTeam(), [&](int32_t id) {
        const PlantInfo* plant = Service<PlantDataManager>().GetPlantInfoById(id);
        return plant && (inLowerCase ? ToLower(plant->Alias()) : plant->Alias()) == alias;
    });
}

bool TutorialConditionPlantIsOnActiveTeam(const Definition& definition, Services) {
    // True fits here because this condition's row normalizes the alias.
    return HasTeamMember(definition.PlantIsOnActiveTeam().PlantAlias(), true);
}

// True if the plant is not on the team. Unlike the other three conditions for plants, this condition is
// case-sensitive.
bool TutorialConditionPlantIsNotOnActiveTeam(const Definition& definition, Services) {
    return !HasTeamMember(definition.PlantIsNotOnActiveTeam().PlantAlias(), false);
}

// ---- Named values, the device and its owner

bool TutorialConditionNvsThrottleStatus(const Definition& definition, Services services) {
    const auto& wanted = definition.NvsThrottleStatus();
    // CompareStatus is the wanted state, so a script can also wait for a throttle to be off:
    // disabled and false are equal, and the condition holds.
    return services.NamedValues->IsEnabled(wanted.ThrottleName()) == wanted.CompareStatus();
}

bool TutorialConditionNvsBoolValue(const Definition& definition, Services services) {
    const auto& wanted = definition.NvsBoolValue();
    // Works like the throttle condition: a wanted status of false holds while the value is false.
    return services.NamedValues->BoolValue(wanted.BoolValueName()) == wanted.CompareStatus();
}

// Returns whether `name` is the platform of this device. If the device is no phone, returns nullopt, so that
// IsPlatform and IsNotPlatform are both false.
std::optional<bool> IsThePhonesPlatform(const std::string& name) {
    const Platform device = Service<IPlatformProvider>().GetPlatform();
    // On a phone the name must equal the enum's name exactly, including its case.
    if (device == Platform::Android || device == Platform::iOS)
        return name == Larkhill::EnumUtil::ToString(device);
    TallowLog::Error(LogCategory::Gameplay, "[TutorialCondition] Unknown platform " + name);
    return std::nullopt;
}

bool TutorialConditionIsPlatform(const Definition& definition, Services) {
    // Any name other than the phone's own gives false, also a misspelt one.
    return IsThePhonesPlatform(definition.IsPlatform().Platform()) == true;
}

// A name that is no platform is logged when the script is read and replaced by WILDCARD. That is
// the name of neither phone platform, so the condition then holds on Android and iOS alike.
void NormalizePlatform(Definition& definition) {
    const std::string& name = definition.IsNotPlatform().Platform();
    if (Larkhill::EnumUtil::TryParse<Platform>(name)) return;
    // Comes before SetPlatform because `name` refers to the text that is replaced there.
    TallowLog::Error(LogCategory::Gameplay,
                     "[TutorialCondition] could not convert " + name + " to type Larkhill.Platform");
    definition.MutableIsNotPlatform()->SetPlatform(Larkhill::EnumUtil::ToString(Platform::WILDCARD));
}

bool TutorialConditionIsNotPlatform(const Definition& definition, Services) {
    // As with plants, the comparison with false keeps a device that is no phone from counting as a
    // different platform.
    return IsThePhonesPlatform(definition.IsNotPlatform().Platform()) == false;
}

bool TutorialConditionIsOfAge(const Definition&, Services) { return Service<IAgeCompliance>().IsOfAge(); }

bool TutorialConditionIsNotOfAge(const Definition&, Services) { return !Service<IAgeCompliance>().IsOfAge(); }

// Ties one case of the definition to the functions that handle it. Check is required; Normalize
// stays null if the definition can be used as it is written.
struct ConditionRow {
    Definition::ConditionCase Case;
    DefinedCondition::Check Check;
    void (*Normalize)(Definition&) = nullptr;  // prepares the definition for Check when the script is read
};

// No case has two rows, so their order is free. A case without a row is reported by Make as
// unsupported.
constexpr ConditionRow kConditionRows[] = {
    {Definition::kPlayerAtBattle, TutorialConditionPlayerAtBattle},
    {Definition::kComparePlayerLevel, TutorialConditionComparePlayerLevel},
    {Definition::kIsFeatureUnlocked, TutorialConditionIsFeatureUnlocked, NormalizeFeature},
    {Definition::kNvsThrottleStatus, TutorialConditionNvsThrottleStatus},
    {Definition::kNvsBoolValue, TutorialConditionNvsBoolValue},
    {Definition::kTutorialIsComplete, TutorialConditionTutorialIsComplete},
    {Definition::kTutorialNotComplete, TutorialConditionTutorialNotComplete},
    {Definition::kAnyOfTutorialsComplete, TutorialConditionAnyOfTutorialsComplete},
    {Definition::kFlagIsSet, TutorialConditionFlagIsSet},
    {Definition::kFlagIsNotSet, TutorialConditionFlagIsNotSet},
    {Definition::kPastEndOfFtue, TutorialConditionPastEndOfFtue},
    {Definition::kStatComparison, TutorialConditionStatComparison},
    {Definition::kTutorialTargetExists, TutorialConditionTutorialTargetExists},
    {Definition::kTutorialTargetDoesNotExist, TutorialConditionTutorialTargetDoesNotExist},
    {Definition::kIsBattleAtStage, TutorialConditionIsBattleAtStage},
    {Definition::kPlantIsUsable, TutorialConditionPlantIsUsable,
     NormalizePlantAlias<&Definition::MutablePlantIsUsable>},
    {Definition::kPlantIsNotUsable, TutorialConditionPlantIsNotUsable,
     NormalizePlantAlias<&Definition::MutablePlantIsNotUsable>},
    {Definition::kPlantIsOnActiveTeam, TutorialConditionPlantIsOnActiveTeam,
     NormalizePlantAlias<&Definition::MutablePlantIsOnActiveTeam>},
    {Definition::kPlantIsNotOnActiveTeam, TutorialConditionPlantIsNotOnActiveTeam},
    {Definition::kIsPlatform, TutorialConditionIsPlatform},
    {Definition::kIsNotPlatform, TutorialConditionIsNotPlatform, NormalizePlatform},
    {Definition::kIsOfAge, TutorialConditionIsOfAge},
    {Definition::kIsNotOfAge, TutorialConditionIsNotOfAge},
};

}  // namespace

// Returns null both for an empty definition, without a message, and for an unsupported one, with a
// logged error. Callers must be ready for null.
TutorialConditionPointer DefinedCondition::Make(const Definition& definition, TutorialServices& services) {
    if (definition.Condition_case() == Definition::CONDITION_NOT_SET) return nullptr;
    const auto row = std::ranges::find(kConditionRows, definition.Condition_case(), &ConditionRow::Case);
    if (row == std::end(kConditionRows)) {
        // The values of a protobuf case enum are field numbers, so the descriptor can supply the
        // field's name for the message.
        TutorialProtobufScriptParser::LogError(
            "Unsupported condition " +
            Definition::descriptor()->FindFieldByNumber(definition.Condition_case())->name());
        return nullptr;
    }
    // Normalize changes the definition, so it gets a copy and the caller's definition stays as it
    // was read.
    Definition normalized = definition;
    if (row->Normalize) row->Normalize(normalized);
    return std::make_unique<DefinedCondition>(std::move(normalized), row->Check, services);
}

// Reads as "value comparison threshold": 5 against 5 is false for less than and true for less than
// or equal. Both sides are 64 bits wide, so 32-bit levels and counts fit without loss.
bool CompareValues(int64_t value, grovenova::ComparisonType comparison, int64_t threshold) {
    switch (comparison) {
        case grovenova::COMPARISON_TYPE_EQUAL:
            return value == threshold;
        case grovenova::COMPARISON_TYPE_NOT_EQUAL:
            return value != threshold;
        case grovenova::COMPARISON_TYPE_LESS_THAN:
            return value < threshold;
        case grovenova::COMPARISON_TYPE_LESS_THAN_OR_EQUAL:
            return value <= threshold;
        case grovenova::COMPARISON_TYPE_GREATER_THAN:
            return value > threshold;
        case grovenova::COMPARISON_TYPE_GREATER_THAN_OR_EQUAL:
            return value >= threshold;
        default:
            // An enum value outside the six known ones is logged at each check and makes the
            // condition false.
            TallowLog::Error(LogCategory::Gameplay, fmt::format("[TutorialCondition] Unknown comparison {0}",
                                                                static_cast<int>(comparison)));
            return false;
    }
}

grovenova::ComparisonType ComparisonTypeUtils::FromString(std::string_view comparisonString) {
    constexpr std::pair<std::string_view, grovenova::ComparisonType> kSigns[] = {
        {"==", grovenova::COMPARISON_TYPE_EQUAL},
        {"!=", grovenova::COMPARISON_TYPE_NOT_EQUAL},
        {"<", grovenova::COMPARISON_TYPE_LESS_THAN},
        {"<=", grovenova::COMPARISON_TYPE_LESS_THAN_OR_EQUAL},
        {">", grovenova::COMPARISON_TYPE_GREATER_THAN},
        {">=", grovenova::COMPARISON_TYPE_GREATER_THAN_OR_EQUAL},
    };
    for (const auto& [sign, type] : kSigns)
        if (sign == comparisonString) return type;
    TallowLog::Error(LogCategory::Gameplay,
                     "[TutorialCondition] Unknown comparison " + std::string(comparisonString));
    return grovenova::COMPARISON_TYPE_EQUAL;
}

}  // namespace Tallow
