#pragma once

#include <vector>

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/gameflow/loading/NavigationWait.h"
#include "client/ui/core/UIHold.h"

namespace Tallow {

class IGlobalDataTransfer;
class INamedValueService;
class INavigationService;
class InputBlockerController;
class ZombieDataManager;

struct UnitIntroConfig {
    std::vector<int32_t> UnitIds;
};

// Presents plants and zombies to the player, one after the other, on a screen of their own.
class UnitIntroController final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    using UnitIds = std::vector<int32_t>;

    bool ShouldShowUnitIntro(const UnitIds& unitIds) const;
    // Presents these units to the player. Calls back with all ids when the intro is over or cancelled. If no
    // intro is shown, calls back at once with an empty list. A second intro replaces the first one, whose
    // callback is then never called.
    void TriggerIntroForUnits(const UnitIds& unitIds, Larkhill::Callback<const UnitIds&> onComplete);
    void CompleteUnitIntro();

  private:
    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;
    const INamedValueService* _namedValues = nullptr;
    InputBlockerController* _inputBlocker = nullptr;
    ZombieDataManager* _zombies = nullptr;

    UnitIds _unitIds;
    Larkhill::Callback<const UnitIds&> _onComplete;
    NavigationWait _opening;
    UIHold _hold;
};

}  // namespace Tallow
