#include "client/meta/social/models/ElapsedTime.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/ui/binders/TimeModels.h"

namespace Tallow {

// Days and hours have a second text, for whole numbers: "3 days" instead of "3 days 0 hours".
constexpr size_t kUnitsWithWholeText = 2;

std::string ElapsedTime::Format(const ILocalizationManager& localization, const Texts& texts,
                                TimeSpan elapsed) {
    const TimeSpanParts parts(std::max(elapsed, TimeSpan()));
    const int32_t units[] = {parts.Days, parts.Hours, parts.Minutes, parts.Seconds, 0};
    size_t largest = 0;
    while (largest + 1 < texts.size() && units[largest] == 0)
        ++largest;
    const bool isWhole = largest < kUnitsWithWholeText && units[largest + 1] == 0;
    return localization.Translate(texts[largest] + std::string(isWhole ? "_WHOLE" : ""),
                                  {units[largest], units[largest + 1]});
}

bool ElapsedTime::MinuteTurn::HasCome() {
    const int64_t minute = TimeConversion::FromDateTimeToTimestamp(DateTime::UtcNow()) / 60;
    return std::exchange(_minute, minute) != minute;
}

}  // namespace Tallow
