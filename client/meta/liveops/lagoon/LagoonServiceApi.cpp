#include "client/meta/liveops/lagoon/LagoonServiceApi.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/LocaleUtils.h"
#include "client/foundation/util/PlatformProvider.h"
#include "client/meta/liveops/lagoon/LagoonSegmentationUtils.h"
#include "client/meta/liveops/triggers/LagoonDataManager.h"
#include "client/sdkbridge/environment/KestrelEnvironment.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonService.h"
#include "engine/platform/Screen.h"
#include "shared/dto/LagoonVariablesDTO.proto.h"

namespace Tallow {

INJECT_FIELDS(LagoonServiceApi, Larkhill::Object, _lagoonDataSource, _segmentationUtils, _platformProvider,
              _corvaneEnvironment, _localizationManager)

void LagoonServiceApi::RequestService(const std::vector<std::string>& triggerIds,
                                      Larkhill::Callback<> onComplete) {
    if (triggerIds.empty()) return onComplete();
    const KestrelBridge_LagoonService::AssetResolution screen{
        static_cast<uint32_t>(Engine::Screen::Width()), static_cast<uint32_t>(Engine::Screen::Height())};
    auto onTrigger = [this, awaited = triggerIds, received = std::vector<ReceivedLagoonTrigger>(),
                      onComplete = std::move(onComplete)](const LagoonTriggerHandle& trigger,
                                                          const KestrelErrorHandle&) mutable {
        received.push_back(ReceivedLagoonTrigger::Of(*trigger));
        if (const auto id = std::ranges::find(awaited, received.back().TriggerId); id != awaited.end())
            awaited.erase(id);
        if (!awaited.empty()) return;
        _lagoonDataSource->Update(std::exchange(received, {}));
        onComplete();
    };
    KestrelBridge_LagoonService::RequestTriggers(triggerIds, _segmentationUtils->GetSegmentationParams(),
                                                 std::vector(triggerIds.size(), screen),
                                                 std::move(onTrigger));
}

LagoonActionRequest LagoonServiceApi::CreateLagoonRequestAction() const {
    std::string platform = Larkhill::EnumUtil::ToString(_platformProvider->GetPlatform());
    std::ranges::transform(platform, platform.begin(),
                           [](unsigned char letter) { return std::tolower(letter); });
    const std::string& locale = _localizationManager->CurrentLocale();

    LagoonActionRequest request;
    request.SetPlatform(platform);
    request.SetTitleId(_corvaneEnvironment->GetSellId());
    request.SetTitleIdType("sellid");
    request.SetLanguage(locale.substr(0, locale.find('-')));
    request.SetCountry(LocaleUtils::GetCurrentDeviceLocale());
    return request;
}

}  // namespace Tallow
