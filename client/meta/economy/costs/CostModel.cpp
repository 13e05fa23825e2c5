#include "client/meta/economy/costs/CostModel.h"

namespace Tallow {

CostModel::CostModel(std::string_view modelName, std::shared_ptr<const CostInfo> costInfo)
    : ModelBase(modelName), _costInfo(std::move(costInfo)) {
    AddLazy("Type", _type);
    AddLazy("Value", _value);
    AddLazy("Icon", _icon);
    AddLazy("DisplayString", _displayString);
    AddLazy("CostTextColor", _costTextColor);
    AddLazy("OfferStatus", _offerStatus);
    AddLazy("CurrencyAlias", _currencyAlias);
}

void CostModel::SetValue(std::shared_ptr<const CostInfo> costInfo) {
    if (costInfo) _costInfo = std::move(costInfo);
    Refresh();
}

template <class Model>
void CostModel::AddLazy(std::string_view name, ModelRef<Model>& model) {
    AddLazyInstantiator(name, [this, &model](std::string_view key) {
        model = AddModel(Model::Create(key, {}));
        Refresh();
    });
}

void CostModel::Refresh() {
    if (_costTextColor)
        _costTextColor->SetValue(_costInfo ? _costInfo->CostTextColor() : Engine::Color{0, 0, 0, 0});
    if (!_costInfo) return;
    if (_type) _type->SetValue(_costInfo->Type());
    if (_value) _value->SetValue(static_cast<int64_t>(std::min(_costInfo->Value(), 0x1p62f)));
    if (_icon) _icon->SetValue(_costInfo->Icon());
    if (_displayString) _displayString->SetValue(_costInfo->DisplayString());
    if (_offerStatus) _offerStatus->SetValue(_costInfo->OfferStatus());
    if (_currencyAlias) _currencyAlias->SetValue(_costInfo->CurrencyAlias());
}

}  // namespace Tallow
