#pragma once

#include "client/foundation/injection/Object.h"
#include "client/ui/database/UIMetaData.h"

namespace Tallow {

// Looks up entries of the assets UIMetaData and GlobalColorConfig, which the boot loads before anything needs
// them. If several entries match, the first one counts. If no entry matches, a default is returned.
class UIDatabaseProvider final : public Larkhill::Object {
  public:
    void SetDataOnAssetLoaded(std::shared_ptr<const UIMetaData> data) { _uiMetaData = std::move(data); }
    void SetDataOnAssetLoaded(std::shared_ptr<const GlobalColorConfig> data) {
        _globalColorConfig = std::move(data);
    }

    const GlobalColorConfig* GetGlobalColorConfig() const { return _globalColorConfig.get(); }
    Engine::Color GetGlobalColorForName(std::string_view colorName) const;  // transparent for an unknown name

    const SettingsMetaData& GetSettingsMetaData() const { return _uiMetaData->Settings; }
    const GameLandingMetaData& GetGameLandingMetaData() const { return _uiMetaData->GameLanding; }
    BadgeMetaData GetBadgeMetaData(BadgeKey key) const;  // for an unknown key, the result shows nothing
    const ToastMetaData* GetToastMetaData(ToastType type) const;             // null for an unknown type
    const DooberTypeMetaData* GetDooberTypeMetaData(DooberType type) const;  // null for an unknown type
    std::vector<std::string> GenerateValidPlayerAvatars() const;  // returns the names of the avatars' sprites
    bool IsPlayerAvatar(std::string_view icon) const;  // also true for an avatar that can no longer be chosen

    const std::vector<AuthenticatorMetaData>& GetAuthenticatorMetaData() const {
        return _uiMetaData->Authenticators;
    }
    // Returns an empty entry for an unknown type.
    AuthenticatorMetaData GetAuthenticatorMetaData(SecondaryAuthenticatorType type) const;

    const SectionOfferTypes& OfferTypes() const { return _uiMetaData->Store; }
    const std::vector<SectionSlotSortData>& GetSectionSlotSortData() const {
        return _uiMetaData->Store.SectionSlotSortData;
    }
    Engine::Color GetColorForOfferStatus(OfferStatus offerStatus) const;  // yellow for an unknown status

    // These functions convert between a section or an offer of the store and the name of its throttle, which
    // is a named switch. They return an empty text if there is no match.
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
