#pragma once

#include "client/foundation/injection/Object.h"
#include "client/ui/database/UIMetaData.h"

namespace Tallow {

// Answers from the UI's two assets, which the boot has loaded before anybody asks. A look-up takes the first
// entry that fits, and never fails.
class UIDatabaseProvider final : public Larkhill::Object {
  public:
    void SetDataOnAssetLoaded(std::shared_ptr<const UIMetaData> data) { _uiMetaData = std::move(data); }
    void SetDataOnAssetLoaded(std::shared_ptr<const GlobalColorConfig> data) {
        _globalColorConfig = std::move(data);
    }

    const GlobalColorConfig* GetGlobalColorConfig() const { return _globalColorConfig.get(); }
    Engine::Color GetGlobalColorForName(std::string_view colorName) const;  // else transparent

    const SettingsMetaData& GetSettingsMetaData() const { return _uiMetaData->Settings; }
    const GameLandingMetaData& GetGameLandingMetaData() const { return _uiMetaData->GameLanding; }
    BadgeMetaData GetBadgeMetaData(BadgeKey key) const;                      // else one that shows nothing
    const ToastMetaData* GetToastMetaData(ToastType type) const;             // may be none
    const DooberTypeMetaData* GetDooberTypeMetaData(DooberType type) const;  // or none
    std::vector<std::string> GenerateValidPlayerAvatars() const;             // the names of their sprites
    bool IsPlayerAvatar(std::string_view icon) const;  // also one that can no longer be chosen

    const std::vector<AuthenticatorMetaData>& GetAuthenticatorMetaData() const {
        return _uiMetaData->Authenticators;
    }
    AuthenticatorMetaData GetAuthenticatorMetaData(
        SecondaryAuthenticatorType type) const;  // else an empty one

    const SectionOfferTypes& OfferTypes() const { return _uiMetaData->Store; }
    const std::vector<SectionSlotSortData>& GetSectionSlotSortData() const {
        return _uiMetaData->Store.SectionSlotSortData;
    }
    Engine::Color GetColorForOfferStatus(OfferStatus offerStatus) const;  // else yellow

    // Between the store's sections and offers and the names of their throttles; else empty.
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
