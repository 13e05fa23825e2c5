#include "client/combat/presentation/bars/DamageTypeStringKeyLookup.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/units/traits/DamageTypeModel.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ProxyModel.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

void DamageTypeModel::SetValue(int32_t id, const std::string& alias) {
    const DamageTypeStringKeys& keys = DamageTypeStringKeyLookup::GetStringKeys(alias);
    _id->SetValue(id);
    _alias->SetValue(alias);
    _typeName->SetValue(keys.NameLocKey);
    _description->SetValue(keys.DescriptionLocKey);
    _icon->SetValue(keys.IconPath);
    _flatIcon->SetValue(keys.FlatIconPath);
}

// Opens the screen of damage types at the damage type that was tapped.
class DamageTypeTapDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _navigationService, _dataTransfer);

    void Initialize() override {
        AddDataActionListener<&DamageTypeTapDataProvider::OnTapped>("ShowDamageTypeInfo", this);
    }

    void OnTapped(ModelBase& model) {
        auto* damageType = model.Cast<DamageTypeModel>();
        if (!damageType)
            return TallowLog::Error(LogCategory::Ui, "Damage Type action not bound to a DamageTypeModel",
                                    this);
        _dataTransfer->GiveData(ModelRef<DamageTypeModel>(damageType));
        _navigationService->HandleNavigationRequest("show_damage_type_info");
    }

    INavigationService* _navigationService = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
};
AUTHORED(DamageTypeTapDataProvider, UIDataProviderBase);

// Provides the data of the damage type screen. The screen opens with the DamageTypeModel that was tapped. If
// the player then selects another damage type, the model _browsed shows it.
class DamageTypeDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _dataTransfer, _gameData);

    static constexpr int32_t DefaultDamageTypeId = 1;
    static std::string ActionOf(const DamageTypeDefinition& type) {
        return "select_damage_type_" + type.Alias();
    }

    void Initialize() override {
        _selectedId = AddModel(IntModel::Create("SelectedDamageTypeId"));
        _selected = AddModel(ProxyModel::Create("SelectedDamageType"));
        _browsed = AddModel(NewModel<DamageTypeModel>());
        if (auto tapped = _dataTransfer->ReceiveData<ModelRef<DamageTypeModel>>())
            Show(**tapped);
        else
            Browse(_gameData->GetDamageTypeDefinition(DefaultDamageTypeId));
        for (const DamageTypeDefinition* type : _gameData->GetAllDamageTypeDefinitions())
            AddActionListener<&DamageTypeDataProvider::OnSelected>(ActionOf(*type), this);
    }

    void OnSelected(std::string_view actionName, ActionParams) {
        for (const DamageTypeDefinition* type : _gameData->GetAllDamageTypeDefinitions())
            if (ActionOf(*type) == actionName) Browse(*type);
    }

    void Browse(const DamageTypeDefinition& type) {
        _browsed->SetValue(type.Id(), type.Alias());
        Show(*_browsed);
    }

    void Show(DamageTypeModel& type) {
        _selectedId->SetValue(type.Id());
        _selected->SetReferencedModel(&type);
    }

    IGlobalDataTransfer* _dataTransfer = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    ModelRef<IntModel> _selectedId;
    ModelRef<ProxyModel> _selected;
    ModelRef<DamageTypeModel> _browsed;
};
AUTHORED(DamageTypeDataProvider, UIDataProviderBase);

}  // namespace Tallow
