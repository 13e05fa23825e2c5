/*
 * Fills a hardware profile from the parameters that the application environment reports. Each fact
 * is read as text; numbers are parsed strictly, and a number that is missing or malformed leaves
 * its attribute out. The constructor then sorts the facts into the CPU, display and system groups
 * through the event's own setters.
 */
#include "client/telemetry/beacon/BeaconHardwareProfileEvent.h"

#include <charconv>

#include "client/foundation/text/StringUtils.h"
#include "client/sdkbridge/environment/KestrelBridge_ApplicationEnvironment.h"

namespace Tracking {

namespace {

// An absent parameter becomes an empty text, so callers cannot tell it from one reported as empty.
Text Fact(const char* key) {
    return Tallow::KestrelBridge_ApplicationEnvironment::GetParameter(key).value_or("");
}

// Gives a value only if the whole text is a number: "8" gives 8, while "8 cores" and an empty text
// give nothing.
template <class Number>
std::optional<Number> NumericFact(const char* key) {
    const Text text = Fact(key);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}  // namespace

BeaconHardwareProfileEvent::BeaconHardwareProfileEvent() : BeaconEvent("hardware_profile") {
    using namespace Tallow::KestrelBridge_ApplicationEnvironment;
    // Read once because it goes into both the CPU and the system group.
    const Text chipset = Fact(KESTREL_PARAMETER_CPU_CHIPSET);
    if (const auto cores = NumericFact<Long>(KESTREL_PARAMETER_CPU_CORE_COUNT))
        setCpuAttribute(CpuAttribute::CORE_COUNT, static_cast<Float>(*cores));
    if (!chipset.empty()) setCpuAttribute(CpuAttribute::CHIPSET, chipset);

    const auto width = NumericFact<Long>(KESTREL_PARAMETER_DISPLAY_WIDTH);
    const auto height = NumericFact<Long>(KESTREL_PARAMETER_DISPLAY_HEIGHT);
    if (width) setDisplayAttribute("pixel_width", static_cast<Float>(*width));
    if (height) setDisplayAttribute("pixel_height", static_cast<Float>(*height));
    // A missing or zero side drops the resolution. With 1080 and 2400 the text is "1080x2400".
    if (width.value_or(0) != 0 && height.value_or(0) != 0)
        setDisplayAttribute(DisplayAttribute::RESOLUTION,
                            std::to_string(*width) + "x" + std::to_string(*height));
    if (const auto density = NumericFact<double>(KESTREL_PARAMETER_DISPLAY_DENSITY))
        setDisplayAttribute(DisplayAttribute::DENSITY, *density);

    // The plain texts are passed on even when empty, unlike the chipset and the ABI list.
    setSystemAttribute(SystemAttribute::MODEL_ID, Fact(KESTREL_PARAMETER_DEVICE_MODEL));
    setSystemAttribute(SystemAttribute::MODEL_NAME, Fact(KESTREL_PARAMETER_DEVICE_PRODUCT));
    if (!chipset.empty()) setSystemAttribute(SystemAttribute::CHIPSET, chipset);
    setSystemAttribute(SystemAttribute::MEMORY, Fact(KESTREL_PARAMETER_DEVICE_MEMORY));
    setSystemAttribute(SystemAttribute::DEVICE_ID, Fact(KESTREL_PARAMETER_ANDROID_ID));
    setSystemAttribute(SystemAttribute::DEVICE_NAME, Fact(KESTREL_PARAMETER_DEVICE_CODENAME));
    setSystemAttribute("manufacturer", Fact(KESTREL_PARAMETER_DEVICE_MANUFACTURER));
    setSystemAttribute(SystemAttribute::OS, Fact(KESTREL_PARAMETER_SYSTEM_NAME));
    setSystemAttribute(SystemAttribute::OS_VERSION, Fact(KESTREL_PARAMETER_SYSTEM_VERSION));
    if (const Text abis = Fact(KESTREL_PARAMETER_DEVICE_ABIS); !abis.empty()) {
        Json list = Json::Array();
        // Each name becomes its own list entry: "arm64-v8a,armeabi-v7a" gives two.
        for (Text& abi : Larkhill::StringUtils::Split(abis, ","))
            list.Add(std::move(abi));
        setSystemAttribute(SystemAttribute::ABIS, std::move(list));
    }
}

}  // namespace Tracking
