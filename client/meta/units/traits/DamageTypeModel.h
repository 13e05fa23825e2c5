#pragma once

#include "client/ui/binders/ImageModels.h"

namespace Tallow {

// The damage type of a unit, with its texts and icons. The data action "ShowDamageTypeInfo" explains it.
class DamageTypeModel final : public ModelBase {
  public:
    using ModelBase::ModelBase;

    void SetValue(int32_t id, const std::string& alias);
    int32_t Id() const { return _id->AsInt(); }

  private:
    ModelRef<IntModel> _id = AddModel(IntModel::Create("Id"));
    ModelRef<StringModel> _alias = AddModel(StringModel::Create("Alias"));
    ModelRef<StringModel> _typeName = AddModel(StringModel::Create("Name", "", true));
    ModelRef<StringModel> _description = AddModel(StringModel::Create("Description", "", true));
    ModelRef<SimpleImageModel> _icon = AddModel(SimpleImageModel::Create("Icon"));
    ModelRef<SimpleImageModel> _flatIcon = AddModel(SimpleImageModel::Create("FlatIcon"));
};

}  // namespace Tallow
