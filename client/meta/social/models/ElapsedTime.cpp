#include "client/meta/social/models/ElapsedTime.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/ui/binders/TimeModels.h"

namespace Tallow {

std::string ElapsedTime::Format(const ILocalizationManager& localization, const Texts& texts,
                                TimeSpan elapsed) {
    const TimeSpanParts parts(std::max(elapsed, TimeSpan()));
    const int32_t units[] = {parts.Days, parts.Hours, parts.Minutes, parts.Seconds, 0};
    size_t largest = 0;
    while (largest + 1 < texts.size() && units[largest] == 0)
        ++largest;
    return localization.Translate(texts[largest], {units[largest], units[largest + 1]});
}

}  // namespace Tallow
