#pragma once

#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// The two texts of a tooltip, as the children "TitleLocId" and "MessageLocId".
class TooltipContentModel final : public TallowModelBase {
  public:
    TooltipContentModel(std::string_view name, std::string_view titleLocId, std::string_view messageLocId)
        : TallowModelBase(name),
          _titleLocIdModel(AddModel(StringModel::Create("TitleLocId", titleLocId, true))),
          _messageLocIdModel(AddModel(StringModel::Create("MessageLocId", messageLocId, true))) {}

    const std::string& TitleLocId() const { return _titleLocIdModel->Value(); }
    const std::string& MessageLocId() const { return _messageLocIdModel->Value(); }
    void SetTitleLocId(std::string_view locId) { Store(*_titleLocIdModel, locId); }
    void SetMessageLocId(std::string_view locId) { Store(*_messageLocIdModel, locId); }

  private:
    void Store(StringModel& child, std::string_view locId) {
        if (child.Value() == locId) return;
        child.SetValue(locId);
        OnPropertyChanged();
    }

    ModelRef<StringModel> _titleLocIdModel, _messageLocIdModel;
};

}  // namespace Tallow
