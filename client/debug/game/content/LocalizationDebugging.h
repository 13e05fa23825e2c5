#pragma once

#include "client/content/localization/ILocalizationDebugConfiguration.h"
#include "client/debug/menu/DebugManager.h"

namespace Tallow {

class ILocalizationManager;

// Helps to find texts that are missing or too long: shows the ids of the texts, makes the texts longer, and
// marks missing texts.
class LocalizationDebugConfiguration final : public Larkhill::Object, public ILocalizationDebugConfiguration {
    INJECTABLE();

  public:
    std::optional<std::string> TryGetDebugStringForAvailableLocalization(
        std::string_view stringId, std::string_view localizedText) const override;
    std::string GetDebugStringForMissingLocalization(std::string_view stringId,
                                                     Language language) const override;
    void SetLanguage(Language language) override;
    void ToggleShowStringId() override;
    // Adds `padding` / 2 characters to each side of every text.
    void PadStringWithCharacters(int32_t padding) override;

  private:
    Larkhill::Provider<ILocalizationManager> _localizationManager;
    bool _shouldShowStringId = false;
    std::string _padding;
};

// The debug commands for localized texts.
class LocalizationDebugManager final : public DebugManager {
    INJECTABLE();

    void SetUp() override;

    ILocalizationDebugConfiguration* _configuration = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
};

}  // namespace Tallow
