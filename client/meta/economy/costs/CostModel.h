#pragma once

#include "client/meta/economy/costs/CostInfo.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/models/ValueModels.h"

namespace Tallow {

// The model of a price: "Type", "Value", "Icon", "DisplayString", "CostTextColor", "OfferStatus" and
// "CurrencyAlias". Each is created when it is first asked for.
class CostModel final : public ModelBase {
  public:
    CostModel(std::string_view modelName, std::shared_ptr<const CostInfo> costInfo);

    const std::shared_ptr<const CostInfo>& Info() const { return _costInfo; }  // may be null
    // If `costInfo` is null, keeps Info(), and updates the children from it.
    void SetValue(std::shared_ptr<const CostInfo> costInfo);

  private:
    template <class Model>
    void AddLazy(std::string_view name, ModelRef<Model>& model);
    void Refresh();

    std::shared_ptr<const CostInfo> _costInfo;
    ModelRef<EnumModel<CostType>> _type;
    ModelRef<LongModel> _value;
    ModelRef<SimpleImageModel> _icon;
    ModelRef<StringModel> _displayString, _currencyAlias;
    ModelRef<ColorModel> _costTextColor;
    ModelRef<EnumModel<OfferStatus>> _offerStatus;
};

}  // namespace Tallow
