#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/offers/UpgradeOffers.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/models/ZombieModel.h"
#include "client/meta/units/plants/PlantController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/showcase/UnitDetailsEventBinder.h"
#include "client/meta/units/zombies/ZombieDataManager.h"
#include "client/ui/animation/AnimationBinders.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/screens/WayBack.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The common base of the data providers for two screens: the details of a plant, and the details of a zombie.
class UnitScreenDataProvider : public UIDataProvider {
    INJECTABLE(UIDataProvider, _plants, _zombies, _dataTransfer, _navigationService);

  protected:
    // Adds an action for each of the unit's animations: "PerformCelebrate", for example, plays the animation
    // Celebrate.
    void ListenForAnimations(IUnitAnimationModel& unit) {
        _unit = &unit;
        for (UnitAnimationType type : Larkhill::EnumUtil::GetValuesArray<UnitAnimationType>())
            if (type != UnitAnimationType::None && type != UnitAnimationType::Stopped)
                AddActionListener<&UnitScreenDataProvider::OnPerformAnimation>(
                    std::string(kPerform) + Larkhill::EnumUtil::ToString(type), this);
    }

    void AddStrongAgainstUnits(const ListModelCollection::Models& units) {
        AddModel(ListModelCollection::Create("StrongAgainstUnits"))->AddRange(units);
        AddModel(BoolModel::Create("HasStrongAgainstUnits", !units.empty()));
    }

    PlantDataManager* _plants = nullptr;
    ZombieDataManager* _zombies = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;

  private:
    static constexpr std::string_view kPerform = "Perform";

    void OnPerformAnimation(std::string_view actionName, ActionParams params) {
        _unit->SetAnimation(Larkhill::EnumUtil::Parse<UnitAnimationType>(actionName.substr(kPerform.size())),
                            params);
    }

    IUnitAnimationModel* _unit = nullptr;  // the model of the unit that the screen shows
};

// Provides a plant's screen, with its three upgrades. Input is blocked while an upgrade is being requested.
class UnitDetailsDataProvider final : public UnitScreenDataProvider {
    INJECTABLE(UnitScreenDataProvider, _plantController, _currencies, _features, _inputBlocker, _waitScreen);
    using Self = UnitDetailsDataProvider;

    void Initialize() override {
        _config = _dataTransfer->ReceiveData<ShowUnitDetailsConfig>().value_or(ShowUnitDetailsConfig{});
        const FeatureUnlockInfo plantFood = _features->GetFeatureUnlockInfo(UnlockableFeature::PlantFood);
        AddModel(BoolModel::Create("IsPlant", true));
        AddModel(BoolModel::Create("PlantFoodLocked", !plantFood.IsUnlockedAndEnabled()));
        AddModel(IntModel::Create("PlantFoodUnlockLevel", plantFood.RequiredPlayerLevel));
        AddModel(BoolModel::Create("IsUpgradable", _config.IsUpgradable));
        const PlantInfo* info = _plants->GetPlantInfoById(_config.UnitId);
        if (info && !_config.IsUpgradable) info = (_fighter = info->AsItFights()).get();
        _plant = AddModel(NewModel<PlantModel>("Plant", info, false));
        _plant->SetAsLoanerPlant(_config.IsLoaner);
        _isUpgrading = AddModel(BoolModel::Create("PlantIsUpgrading"));
        _event = AddModel(EnumModel<UnitDetailsEvent>::Create("UnitDetailsEvent", UnitDetailsEvent::None));
        AddModel(BoolModel::Create("IsDeeplinking"));
        AddUpgrade<PlantUpgradeType::Level>("LevelUp");
        AddUpgrade<PlantUpgradeType::TacoAbilityLevel>("UpgradeTacobility");
        AddUpgrade<PlantUpgradeType::PlantFoodLevel>("UpgradePlantFoodAbility");
        AddStrongAgainstUnits(MakeBeatenZombies());

        Subscribe<&Self::RefreshPlant<PlantInfos>>(_plants->DataUpdated(), this);
        // The prices show which currencies the player lacks. So refresh them when a balance changes, too.
        Subscribe<&Self::RefreshPlant<std::vector<CurrencyInfo>>>(_currencies->DataUpdated(), this);
        AddActionListener<&Self::OnGoBack>("GoBack", this);
        AddActionListener<&Self::OnLeaveForAPage>("LeaveForAPage", this);
        AddActionListener<&Self::OnTapped<UnitDetailsEvent::UnitTapped>>("UnitTapped", this);
        AddActionListener<&Self::OnTapped<UnitDetailsEvent::PlantFoodTapped>>("PlantFoodTapped", this);
        AddActionListener<&Self::OnTapped<UnitDetailsEvent::TacobilityTapped>>("TacobilityTapped", this);
        AddDataActionListener<&Self::ShowZombieDetails>("OnViewZombieDetails", this);
        ListenForAnimations(*_plant);
    }

    void OnDispose() override {
        if (_upgrade) EndUpgrade(nullptr);
        UnitScreenDataProvider::OnDispose();
    }

    // Returns an empty list if there are no zombies, as in a game that was started without `--full`. Looking
    // up zombies would then log errors, although the data is right.
    ListModelCollection::Models MakeBeatenZombies() const {
        ListModelCollection::Models models;
        if (!_plant->Info() || _zombies->GetAllZombies().empty()) return models;
        for (ZombieInfo* zombie : _zombies->GetZombieInfos(_plant->Info()->StrongAgainstUnitIds()))
            models.push_back(NewModel<ZombieModel>("", *zombie, 1));
        return models;
    }

    template <class Items>
    void RefreshPlant(const Items&) {
        _plant->SetValue(_plant->Info());
    }

