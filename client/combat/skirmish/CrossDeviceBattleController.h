#pragma once

#include <string>

#include "client/foundation/events/Action.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

class BattleDataController;
class BattleDataManager;
class InputBlockerController;
class IUIPopupService;
struct SkirmishInfo;
class TempStartCombatConfigProvider;

// Offers to abandon a skirmish whose first stage was won on another device. The skirmish can't be continued
// here, because its lawn is saved on the other device.
class CrossDeviceBattleController final : public Larkhill::Object {
    INJECTABLE();

  public:
    using Abandoned = Larkhill::Action<const std::string&>;  // the argument is the battle's id

    bool WasStartedOnAnotherDevice(const SkirmishInfo& skirmish) const;
    void AskToAbandon(const SkirmishInfo& skirmish, Abandoned onAbandoned, Larkhill::Action<> onCancel = {});

  private:
    void Abandon(const SkirmishInfo& skirmish, const Abandoned& onAbandoned);

    BattleDataManager* _battleDataManager = nullptr;
    BattleDataController* _battleDataController = nullptr;
    TempStartCombatConfigProvider* _configProvider = nullptr;
    InputBlockerController* _inputBlocker = nullptr;
    IUIPopupService* _popups = nullptr;
};

}  // namespace Tallow
