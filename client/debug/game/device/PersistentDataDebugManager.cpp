#include "client/debug/game/device/PersistentDataDebugManager.h"

#include <filesystem>

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/preferences/LocalPrefs.h"
#include "client/sdkbridge/stores/KestrelBridge_Persistence.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/popups/IUIPopupService.h"
#include "engine/platform/DataPath.h"

namespace Tallow {

namespace {

GenericMessageBoxParameters Untranslated(const char* title, const char* message) {
    return {.Title = title, .ShouldLocalizeTitle = false, .Message = message, .ShouldLocalizeMessage = false};
}

}  // namespace

void PersistentDataDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::PersistentData;
    Register(this, Paths::ResetLocalData, [] {
        ShowConfirmationPopup("Reset local data",
                              "Reset local data and reboot the app?\n[Warning] This cannot be undone.",
                              [] { QuitAndReset(Reset::LocalData); });
    });
    Register(this, Paths::ResetAllData, [] {
        ShowConfirmationPopup(
            "Reset all app data",
            "Reset all persistent data? This will terminate the app.\n[Warning] This cannot be undone.",
            [] { QuitAndReset(Reset::AllData); });
    });
    Register(this, Paths::DeletePersona, [] {
        ShowConfirmationPopup("Delete persona",
                              "Delete persona (identity) and reset all app data? This will terminate the "
                              "app.\n[Warning] This cannot be undone.",
                              DeletePersona);
    });
}

void PersistentDataDebugManager::QuitAndReset(Reset what) {
    _confirmed = what;
    Larkhill::Service<ILifecycleController>().Quit();
}

void PersistentDataDebugManager::DeletePersona() {
    if (!Larkhill::Service<IIdentityProvider>().CurrentPersonaId().empty())
        return QuitAndReset(Reset::AllData);
    if (IUIPopupService* popups = PreparePopups()) {
        popups->ActivateGenericMessageBox(
            Untranslated(
                "Delete persona failed",
                "Could not retrieve the persona to delete it. Please make sure Keystone is fully logged in."),
            Larkhill::Action<>([] {}));
    }
}

// Deletes the preferences. For AllData, also deletes the data folder, which also contains the data of the
// local replacement for the mobile SDK.
void PersistentDataDebugManager::DeleteWhatWasConfirmed() {
    const Reset what = std::exchange(_confirmed, Reset::Nothing);
    if (what != Reset::Nothing) LocalPrefs().DeleteAll();
    if (what != Reset::AllData) return;
    std::error_code error;
    std::filesystem::remove_all(Engine::DataPath::Get(), error);
    if (error) TallowLog::Error(LogCategory::System, "The data folder can't be deleted: " + error.message());
}

// Returns the popup service. Before that, clears the allow and deny lists of a running tutorial, because
// these lists would block taps on the message box.
IUIPopupService* PersistentDataDebugManager::PreparePopups() {
    IUIPopupService* popups = Larkhill::FindService<IUIPopupService>();
    if (auto* lists = Larkhill::FindService<IUiAllowDenyListSystem>(); lists && popups) {
        lists->ClearAllowList();
        lists->ClearDenyList();
    }
    return popups;
}

void PersistentDataDebugManager::ShowConfirmationPopup(const char* title, const char* message,
                                                       Larkhill::Action<> onConfirm) {
    if (IUIPopupService* popups = PreparePopups()) {
        popups->ActivateGenericMessageBox(
            Untranslated(title, message),
            {{.ButtonText = "Okay", .ButtonCallback = std::move(onConfirm), .LocalizeText = false},
             {.ButtonText = "Cancel", .IsDefaultAction = true, .LocalizeText = false}});
    }
}

void KestrelPersistenceDebugMenus::SetUp() {
    Register(this, TallowDebugMenuPaths::Persistence::WipeAllDataAndForceTerminate,
             [] { Larkhill::Service<KestrelPersistenceServiceWrapper>().WipeAllDataAndForceTerminate(); });
}

}  // namespace Tallow
