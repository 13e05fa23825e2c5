#include <chrono>
#include <cmath>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StateFile.h"
#include "sdk/kestrel/identity/IdentityControl.h"
#include "sdk/kestrel/services/Device.h"

namespace Kestrel {

namespace {

constexpr int kMinimumAge = 13;
constexpr double kNoBirthdate = INT32_MIN;
constexpr int32_t kNoBirthdateStatus = 1, kNotCompliant = 2, kCompliant = 3;

struct Age {
    Age() {
        StateFile::Load("age", [this](const nlohmann::json& kept) { birthdate = kept.at("birthdate"); });
    }
    void Save() const { StateFile::Save("age", {{"birthdate", birthdate}}); }

    double birthdate = kNoBirthdate;
    uintptr_t requestsMade = 0;
};

std::string scriptedCountry;  // set by SetCountry, for tests; use it only while you hold Lock()

// True from the first second of the birthday on which the player reaches kMinimumAge.
bool IsCompliant(double birthdate) {
    using namespace std::chrono;
    constexpr double kSecondsPerDay = 86400;
    const year_month_day born = sys_days(days(static_cast<int64_t>(std::floor(birthdate / kSecondsPerDay))));
    const auto lock = Lock();
    return sys_time<microseconds>(microseconds(Started().unixMicroseconds())) >=
           sys_days(born + years(kMinimumAge));
}

KestrelNativeRequest* NewAgeRequest() {
    return reinterpret_cast<KestrelNativeRequest*>(++Use<Age>()->requestsMade);
}

KestrelNativeRequest* CheckAge(const char* entry, double birthdate, KestrelFlagCallback callback,
                               void* data) {
    Reply(entry, callback, data, [=] {
        if (birthdate == kNoBirthdate)
            callback(false, NewError(kNotAvailable, "There is no birth date"), data);
        else
            callback(IsCompliant(birthdate), nullptr, data);
    });
    return NewAgeRequest();
}

}  // namespace

void Control::SetCountry(const std::string& countryCode) {
    const auto lock = Lock();
    scriptedCountry = countryCode;
}

extern "C" {

void KestrelBridge_AgeCompliance_setBirthdate(double date) {
    const auto age = Use<Age>();
    age->birthdate = date;
    TryToSave(age.state);
}

double KestrelBridge_AgeCompliance_getBirthdate() { return Use<Age>()->birthdate; }

KestrelNativeRequest* KestrelBridge_AgeCompliance_checkAgeCompliance(KestrelFlagCallback callback,
                                                                     void* data) {
    return CheckAge(__func__, Use<Age>()->birthdate, callback, data);
}

KestrelNativeRequest* KestrelBridge_AgeCompliance_checkAgeComplianceWithBirthdate(
    double date, KestrelFlagCallback callback, void* data) {
    return CheckAge(__func__, date, callback, data);
}

KestrelNativeRequest* KestrelBridge_AgeCompliance_requestRequirements(KestrelTextCallback callback,
                                                                      void* data) {
    Reply(__func__, callback, data, [=] {
        const std::string country =
            scriptedCountry.empty() ? *Device::Parameter("countryCode") : scriptedCountry;
        const nlohmann::json requirements = {{"country", country}, {"minimumAge", kMinimumAge}};
        callback(requirements.dump().c_str(), nullptr, data);
    });
    return NewAgeRequest();
}

int32_t KestrelBridge_AgeCompliance_getComplianceStatus() {
    const double birthdate = Use<Age>()->birthdate;
    if (birthdate == kNoBirthdate) return kNoBirthdateStatus;
    return IsCompliant(birthdate) ? kCompliant : kNotCompliant;
}

int32_t KestrelBridge_ApplicationEnvironment_getAgeCompliance() { return kMinimumAge; }

void KestrelBridge_ApplicationEnvironment_refreshAgeCompliance() {
    PostNotice("kestrel.notification.age_compliance_refreshed", R"({"result":"1"})");
}
}

}  // namespace Kestrel
