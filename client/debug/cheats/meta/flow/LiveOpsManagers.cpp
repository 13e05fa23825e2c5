#include "client/debug/cheats/meta/flow/LiveOpsManagers.h"

#include "client/boot/lifecycle/EntryPoint.h"
#include "client/debug/cheats/combat/sandbox/CombatCheatUnits.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/liveops/events/EventApi.h"
#include "client/meta/liveops/events/EventController.h"
#include "client/meta/liveops/rating/RateMyAppService.h"
#include "client/meta/liveops/toasts/ToastController.h"
#include "client/meta/social/seeds/ClubsNewSeedDonationToastController.h"
#include "client/meta/units/plants/PlantDataManager.h"

namespace Tallow {

INJECT_FIELDS(ToastDebugManager, Larkhill::Object, _toastController, _plantDataManager)

void ToastDebugManager::SetUp() {
    for (const ToastType type : Larkhill::EnumUtil::GetValuesArray<ToastType>()) {
        // The toast for donated seeds needs plant data from the server, which only the full boot fetches.
        if (type == ToastType::Invalid || (type == ToastType::SeedsDonated && !EntryPoint::UsesFullBoot))
            continue;
        Register(this, TallowDebugMenuPaths::ToastSystem::ShowToastPath + Larkhill::EnumUtil::ToString(type),
                 [this, type] { AddToast(type); });
    }
}

void ToastDebugManager::AddToast(ToastType toastType) {
    if (toastType == ToastType::SeedsDonated) {
        const PlantInfo* plant =
            _plantDataManager->GetPlantInfoByPlantItemAlias(CombatCheatUnits::Load()->ToastPlantAlias);
        return _toastController->AddToast(toastType,
                                          std::make_shared<SeedDonationToastData>("Test Player name", plant));
    }
    _toastController->RemoveAllToastsOfType(toastType);
    _toastController->AddToast(toastType);
}

INJECT_FIELDS(EventDebugManager, Larkhill::Object, _eventController, _eventDataSource, _eventApi)

void EventDebugManager::SetUp() {
    Subscribe<&EventDebugManager::RefreshEventCheats>(_eventController->EventInfoUpdated, this);
    RefreshEventCheats();
}

void EventDebugManager::RefreshEventCheats() {
    std::vector<std::string> running;
    for (const EventInfo& event : _eventDataSource->ActiveEvents())
        running.push_back(event.EventInstanceId);
    // Don't register the same commands again: that would close the menu entry that was just used.
    if (running == _eventInstanceIds) return;

    _eventInstanceIds = std::move(running);
    DebugMenuRegistry::Instance().UnregisterAll(*this);
    for (const std::string& id : _eventInstanceIds)
        Register(this, GroveNovaDebugMenuPaths::Event::IncrementProgress.Format(id),
                 [this, id](int32_t delta) { _eventApi->CheatIncrementEventProgress(id, delta); },
                 {.Min = 1, .DefaultValue = 1});
}

INJECT_FIELDS(RateMyAppDebugManager, Larkhill::Object, _rateMyAppService)

void RateMyAppDebugManager::SetUp() {
    Register(this, TallowDebugMenuPaths::RateMyApp::TriggerRateMyAppFlow,
             [this] { _rateMyAppService->ShowRateMyAppPromptIfPossible({}); });
}

}  // namespace Tallow
