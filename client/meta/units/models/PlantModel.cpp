#include "client/meta/units/models/PlantModel.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/injection/Injector.h"
#include "client/meta/economy/costs/CurrencyModels.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/units/models/UnitStatModel.h"
#include "client/meta/units/traits/DamageTypeModel.h"
#include "client/meta/units/traits/ThreatVectors.h"
#include "client/ui/models/ValueModels.h"
#include "client/ui/tooltips/TooltipContentModel.h"

namespace Tallow {

namespace {

// Describes one child model of a plant's card: its name, how to create it, and how to fill it with the card's
// data. Fill is called only if the card's Info() is not null.
struct PlantKey {
    const char* Name;
    std::function<ModelRef<ModelBase>()> Make;
    std::function<void(ModelBase&, const PlantModel&)> Fill;
    bool IsRefreshed = true;  // false: filled only once
};

// Returns the PlantKey of a child model. `fill` fills the child, and `arguments` are passed to its
// constructor after the name.
template <class Model, class Fill, class... Arguments>
PlantKey Filled(const char* name, Fill fill, Arguments... arguments) {
    return {name, [=]() -> ModelRef<ModelBase> { return NewModel<Model>(name, arguments...); },
            [=](ModelBase& model, const PlantModel& card) { fill(static_cast<Model&>(model), card); }};
}

// Returns the PlantKey of a child model that shows one value of the plant. `get` is the member or the
// function of PlantInfo or PlantModel that returns this value.
template <class Model, class Get, class... Arguments>
PlantKey Valued(const char* name, Get get, Arguments... arguments) {
    const auto fill = [=](Model& model, const PlantModel& card) {
        if constexpr (std::is_invocable_v<Get, const PlantInfo&>)
            model.SetValue(std::invoke(get, *card.Info()));
        else
            model.SetValue(std::invoke(get, card));
    };
    return Filled<Model>(name, fill, arguments...);
}

template <class Get>
PlantKey TextId(const char* name, Get get) {
    return Valued<StringModel>(name, get, "", true);
}

PlantKey Once(PlantKey key) {
    key.IsRefreshed = false;
    return key;
}

using LevelTrackOf = PlantLevelInfo PlantInfo::*;

template <class Member>
auto Of(LevelTrackOf track, Member member) {
    return [=](const PlantInfo& plant) { return std::invoke(member, plant.*track); };
}

PlantKey StatsOf(const char* name, LevelTrackOf track) {
    return Filled<ListModelCollection>(name, [=](auto& list, auto& card) {
        UnitModelLists::UpdateStats(list, (card.Info()->*track).Stats());
    });
}

PlantKey CostOf(const char* name, LevelTrackOf track) {
    return Filled<ListModelCollection>(name, [=](auto& list, auto& card) {
        list.Clear();
        CurrencyBalanceUtils::ConvertCurrencyBalancesToListCollectionModel(
            (card.Info()->*track).CostToLevelUp, list, Larkhill::Service<CurrencyDataManager>());
    });
}

PlantUpgradableStatus GetUpgradableStatus(const PlantInfo& plant) {
    if (plant.BaseLevelInfo.CanLevelUp) return PlantUpgradableStatus::CanUpgrade;
    return plant.SeedCount < plant.SeedsNeeded ? PlantUpgradableStatus::NeedsSeeds
                                               : PlantUpgradableStatus::NeedsCoins;
}

// A plant that is fully grown needs no seeds, and its bar is full.
float GetUpgradeProgress(const PlantInfo& plant) {
    if (plant.SeedsNeeded == 0) return 1;
    return static_cast<float>(plant.SeedCount) / static_cast<float>(plant.SeedsNeeded);
}

const std::vector<PlantKey>& PlantKeys() {
    using Plant = PlantInfo;
    using Track = PlantLevelInfo;
    constexpr LevelTrackOf kBase = &Plant::BaseLevelInfo, kFood = &Plant::PlantFoodLevelInfo,
                           kTaco = &Plant::TacobilityLevelInfo;
    static const std::vector<PlantKey> keys = {
        Valued<IntModel>("PlantId", &Plant::UnitId),
        Valued<StringModel>("Alias", &Plant::Alias),
        TextId("PlantName", &Plant::NameLocId),
        Filled<TooltipContentModel>(
            "NameTooltip", [](auto& tooltip, auto& card) { tooltip.SetTitleLocId(card.Info()->NameLocId()); },
            "", ""),
        Valued<StringModel>("Description", Of(kBase, &Track::GetLocalizedDescription)),
        Once(Valued<StringModel>("UnitIntroText", &Plant::GetLocalizedUnitIntroText)),
        Once(Valued<StringModel>("FlavorText", &Plant::GetLocalizedFlavorText)),
        Valued<SimpleImageModel>("PlantPortrait", &Plant::Portrait),
        Valued<StringModel>("PrefabName", &Plant::PrefabName),
        Valued<StringModel>("UnitDetailsPrefab", &Plant::UnitDetailsPrefab),
        Valued<IntModel>("SunCost", &Plant::SunCost),
        Valued<StringModel>("RoleType", &Plant::RoleType),
        TextId("RoleTypeDisplayText", &Plant::RoleTypeLocId),
        Valued<EnumModel<Rarity>>("Rarity", &Plant::Rarity),
        TextId("RarityDisplayText", &Plant::RarityLocId),
        Filled<DamageTypeModel>("DamageType",
                                [](auto& type, auto& card) {
                                    type.SetValue(card.Info()->DamageTypeId(),
                                                  card.Info()->DamageTypeAlias());
                                }),
        Filled<ThreatVectorCollectionModel>("ThreatVectors",
                                            [](auto& list, auto& card) {
                                                UnitModelLists::UpdateThreatVectors(
                                                    list, *card.Info(),
                                                    Larkhill::Service<GameDataModelProvider>());
                                            }),

        Valued<EnumModel<UnlockStatus>>("UnlockStatus", &Plant::UnlockStatus),
        Valued<IntModel>("UnlockLevel", &Plant::UnlockLevel),
        TextId("UnlockRequirementText", &Plant::UnlockReqLocId),
        Valued<BoolModel>("IsLive", &Plant::IsLive),
        Valued<BoolModel>("IsToCome",
                          [](const Plant& plant) { return !plant.IsUsable() && !plant.HasArrived; }),
        Valued<BoolModel>("IsNewToInventory", &Plant::IsNewToInventory),
        Valued<BoolModel>("IsNewToTeamManager", &Plant::IsNewToTeamManager),
        Valued<BoolModel>("InTeam", &PlantModel::InTeam),
        Valued<BoolModel>("CanUseInTeam",
                          [](const PlantModel& card) { return !card.InTeam() && card.Info()->IsUsable(); }),
        Valued<BoolModel>("Highlighted", &PlantModel::IsHighlighted),
        Once(Valued<BoolModel>("IsLoaner", &PlantModel::IsLoaner)),
        Once(Filled<ColorModel>(
            "Color", [](auto&, auto&) {}, Engine::kWhite)),

        Once(Filled<SimpleImageModel>(
            "SeedIcon", [](auto&, auto&) {}, "atlas.currencies.icon_seeds")),
        Once(Valued<EnumModel<FirstSeedSource>>("FirstSeedSource", &Plant::FirstSeedSource)),
        Valued<IntModel>("CurrentSeeds", &Plant::SeedCount),
        Valued<IntModel>("SeedsNeeded", &Plant::SeedsNeeded),
        Valued<FloatModel>("UpgradeProgress", GetUpgradeProgress),
        Valued<EnumModel<PlantUpgradableStatus>>("UpgradableStatus", GetUpgradableStatus),
        Valued<IntModel>("PlantPower", &Plant::CalculatePlantPower),

        Valued<IntModel>("CurrentLevel", &Plant::CurrentLevel),
        Valued<BoolModel>("CanUpgrade", Of(kBase, &Track::CanLevelUp)),
        StatsOf("Stats", kBase),
        CostOf("LevelUpCost", kBase),

        TextId("PlantFoodAbilityName", Of(kFood, &Track::NameLocId)),
        Valued<StringModel>("PlantFoodAbilityDescription", Of(kFood, &Track::GetLocalizedDescription)),
        Valued<IntModel>("PlantFoodLevel", Of(kFood, &Track::CurrentLevel)),
        Valued<BoolModel>("CanUpgradePlantFood", Of(kFood, &Track::CanLevelUp)),
        Valued<BoolModel>("IsPlantFoodUpgradeOnOffer", Of(kFood, &Track::IsNextLevelOnOffer)),
        StatsOf("PlantFoodStats", kFood),
        CostOf("PlantFoodUpgradeCost", kFood),

        TextId("TacobilityName", Of(kTaco, &Track::NameLocId)),
        Valued<StringModel>("TacobilityDescription", Of(kTaco, &Track::GetLocalizedDescription)),
        Valued<IntModel>("TacobilityLevel", Of(kTaco, &Track::CurrentLevel)),
        Valued<BoolModel>("CanUpgradeTacobility", Of(kTaco, &Track::CanLevelUp)),
        StatsOf("TacobilityStats", kTaco),
        CostOf("TacobilityUpgradeCost", kTaco),

        Valued<BoolModel>("CanUpgradePlantFoodAndTacobility",
                          [](const Plant& plant) {
                              return plant.PlantFoodLevelInfo.CanLevelUp &&
                                     plant.TacobilityLevelInfo.CanLevelUp;
                          }),
    };
    return keys;
}

}  // namespace

PlantModel::PlantModel(std::string_view name, const PlantInfo* info, bool inTeam)
    : IUnitAnimationModel(name, UnitAnimationType::None), _info(info), _inTeam(inTeam) {
    for (size_t row = 0; row < PlantKeys().size(); ++row) {
        AddLazyInstantiator(PlantKeys()[row].Name, [this, row](std::string_view) {
            const ModelRef<ModelBase> child = PlantKeys()[row].Make();
            if (_info) PlantKeys()[row].Fill(*child, *this);
            _madeChildren.emplace_back(row, AddModel(child));
        });
    }
    _fulfillment = AddModel(EnumModel<RequirementFulfillmentStatus>::Create("PreBattleRequirementsStatus"));
    _suggestion = AddModel(EnumModel<RequirementSuggestionStatus>::Create("RequirementSuggestionStatus"));
    _suggestionPriority = AddModel(IntModel::Create("SuggestionPriority"));
    for (const char* flag : {"OverridePlantLevel", "OverrideTacobilityLevel", "OverridePlantFoodLevel"})
        AddModel(BoolModel::Create(flag));
}

template <class Model>
Model& PlantModel::Child(std::string_view key) {
    return static_cast<Model&>(*GetModel(Vantor::Text::InternedString(key)));
}

void PlantModel::SetValue(const PlantInfo* info) {
    if (!info) return;
    _info = info;
    // Loop by index, because listeners may create more children.
    for (size_t i = 0; i < _madeChildren.size(); ++i) {
        const auto [row, child] = _madeChildren[i];
        if (PlantKeys()[row].IsRefreshed) PlantKeys()[row].Fill(*child, *this);
    }
    OnPropertyChanged();
}

void PlantModel::ResetUnit() {
    if (ContainsModel("PlantId")) Child<IntModel>("PlantId").SetValue(-1);
    _currentAnimation->Reset();
}

void PlantModel::SetHighlighted(bool isHighlighted) {
    _isHighlighted = isHighlighted;
    if (ContainsModel("Highlighted")) Child<BoolModel>("Highlighted").SetValue(isHighlighted);
}

void PlantModel::SetAsLoanerPlant(bool isLoaner) {
    _isLoaner = isLoaner;
    Child<BoolModel>("IsLoaner").SetValue(isLoaner);
}

void PlantModel::SetColor(Engine::Color color) {
    Child<ColorModel>("Color").SetValue(color);
    OnPropertyChanged();
}

void PlantModel::SetRequirementStatuses(const PlantRequirementStatus& status) {
    _fulfillment->SetValue(status.FulfillmentStatus);
    _suggestion->SetValue(status.SuggestionStatus);
    _suggestionPriority->SetValue(status.SuggestionPriority);
    OnPropertyChanged();
}

void PlantModel::SetLevelOverrides(int32_t plantLevel, int32_t tacobilityLevel, int32_t plantFoodLevel) {
    const auto impose = [this](const char* flag, const char* key, int32_t level) {
        Child<BoolModel>(flag).SetValue(level != 0);
        if (level != 0) Child<IntModel>(key).SetValue(level);
    };
    impose("OverridePlantLevel", "CurrentLevel", plantLevel);
    impose("OverrideTacobilityLevel", "TacobilityLevel", tacobilityLevel);
    impose("OverridePlantFoodLevel", "PlantFoodLevel", plantFoodLevel);
}

void PlantModel::SetLevels(int32_t plantLevel, int32_t tacobilityLevel, int32_t plantFoodLevel) {
    Child<IntModel>("CurrentLevel").SetValue(plantLevel);
    Child<IntModel>("TacobilityLevel").SetValue(tacobilityLevel);
    Child<IntModel>("PlantFoodLevel").SetValue(plantFoodLevel);
}

}  // namespace Tallow
