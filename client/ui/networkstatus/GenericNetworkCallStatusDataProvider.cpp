/*
 * Turns status events of server calls into models that binders can show, and uses the wait screen
 * where no binder does. Initialize creates one entry per alias, and SetNetworkStatusModel applies
 * a change at once or keeps it until the data has been propagated. Apply then updates the model
 * and adds or removes a hold on the wait screen. The holds live in the alias entries, so clearing
 * the map releases them.
 */
#include <map>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/propagation/DataPropagationEventDispatcher.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/networkstatus/NetworkCallStatusModel.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Publishes a NetworkCallStatusModel for each GameServerCallApiAlias, with a name such as
// "StartBattleCallStatus". If no binder shows a call's status when the call begins, the wait screen is shown
// until the call ends.
class GenericNetworkCallStatusDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _gameEvents, _dispatcher, _waitForNetworkScreen);
    using Self = GenericNetworkCallStatusDataProvider;

    struct WatchedAlias {
        std::string name;
        ModelRef<NetworkCallStatusModel> model;
        std::vector<UIHold> overlayHolds;
    };

    void Initialize() override;
    void OnDispose() override;
    void SetNetworkStatusModel(const GameServerCallStatusEventParams& change);
    void OnPostPropagate();
    void Apply(const GameServerCallStatusEventParams& change);

    GameEventManager* _gameEvents = nullptr;
    IDataPropagationEventDispatcher* _dispatcher = nullptr;
    WaitForNetworkScreenController* _waitForNetworkScreen = nullptr;

    std::map<GameServerCallApiAlias, WatchedAlias> _aliases;
    std::vector<GameServerCallStatusEventParams> _delayedChanges;
};
AUTHORED(GenericNetworkCallStatusDataProvider, UIDataProviderBase);

void GenericNetworkCallStatusDataProvider::Initialize() {
    Subscribe<&Self::SetNetworkStatusModel>(_gameEvents, GameEvents::Network::GameServerCallStatusChanged,
                                            this);
    Subscribe<&Self::OnPostPropagate>(_dispatcher->ControllerPropagateDataEvents, this);
    for (GameServerCallApiAlias alias : Larkhill::EnumUtil::GetValuesArray<GameServerCallApiAlias>()) {
        // None gets no entry, so Apply ignores a change that carries it.
        if (alias == GameServerCallApiAlias::None) continue;
        WatchedAlias& watched = _aliases[alias];
        watched.name = Larkhill::EnumUtil::ToString(alias) + "CallStatus";
        watched.model = AddModel(NewModel<NetworkCallStatusModel>(watched.name));
    }
}

// Also stops requesting the wait screen, because the end of a call that is still in progress won't be
// reported any more.
void GenericNetworkCallStatusDataProvider::OnDispose() {
    UIDataProvider::OnDispose();
    _aliases.clear();
}

void GenericNetworkCallStatusDataProvider::SetNetworkStatusModel(
    const GameServerCallStatusEventParams& change) {
    // A delayed change waits for OnPostPropagate. A change without the flag is applied at once,
    // even if older ones are still waiting.
    if (change.DelayForDataPropagation)
        _delayedChanges.push_back(change);
    else
        Apply(change);
}

void GenericNetworkCallStatusDataProvider::OnPostPropagate() {
    // The list is emptied before the first change is applied. A change that is added meanwhile
    // waits for the next propagation and can't disturb this loop.
    for (const GameServerCallStatusEventParams& change : std::exchange(_delayedChanges, {}))
        Apply(change);
}

void GenericNetworkCallStatusDataProvider::Apply(const GameServerCallStatusEventParams& change) {
    const auto found = _aliases.find(change.Alias);
    if (found == _aliases.end()) return;
    WatchedAlias& watched = found->second;
    watched.model->SetStatus(change.Status);
    if (change.Status != NetworkCallStatus::InProgress) {
        // The list is empty if a binder showed the status when the call began, as no hold was
        // taken then.
        if (!watched.overlayHolds.empty()) watched.overlayHolds.pop_back();
    } else if (watched.model->InProgressBinderCount() < 1) {
        // Each call that begins without a binder adds its own hold: after two such calls, the
        // first end leaves one hold, and the second end removes it.
        watched.overlayHolds.push_back(_waitForNetworkScreen->Hold(watched.name));
    }
}

}  // namespace Tallow
