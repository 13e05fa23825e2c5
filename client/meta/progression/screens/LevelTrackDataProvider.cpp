#include <optional>
#include <utility>

#include "client/combat/hud/start/CombatStarter.h"
#include "client/combat/hud/start/PreBattleBoosts.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/progression/screens/AuthoredNames.h"
#include "client/meta/progression/screens/BattleImages.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/store/boosts/BoostPurchaseController.h"
#include "client/meta/units/PlantStaticDataProvider.h"
#include "client/meta/units/SimplePlantModel.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

namespace {

struct BoardImage {
    const char* key;
    const char* kind;
};

constexpr BoardImage kBoardImages[] = {
    {"BackgroundImage", "BoardPreviewBackground_"},
    {"BlurredBackgroundImage", "BoardPreviewBlurredBackground_"},
    {"HeaderImage", "LevelPreview_Header_"},
    {"TiledBackgroundImage", "LevelPreview_BackgroundTile_"},
};

}  // namespace

// Provides the next level: its name and number, its team, the sprites of its board, and the boosts to take
// along.
class LevelTrackDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _trackController, _battles, _plants, _gameData, _inventory, _boostController,
               _boostModelFactory, _boostPurchase, _navigationService, _localization);

    static constexpr int32_t HardLevelDifficultyThreshold = 3;

    void Initialize() override;
    void OnProgressChanged(const ActiveTrackState&) { Fill(); }
    void Fill();
    void FillFromBattle(const BattleElementaryDefinition& battle);
    void RebuildBoosts();
    void OnBoostPurchased(const BoostPurchaseEvent& purchase);
    void OnSelectBoost(PreBattleBoostModel& boost);
    void OnPromptBoostPurchase(PreBattleBoostModel& boost);

    TrackController* _trackController = nullptr;
    const BattleDefinitionProvider* _battles = nullptr;
    const PlantStaticDataProvider* _plants = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    const ILocalizationManager* _localization = nullptr;
    IPlayerInventoryDataManager* _inventory = nullptr;
    PreBattleBoostController* _boostController = nullptr;
    PreBattleBoostModelFactory* _boostModelFactory = nullptr;
    GroveNova::BoostPurchaseController* _boostPurchase = nullptr;
    INavigationService* _navigationService = nullptr;

    ModelRef<StringModel> _trackName, _levelName;
    ModelRef<IntModel> _levelNumber, _numberOfLevels;
    ModelRef<ListModelCollection> _team, _boosts;
    std::optional<int32_t> _wantedBoost;  // the boost to select as soon as it has been bought
    ModelRef<SimpleImageModel> _images[std::size(kBoardImages)];
    ModelRef<SimpleImageModel> _sight;
    ModelRef<BoolModel> _isHardLevel, _isTrackComplete, _isOnOtherTrack;
};
AUTHORED(LevelTrackDataProvider, UIDataProviderBase);

void LevelTrackDataProvider::Initialize() {
    _trackName = AddModel(StringModel::Create("TrackName"));
    _levelNumber = AddModel(IntModel::Create("CurrentLevelNumber"));
    _levelName = AddModel(StringModel::Create("CurrentLevelName"));
    _numberOfLevels = AddModel(IntModel::Create("NumberOfLevels"));
    _team = AddModel(ListModelCollection::Create("CurrentLevelPlantTeam"));
    _boosts = AddModel(ListModelCollection::Create("PreBattleBoosts"));
    for (size_t index = 0; index < std::size(kBoardImages); ++index)
        _images[index] = AddModel(SimpleImageModel::Create(kBoardImages[index].key));
    _sight = AddModel(SimpleImageModel::Create("SightImage"));
    _isHardLevel = AddModel(BoolModel::Create("IsHardLevel"));
    _isTrackComplete = AddModel(BoolModel::Create("IsTrackComplete"));
    _isOnOtherTrack = AddModel(BoolModel::Create("IsOnOtherTrack"));
    Fill();

    Subscribe<&LevelTrackDataProvider::OnProgressChanged>(_trackController->ProgressChanged, this);
    Subscribe<&LevelTrackDataProvider::RebuildBoosts>(_inventory->InventoryUpdated, this);
    Subscribe<&LevelTrackDataProvider::OnBoostPurchased>(_inventory->BoostPurchased, this);
    AddDataActionListener<&LevelTrackDataProvider::OnSelectBoost>("SelectPreBattleBoost", this);
    AddDataActionListener<&LevelTrackDataProvider::OnPromptBoostPurchase>("PromptBoostPurchase", this);
}

void LevelTrackDataProvider::Fill() {
    const TrackDefinition* track = _trackController->CurrentTrackDefinition();
    const TrackLevelEntry* level = _trackController->GetCurrentTrackLevel();
    _trackName->SetValue(track ? ShownName(*_localization, track->Name()) : "");
    _levelNumber->SetValue(_trackController->GetCurrentLevelNumber());
    _levelName->SetValue(level ? ShownName(*_localization, _battles->GetBattleName(level->BattleId())) : "");
    _numberOfLevels->SetValue(track ? track->Levels().size() : 0);
    _isTrackComplete->SetValue(_trackController->IsTrackComplete());
    _isOnOtherTrack->SetValue(!_trackController->IsOnDefaultTrack());
    if (!level) return;
    if (const BattleElementaryDefinition* battle = _battles->GetBattle(level->BattleId()))
        FillFromBattle(*battle);
}

void LevelTrackDataProvider::FillFromBattle(const BattleElementaryDefinition& battle) {
    _team->Clear();
    for (const TeamSlotElementaryDefinition& slot : battle.PreselectedTeam())
        if (const UnitDefinition* plant = _plants->GetDefinition(slot.UnitId()))
            _team->Add(NewModel<SimplePlantModel>("", *plant));
    RebuildBoosts();

    for (size_t index = 0; index < std::size(kBoardImages); ++index)
        _images[index]->SetValue(BattleImages::Board(battle, kBoardImages[index].kind));
    _sight->SetValue(BattleImages::Sight(battle));
    _isHardLevel->SetValue(battle.TargetPerceivedDifficulty() >= HardLevelDifficultyThreshold);
}

void LevelTrackDataProvider::RebuildBoosts() {
    _boosts->Clear();
    for (const PreBattleBoostParameters& boost :
         _gameData->GameplayDatabase().GlobalParameters().PreBattleBoosts())
        if (auto model = _boostModelFactory->Create(boost.UnitId(), "")) _boosts->Add(model);
}

void LevelTrackDataProvider::OnBoostPurchased(const BoostPurchaseEvent& purchase) {
    if (std::exchange(_wantedBoost, {}) != purchase.BoostId) return;
    _boostController->SelectBoost(purchase.BoostId);
    RebuildBoosts();
}

void LevelTrackDataProvider::OnSelectBoost(PreBattleBoostModel& boost) {
    if (_inventory->BoostsOnHand(boost.UnitId) < 1) return OnPromptBoostPurchase(boost);
    if (_boostController->IsSelected(boost.UnitId))
        _boostController->DeselectBoost(boost.UnitId);
    else
        _boostController->SelectBoost(boost.UnitId);
    RebuildBoosts();
}

void LevelTrackDataProvider::OnPromptBoostPurchase(PreBattleBoostModel& boost) {
    if (!_boostPurchase->TrySetActiveOfferForBoost(boost.UnitId)) return;
    if (_inventory->BoostsOnHand(boost.UnitId) < 1) _wantedBoost = boost.UnitId;
    _navigationService->HandleNavigationRequest("show_boost_purchase_panel");
}

}  // namespace Tallow
