#include "client/combat/session/CombatOptionsController.h"

#include "client/foundation/preferences/Preferences.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/persistence/records/PlayerDataManager.h"

namespace Tallow {

namespace {
constexpr const char* kAutoStartCombatAfterTacosDeviceKey = "AutoStartTacoTime";
constexpr const char* kAutoDisableTurboModeKey = "AutoDisableTurboMode";
constexpr const char* kRunCombatWithAiPlayerPrefKey = "RunCombatWithAi";
}  // namespace

INJECT_FIELDS(CombatOptionsController, Larkhill::Object, _playerDataManager, _namedValueService)

void CombatOptionsController::Initialize(Larkhill::Callback<> onInitialized) {
    _autoDisableTurboMode = _playerDataManager->GetDeviceBool(kAutoDisableTurboModeKey, true);
    onInitialized();
}

bool CombatOptionsController::ShouldAutoStartCombatAfterTacos() const {
    return _playerDataManager->GetDeviceBool(
        kAutoStartCombatAfterTacosDeviceKey,
        _namedValueService->BoolValue(NamedBools::AutoStartCombatAfterTacosDefault));
}

void CombatOptionsController::SetShouldAutoStartCombatAfterTacos(bool shouldAutoStart) {
    _playerDataManager->SetDeviceBool(kAutoStartCombatAfterTacosDeviceKey, shouldAutoStart);
}

void CombatOptionsController::SetAutoDisableTurboMode(bool value) {
    _autoDisableTurboMode = value;
    _playerDataManager->SetDeviceBool(kAutoDisableTurboModeKey, value);
}

namespace {

bool& AiSwitch() {
    static bool isOn = Preferences::GetInt(kRunCombatWithAiPlayerPrefKey) == 1;
    return isOn;
}

}  // namespace

bool CombatAiController::RunCombatWithAi() { return AiSwitch(); }

void CombatAiController::SetRunCombatWithAi(bool value) {
    AiSwitch() = value;
    Preferences::SetInt(kRunCombatWithAiPlayerPrefKey, value);
}

}  // namespace Tallow
