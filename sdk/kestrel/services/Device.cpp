#include "sdk/kestrel/services/Device.h"

#include <sys/utsname.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <map>

namespace Kestrel {

namespace {

// Returns the file's first line. If `start` is given, returns the value in the first line that begins with
// `start`: "X" for "model name : X".
std::string ReadFact(const char* path, const std::string& start = "") {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        if (!line.starts_with(start)) continue;
        const size_t colon = start.empty() ? std::string::npos : line.find(": ");
        return colon == std::string::npos ? line : line.substr(colon + 2);
    }
    return "";
}

// Returns the device's language and country, such as "es_MX".
std::string DeviceLocale() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value) continue;
        const std::string setting = value;
        const std::string locale = setting.substr(0, setting.find_first_of(".@"));
        if (locale.find('_') != std::string::npos) return locale;
        break;
    }
    return "en_US";
}

std::map<std::string, std::string> ReadParameters() {
    utsname system{};
    uname(&system);
    const std::string locale = DeviceLocale();
    const std::string maker = ReadFact("/sys/class/dmi/id/sys_vendor");
    return {
        {"systemName", system.sysname},
        {"systemVersion", system.release},
        {"deviceAbis", system.machine},
        {"platform", "android"},  // even on a desktop, because this is the client for phones
        {"deviceModel", ReadFact("/sys/class/dmi/id/product_name")},
        {"deviceBrand", maker},
        {"deviceManufacturer", maker},
        {"deviceMemory", std::to_string(sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE) >> 20)},
        {"cpuCoreCount", std::to_string(sysconf(_SC_NPROCESSORS_ONLN))},
        {"cpuChipset", ReadFact("/proc/cpuinfo", "model name")},
        {"deviceLocale", locale},
        {"deviceLanguage", locale.substr(0, locale.find('_'))},
        {"countryCode", locale.substr(locale.find('_') + 1)},
    };
}

}  // namespace

std::optional<std::string> Device::Parameter(const std::string& key) {
    static const std::map<std::string, std::string> parameters = ReadParameters();
    const auto found = parameters.find(key);
    return found == parameters.end() || found->second.empty() ? std::nullopt : std::optional(found->second);
}

}  // namespace Kestrel
