#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/foundation/events/Action.h"

namespace Tallow {

class IUIPopupService;

// Debug commands that delete the data which the program has stored on the device. They ask for confirmation,
// and then quit the program.
class PersistentDataDebugManager final : public DebugManager {
  public:
    // The program must call this last: whatever is saved afterwards would bring deleted data back.
    static void DeleteWhatWasConfirmed();

  private:
    enum class Reset { Nothing, LocalData, AllData };

    void SetUp() override;
    static void QuitAndReset(Reset what);
    static void DeletePersona();
    static IUIPopupService* PreparePopups();
    static void ShowConfirmationPopup(const char* title, const char* message, Larkhill::Action<> onConfirm);

    static inline Reset _confirmed = Reset::Nothing;
};

// Makes the SDK erase what it has stored, which ends the process.
class KestrelPersistenceDebugMenus final : public DebugManager {
    void SetUp() override;
};

}  // namespace Tallow
