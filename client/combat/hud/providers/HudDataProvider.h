#pragma once

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/ui/core/UIDataProvider.h"

namespace Tallow {

// A provider that listens to the battle's model, until it is disposed.
class HudDataProvider : public UIDataProvider {
    INJECTABLE(UIDataProvider, _combatModel);

  protected:
    template <auto Method, class Owner, class... Arguments>
    void Listen(Larkhill::Event<Arguments...>& event, Owner* owner) {
        _subscriptions.emplace_back(&event, Larkhill::MakeDelegate<Method>(event, owner));
        event.Add(_subscriptions.back().second);
    }

    void OnDispose() override {
        for (auto& [event, listener] : std::exchange(_subscriptions, {}))
            event->Remove(listener);
        UIDataProvider::OnDispose();
    }

    CombatGuiModel* _combatModel = nullptr;

  private:
    std::vector<std::pair<Larkhill::EventBase*, Larkhill::Delegate>> _subscriptions;
};

}  // namespace Tallow
