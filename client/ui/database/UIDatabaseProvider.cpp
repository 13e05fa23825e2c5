#include "client/ui/database/UIDatabaseProvider.h"

#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(UIMetaData);
AUTHORED(GlobalColorConfig);

Engine::Color UIDatabaseProvider::GetGlobalColorForName(std::string_view colorName) const {
    for (const ColorConfig& config : _globalColorConfig->Colors)
        if (config.ModelName == colorName) return config.Color;
    return {0, 0, 0, 0};
}

const ToastMetaData* UIDatabaseProvider::GetToastMetaData(ToastType type) const {
    for (const ToastMetaData& toast : _uiMetaData->Toasts)
        if (toast.Type == type) return &toast;
    return nullptr;
}

const DooberTypeMetaData* UIDatabaseProvider::GetDooberTypeMetaData(DooberType type) const {
    const auto found = std::ranges::find(_uiMetaData->DooberTypes, type, &DooberTypeMetaData::Type);
    return found == _uiMetaData->DooberTypes.end() ? nullptr : &*found;
}

std::vector<std::string> UIDatabaseProvider::GenerateValidPlayerAvatars() const {
    std::vector<std::string> sprites;
    for (const PlayerAvatarMetaData& avatar : _uiMetaData->PlayerAvatars)
        if (avatar.IsEnabled) sprites.push_back(avatar.Icon.substr(avatar.Icon.rfind('.') + 1));
    return sprites;
}

}  // namespace Tallow
