#include "client/combat/simbridge/SunText.h"

#include "client/content/localization/Culture.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/injection/Injector.h"

namespace Tallow {

std::string FormatPercentRemainder(int32_t whole, int32_t remainder) {
    if (remainder == 0) return std::to_string(whole);
    return *Larkhill::Service<ILocalizationManager>().CurrentCultureInfo().FormatNumber(
        whole + remainder / 100.0, "N1");
}

}  // namespace Tallow
