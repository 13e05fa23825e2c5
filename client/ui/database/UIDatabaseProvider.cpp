#include "client/ui/database/UIDatabaseProvider.h"

#include "engine/fields/NamedClass.h"

namespace Tallow {

namespace {

template <class Row>
std::string LookUp(const std::vector<Row>& rows, std::string Row::* from, std::string_view key,
                   std::string Row::* to) {
    const auto found = std::ranges::find(rows, key, from);
    return found == rows.end() ? "" : (*found).*to;
}

}  // namespace

AUTHORED(UIMetaData);
AUTHORED(GlobalColorConfig);

Engine::Color UIDatabaseProvider::GetGlobalColorForName(std::string_view colorName) const {
    for (const ColorConfig& config : _globalColorConfig->Colors)
        if (config.ModelName == colorName) return config.Color;
    return {0, 0, 0, 0};
}

BadgeMetaData UIDatabaseProvider::GetBadgeMetaData(BadgeKey key) const {
    const auto found = std::ranges::find(_uiMetaData->Badges, key, &BadgeMetaData::Key);
    return found == _uiMetaData->Badges.end() ? BadgeMetaData() : *found;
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

bool UIDatabaseProvider::IsPlayerAvatar(std::string_view icon) const {
    return std::ranges::count(_uiMetaData->PlayerAvatars, icon, &PlayerAvatarMetaData::Icon) > 0;
}

AuthenticatorMetaData UIDatabaseProvider::GetAuthenticatorMetaData(SecondaryAuthenticatorType type) const {
    const auto found =
        std::ranges::find(_uiMetaData->Authenticators, type, &AuthenticatorMetaData::AuthenticatorType);
    return found == _uiMetaData->Authenticators.end() ? AuthenticatorMetaData() : *found;
}

Engine::Color UIDatabaseProvider::GetColorForOfferStatus(OfferStatus offerStatus) const {
    for (const OfferStatusColor& row : _uiMetaData->Store.ColorForOfferStatus)
        if (row.OfferStatus == offerStatus) return row.ItemStatusColor;
    return {1, 0.92156863f, 0.015686275f, 1};
}

std::string UIDatabaseProvider::GetNvsKeyForOfferType(std::string_view offerType) const {
    return LookUp(_uiMetaData->Store.NVSKeyForOfferType, &NvsForOfferType::OfferType, offerType,
                  &NvsForOfferType::NVSKey);
}

std::string UIDatabaseProvider::GetOfferTypeForNvsKey(std::string_view nvsKey) const {
    return LookUp(_uiMetaData->Store.NVSKeyForOfferType, &NvsForOfferType::NVSKey, nvsKey,
                  &NvsForOfferType::OfferType);
}

std::string UIDatabaseProvider::GetNvsKeyForOfferAlias(std::string_view offerAlias) const {
    return LookUp(_uiMetaData->Store.NVSKeyForOfferAlias, &NvsForOfferAlias::OfferAlias, offerAlias,
                  &NvsForOfferAlias::NVSKey);
}

std::string UIDatabaseProvider::GetOfferAliasForNvsKey(std::string_view nvsKey) const {
    return LookUp(_uiMetaData->Store.NVSKeyForOfferAlias, &NvsForOfferAlias::NVSKey, nvsKey,
                  &NvsForOfferAlias::OfferAlias);
}

std::vector<std::string> UIDatabaseProvider::GetStoreSectionNvsKeys() const {
    std::vector<std::string> keys;
    for (const NvsForOfferType& row : _uiMetaData->Store.NVSKeyForOfferType)
        keys.push_back(row.NVSKey);
    return keys;
}

}  // namespace Tallow
