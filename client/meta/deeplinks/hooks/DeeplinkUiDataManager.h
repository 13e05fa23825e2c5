#pragma once

#include <optional>

#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/propagation/BaseSimpleDataPropagator.h"
#include "client/meta/deeplinks/hooks/DeeplinkUiInfo.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

// Announces the target of a deeplink to the screens. The screen that can scroll or move to the target has to
// call SetHookComplete within a time limit, or else the deeplink fails. If the screen needs more time, it
// first calls SetHookConsumed, which ends the time limit.
template <class Info>
class DeeplinkUiDataManager final : public BaseSimpleGameDataManager<Info> {
    using Base = BaseSimpleGameDataManager<Info>;
    INJECTABLE(Base, _routines, _namedValues);

  public:
    void DeeplinkToHook(const Info& hookData, Larkhill::Callback<bool> onHookNavigationComplete) {
        _onHookNavigationComplete = std::move(onHookNavigationComplete);
        _currentHookData = hookData;
        this->SetUpdatedItem(hookData);
        _wait.Stop();
        _wait = _routines->DelayAction(
            {this, [this] { SetHookComplete(false); }},
            _namedValues->FloatValue(NamedFloats::DeeplinkActionWaitForUiToLoadInSeconds));
    }

    // Returns the target that was announced last. Returns nullopt once SetHookComplete was called for it.
    const std::optional<Info>& CurrentHookData() const { return _currentHookData; }
    void SetHookConsumed() { _wait.Stop(); }  // ends the time limit for SetHookComplete
    void SetHookComplete(bool succeeded) {
        SetHookConsumed();
        _currentHookData.reset();
        _onHookNavigationComplete(succeeded);
    }

  private:
    RoutineCreator* _routines = nullptr;
    const INamedValueService* _namedValues = nullptr;
    Larkhill::Callback<bool> _onHookNavigationComplete;
    std::optional<Info> _currentHookData;
    Engine::RoutineHandle _wait;
};

using DeeplinkUiScrollDataManager = DeeplinkUiDataManager<DeeplinkUiScrollInfo>;
using DeeplinkRoamlyMapsNavigationDataManager = DeeplinkUiDataManager<RoamlyMapsUiNavigationInfo>;

}  // namespace Tallow
