#pragma once

#include <optional>

#include "client/content/localization/Language.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

// Gets every text that the game looks up, and may replace it, to help those who test layouts and
// translations.
class ILocalizationDebugConfiguration {
  public:
    // Returns the text to show in place of `localizedText`, or nullopt to show `localizedText` itself.
    virtual std::optional<std::string> TryGetDebugStringForAvailableLocalization(
        std::string_view stringId, std::string_view localizedText) const = 0;
    virtual std::string GetDebugStringForMissingLocalization(std::string_view stringId,
                                                             Language language) const = 0;

    virtual void SetLanguage(Language language) = 0;
    virtual void ToggleShowStringId() = 0;
    virtual void PadStringWithCharacters(int32_t padding) = 0;
};

// The implementation for players. It changes no text, and logs missing ones.
class NullLocalizationDebugConfiguration final : public Larkhill::Object,
                                                 public ILocalizationDebugConfiguration {
  public:
    std::optional<std::string> TryGetDebugStringForAvailableLocalization(std::string_view,
                                                                         std::string_view) const override {
        return std::nullopt;
    }
    std::string GetDebugStringForMissingLocalization(std::string_view stringId,
                                                     Language language) const override;

    void SetLanguage(Language) override { Refuse("SetLanguage"); }
    void ToggleShowStringId() override { Refuse("ToggleShowStringId"); }
    void PadStringWithCharacters(int32_t) override { Refuse("PadStringWithCharacters"); }

  private:
    static void Refuse(const std::string& operation);
};

}  // namespace Tallow