    void OnGoBack() {
        _plant->ResetUnit();
        _event->SetValue(UnitDetailsEvent::None);
        _navigationService->HandleNavigationRequest("close_plant_details");
    }

    void OnLeaveForAPage() {
        _dataTransfer->GiveData(
            DialogLeftForAPage{[config = _config, transfer = _dataTransfer, navigation = _navigationService] {
                if (!config.DialogBelow.empty()) navigation->HandleNavigationRequest(config.DialogBelow);
                config.Open(*transfer, *navigation);
            }});
    }

    template <UnitDetailsEvent event>
    void OnTapped() {
        _event->SetValue(event);
    }

    void ShowZombieDetails(ModelBase& model) {
        const auto* zombie = model.Cast<ZombieModel>();
        if (!zombie)
            return TallowLog::Error(LogCategory::Ui,
                                    "Could not cast " + model.ToString() + " to ZombieModel");
        ShowZombieDetailsConfig{zombie->UnitId(), zombie->CurrentLevel()}.Open(*_dataTransfer,
                                                                               *_navigationService);
    }

    // ---- Upgrades

    template <PlantUpgradeType type>
    void AddUpgrade(const std::string& actionName) {
        _snackbars[type] = AddModel(NewModel<AnimChainCommandModel>(actionName + "Snackbar"));
        AddActionListener<&Self::BeginUpgrade<type>>(actionName, this);
    }

    // Subscribes to the results and blocks input before it requests the upgrade, because the controller may
    // refuse the request at once.
    template <PlantUpgradeType type>
    void BeginUpgrade() {
        if (_upgrade) return;
        _upgrade = type;
        Subscribe<&Self::OnUpgraded>(_plantController->SuccessOf(type), this);
        Subscribe<&Self::EndUpgrade>(_plantController->PlantUpgradeFailure, this);
        _inputBlock = _inputBlocker->Hold("UnitDetailsUpgrade");
        _waiting = _waitScreen->Hold("UnitDetailsUpgrade");
        _isUpgrading->SetValue(true);
        _plantController->AttemptPlantUpgradeOfType(_plant->Info(), type);
    }

    void OnUpgraded(const PlantInfo* plant) {
        // Set Idle first: a snackbar that still plays for the previous upgrade ignores another Play.
        _snackbars[*_upgrade]->SetCommand(AnimChainCommand::Idle);
        _snackbars[*_upgrade]->SetCommand(AnimChainCommand::Play);
        EndUpgrade(plant);
    }

    void EndUpgrade(const PlantInfo*) {
        Unsubscribe<&Self::OnUpgraded>(_plantController->SuccessOf(*_upgrade), this);
        Unsubscribe<&Self::EndUpgrade>(_plantController->PlantUpgradeFailure, this);
        _upgrade.reset();
        _isUpgrading->SetValue(false);
        _inputBlock.Release();
        _waiting.Release();
    }

    PlantController* _plantController = nullptr;
    CurrencyDataManager* _currencies = nullptr;
    const FeatureUnlockDataManager* _features = nullptr;
    InputBlockerController* _inputBlocker = nullptr;
    WaitForNetworkScreenController* _waitScreen = nullptr;

    ShowUnitDetailsConfig _config;
    // A copy of the plant in which all levels are 1, as in every battle. Null if the screen shows the levels
    // that the player has reached.
    std::unique_ptr<const PlantInfo> _fighter;
    ModelRef<PlantModel> _plant;
    ModelRef<BoolModel> _isUpgrading;
    ModelRef<EnumModel<UnitDetailsEvent>> _event;
    std::map<PlantUpgradeType, ModelRef<AnimChainCommandModel>> _snackbars;
    std::optional<PlantUpgradeType> _upgrade;  // the upgrade that is being requested
    UIHold _inputBlock, _waiting;
};
AUTHORED(UnitDetailsDataProvider, UIDataProviderBase);

// Provides a zombie's screen. If there are no zombies, as in a game that was started without `--full`, the
// screen closes at once.
class ZombieDetailsDataProvider final : public UnitScreenDataProvider {
    void Initialize() override {
        const auto config =
            _dataTransfer->ReceiveData<ShowZombieDetailsConfig>().value_or(ShowZombieDetailsConfig{});
        const bool hasZombie = !_zombies->GetAllZombies().empty();
        AddModel(BoolModel::Create("HasZombie", hasZombie));
        if (!hasZombie) return Close();
        ZombieInfo& info = _zombies->GetZombieInfoByIdSafeDefault(config.ZombieID);
        _zombies->SetZombieViewed(info.UnitId());
        _zombie = AddModel(NewModel<ZombieModel>("ZombieDetailsPanel", info, config.Level));

        ListModelCollection::Models beaten;
        for (int32_t plantId : info.StrongAgainstUnitIds())
            if (const PlantInfo* plant = _plants->TryGetPlantInfoById(plantId))
                beaten.push_back(NewModel<PlantModel>("", plant, false));
        AddStrongAgainstUnits(beaten);
        AddActionListener<&ZombieDetailsDataProvider::OnGoBack>("GoBack", this);
        AddActionListener<&ZombieDetailsDataProvider::OnTapped>("ZombieTapped", this);
        ListenForAnimations(*_zombie);
    }

    void OnGoBack() {
        _zombie->ResetUnit();
        Close();
    }

    // A tap doesn't send "PerformDefaultAttack", because the plant on the screen below would attack, too.
    void OnTapped() { _zombie->SetAnimation(UnitAnimationType::DefaultAttack); }

    void Close() { _navigationService->HandleNavigationRequest("close_zombie_details"); }

    ModelRef<ZombieModel> _zombie;
};
AUTHORED(ZombieDetailsDataProvider, UIDataProviderBase);

}  // namespace Tallow
