#pragma once

#include "client/foundation/injection/Object.h"
#include "client/ui/database/UIMetaData.h"

namespace Tallow {

// Looks things up in the UI's two assets, which the boot loads before anything needs them. If several entries
// match, the first one counts. If none does, a default is returned.
class UIDatabaseProvider final : public Larkhill::Object {
  public:
    void SetDataOnAssetLoaded(std::shared_ptr<const UIMetaData> data) { _uiMetaData = std::move(data); }
    void SetDataOnAssetLoaded(std::shared_ptr<const GlobalColorConfig> data) {
        _globalColorConfig = std::move(data);
    }

    const GlobalColorConfig* GetGlobalColorConfig() const { return _globalColorConfig.get(); }
    Engine::Color GetGlobalColorForName(std::string_view colorName) const;  // default: transparent

    const SettingsMetaData& GetSettingsMetaData() const { return _uiMetaData->Settings; }
    const GameLandingMetaData& GetGameLandingMetaData() const { return _uiMetaData->GameLanding; }
    BadgeMetaData GetBadgeMetaData(BadgeKey key) const;                      // default: shows nothing
    const ToastMetaData* GetToastMetaData(ToastType type) const;             // default: null
    const DooberTypeMetaData* GetDooberTypeMetaData(DooberType type) const;  // default: null
    std::vector<std::string> GenerateValidPlayerAvatars() const;             // the names of their sprites
    bool IsPlayerAvatar(std::string_view icon) const;  // true even if it can no longer be chosen

    const std::vector<AuthenticatorMetaData>& GetAuthenticatorMetaData() const {
        return _uiMetaData->Authenticators;
    }
    AuthenticatorMetaData GetAuthenticatorMetaData(SecondaryAuthenticatorType type) const;  // default: empty

    const SectionOfferTypes& OfferTypes() const { return _uiMetaData->Store; }
    const std::vector<SectionSlotSortData>& GetSectionSlotSortData() const {
        return _uiMetaData->Store.SectionSlotSortData;
    }
    Engine::Color GetColorForOfferStatus(OfferStatus offerStatus) const;  // default: yellow

    // These convert between the store's sections or offers and the names of their throttles. They return an
    // empty text if there is no match.
    std::string GetNvsKeyForOfferType(std::string_view offerType) const;
    std::string GetOfferTypeForNvsKey(std::string_view nvsKey) const;
    std::string GetNvsKeyForOfferAlias(std::string_view offerAlias) const;
    std::string GetOfferAliasForNvsKey(std::string_view nvsKey) const;
    std::vector<std::string> GetStoreSectionNvsKeys() const;

  private:
    std::shared_ptr<const UIMetaData> _uiMetaData;
    std::shared_ptr<const GlobalColorConfig> _globalColorConfig;
};

}  // namespace Tallow
