#include "client/meta/units/traits/ThreatVectors.h"

#include <set>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/Unicode.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ProxyModel.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/ThreatVectorDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

namespace {

constexpr const char* kHideThreatWarning = "HideThreatVectorWarningV2";
constexpr int32_t kLevelWithThreatWarnings = 5;

}  // namespace

ThreatVectorModel::ThreatVectorModel(const std::string& alias) : Alias(alias) {
    const std::string key = Vantor::Text::Unicode::ToUpper("attribute_" + alias);
    AddModel(StringModel::Create("Alias", alias));
    AddModel(StringModel::Create("Name", key + "_NAME", true));
    AddModel(StringModel::Create("Desc", key + "_DESC", true));
}

void ThreatVectorCollectionModel::AddThreatVector(ModelRef<ThreatVectorModel> model) {
    _threatVectors->Add(model);
    _hasThreatVectors->SetValue(true);
}

void ThreatVectorCollectionModel::Clear() {
    _hasThreatVectors->SetValue(false);
    _threatVectors->Clear();
}

INJECT_FIELDS(ThreatVectorWarningController, Larkhill::Object, _playerDataManager, _gameData, _dataTransfer,
              _navigationService, _progression)

void ThreatVectorWarningController::TryShowWarning(Units plants, Units zombies,
                                                   Larkhill::Action<> onContinue) {
    if (_progression->CurrentLevel() < kLevelWithThreatWarnings ||
        _playerDataManager->GetDeviceBool(kHideThreatWarning, false))
        return onContinue();
    std::vector<int32_t> endangered = FindEndangeredThreats(plants, zombies);
    if (endangered.empty()) return onContinue();
    _dataTransfer->GiveData(ThreatVectorWarningConfig{std::move(endangered), std::move(onContinue)});
    _navigationService->HandleNavigationRequest("show_threat_warning");
}

std::vector<int32_t> ThreatVectorWarningController::FindEndangeredThreats(Units plants, Units zombies) const {
    std::set<int32_t> counters, seen;
    for (const UnitDefinition* plant : plants)
        counters.insert(plant->ThreatVectorIds().begin(), plant->ThreatVectorIds().end());

    std::vector<int32_t> endangered;
    for (const UnitDefinition* zombie : zombies) {
        for (int32_t threatId : zombie->ThreatVectorIds()) {
            const ThreatVectorDefinition* threat = _gameData->GetThreatVectorDefinition(threatId);
            if (!seen.insert(threatId).second || !threat || threat->MitigationThreatVectorIds().empty())
                continue;
            if (std::ranges::none_of(threat->MitigationThreatVectorIds(),
                                     [&](int32_t id) { return counters.contains(id); }))
                endangered.push_back(threatId);
        }
    }
    return endangered;
}

// Opens the popup of the threat that was tapped.
class ThreatVectorTapDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _navigationService, _dataTransfer);

    void Initialize() override {
        AddDataActionListener<&ThreatVectorTapDataProvider::OnTapped>("ShowThreatVectorInfo", this);
    }

    void OnTapped(ModelBase& model) {
        auto* threat = model.Cast<ThreatVectorModel>();
        if (!threat)
            return TallowLog::Error(LogCategory::Ui, "Threat Vector action not bound to a ThreatVectorModel",
                                    this);
        // Pass a copy: each update of the plant replaces the models in its list.
        _dataTransfer->GiveData(NewModel<ThreatVectorModel>(threat->Alias));
        _navigationService->HandleNavigationRequest("show_threat_vector_info");
    }

    INavigationService* _navigationService = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
};
AUTHORED(ThreatVectorTapDataProvider, UIDataProviderBase);

class ThreatVectorInfoDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _dataTransfer);

    void Initialize() override {
        auto threat = _dataTransfer->ReceiveData<ModelRef<ThreatVectorModel>>();
        AddModel(ProxyModel::Create("ThreatVector", threat ? &**threat : nullptr));
    }

    IGlobalDataTransfer* _dataTransfer = nullptr;
};
AUTHORED(ThreatVectorInfoDataProvider, UIDataProviderBase);

class ThreatVectorWarningDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _dataTransfer, _playerDataManager, _navigationService, _gameData);
    using Self = ThreatVectorWarningDataProvider;

    void Initialize() override {
        _config =
            _dataTransfer->ReceiveData<ThreatVectorWarningConfig>().value_or(ThreatVectorWarningConfig{});
        auto threats = AddModel(NewModel<ThreatVectorCollectionModel>("EndangeredThreats"));
        for (int32_t threatId : _config.EndangeredThreats)
            if (const ThreatVectorDefinition* threat = _gameData->GetThreatVectorDefinition(threatId))
                threats->AddThreatVector(NewModel<ThreatVectorModel>(threat->Alias()));
        AddActionListener<&Self::OnToggled>("ToggleDoNotShowAgain", this);
        AddActionListener<&Self::OnContinue>("ThreatVectorWarningContinue", this);
        AddActionListener<&Self::OnCancel>("ThreatVectorWarningCancel", this);
    }

    void OnToggled(ActionParams params) {
        const bool* isOn = params.size() > 0 ? std::get_if<bool>(&params[0]) : nullptr;
        _doNotShowAgain = isOn && *isOn;
    }

    void OnContinue() {
        PersistFlag();
        std::exchange(_config.OnContinue, {})();
    }

    void OnCancel() {
        PersistFlag();
        _navigationService->HandleNavigationRequest("close_threat_popup");
    }

    void PersistFlag() {
        if (_doNotShowAgain) _playerDataManager->SetDeviceBool(kHideThreatWarning, true);
    }

    IGlobalDataTransfer* _dataTransfer = nullptr;
    IPlayerDataManager* _playerDataManager = nullptr;
    INavigationService* _navigationService = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    ThreatVectorWarningConfig _config;
    bool _doNotShowAgain = false;
};
AUTHORED(ThreatVectorWarningDataProvider, UIDataProviderBase);

}  // namespace Tallow
