#include "client/meta/store/mtx/CorvaneDrmDataBuilder.h"

#include "client/foundation/util/PlatformProvider.h"
#include "client/meta/store/api/PriceText.h"
#include "client/meta/store/mtx/KestrelMtxTransaction.h"
#include "client/sdkbridge/environment/KestrelEnvironment.h"
#include "shared/dto/Inventory.proto.h"

namespace Tallow {

namespace {

const char* DrmPlatformName(Larkhill::Platform platform) {
    if (platform == Larkhill::Platform::iOS) return "ios";
    return platform == Larkhill::Platform::Android ? "google" : "unknown";
}

}  // namespace

INJECT_FIELDS(CorvaneDrmDataBuilder, Larkhill::Object, _kestrelCorvaneEnvironment,
              _kestrelApplicationEnvironment, _platformProvider)

DrmTransactionData CorvaneDrmDataBuilder::BuildTransactionData(
    const IKestrelMtxTransaction& transaction) const {
    const auto parameter = [this](const char* name) {
        return _kestrelApplicationEnvironment->GetParameter(name).value_or("");
    };
    const auto addParameters = [&](auto& map, std::initializer_list<const char*> names) {
        for (const char* name : names)
            if (const std::string value = parameter(name); !value.empty()) map[name] = value;
    };

    DrmTransactionData data;
    data.SetMasterSellId(_kestrelCorvaneEnvironment->GetSellId());
    data.SetItemSellId(transaction.GetItemSellId());
    data.SetCorvaneId(_kestrelCorvaneEnvironment->GetCorvaneId());
    data.SetPrice(PriceText(transaction.GetPriceInFractionalMonetaryUnit()));
    data.SetCurrency(transaction.GetCurrencyCode());
    data.SetPlatform(DrmPlatformName(_platformProvider->GetPlatform()));
    data.SetTransactionId(transaction.GetTransactionId());
    data.SetHardwareId(_kestrelCorvaneEnvironment->GetVantorHardwareId());
    data.SetTransactionTime(std::to_string(transaction.GetTimestampInMs()));
    data.SetSystemVersion(parameter("systemVersion"));

    (*data.MutableDidMap())["vantordeviceid"] = _kestrelCorvaneEnvironment->GetVantorDeviceId();
    addParameters(*data.MutableDidMap(), {"androidId", "gaid"});
    for (const auto& [key, id] : _kestrelApplicationEnvironment->GetPlayerIdMap())
        (*data.MutablePidMap())[key] = id;
    addParameters(*data.MutableDeviceInfo(), {"systemName", "limitAdTracking", "iadAttribution"});
    return data;
}

}  // namespace Tallow
