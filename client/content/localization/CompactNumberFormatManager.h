#pragma once

#include <memory>
#include <string>

#include "client/foundation/events/Event.h"

namespace Tallow {

struct CompactNumberFormatData;
class IAssetManager;
class ILocalizationManager;

enum class CompactNumberRounding : int32_t { RoundDown, RoundToClosest };

// Writes large amounts in short form: with three digits, 12,345 is "12.3K". It requests an asset when it is
// constructed, so the asset system must have started. Until the asset is loaded, amounts are written in full.
class CompactNumberFormatManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr int32_t InvalidValueForPrecision = -1;

    Larkhill::Event<> FormatsChanged;

    std::string FormatShortNumber(int64_t amount, int32_t displayDigits = 3) const;  // rounds down
    std::string FormatShortNumber(float amount, int32_t displayDigits, CompactNumberRounding rounding,
                                  int32_t precisionOverride = InvalidValueForPrecision) const;

  protected:
    void PostConstruct() override;

  private:
    void LoadData(const std::string& locale);
    // Returns the number by which the amount is divided in its short form, and the suffix: 1000 and "K" for
    // 12,345 with three digits.
    std::pair<int64_t, std::string> FormatFor(int64_t amount, int32_t displayDigits) const;

    IAssetManager* _assetManager = nullptr;
    ILocalizationManager* _localizationManager = nullptr;
    std::shared_ptr<const CompactNumberFormatData> _data;
};

}  // namespace Tallow
