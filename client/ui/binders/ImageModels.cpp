#include "client/ui/binders/ImageModels.h"

namespace Tallow {

ImageName ImageName::ParseFullImageName(std::string_view fullName) {
    const size_t first = fullName.find('.');
    const size_t second = first == fullName.npos ? first : fullName.find('.', first + 1);
    if (second == fullName.npos) return {};
    const std::string_view rest = fullName.substr(second + 1);
    return {std::string(fullName.substr(0, second)), std::string(rest.substr(0, rest.find('.')))};
}

void SimpleImageModel::OnPropertyChanged(std::string_view propertyName) {
    _parts = ImageName::ParseFullImageName(Value());
    StringModel::OnPropertyChanged(propertyName);
}

SimpleProtraitProviderModel::SimpleProtraitProviderModel(std::string_view name,
                                                         std::string_view fullSpriteName)
    : TallowModelBase(name) {
    AddModel(SimpleImageModel::Create("Portrait", fullSpriteName));
}

void ColorMapImageModel::Store(std::string& field, std::string_view value, std::string_view propertyName) {
    if (value.empty() || value == field) return;
    field = value;
    OnPropertyChanged(propertyName);
}

}  // namespace Tallow
