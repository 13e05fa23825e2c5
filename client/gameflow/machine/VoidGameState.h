#pragma once

#include "client/gameflow/loading/AirLock.h"
#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

// An empty game state: it shows no screen, and frees all unused assets. Only the cheats bind it.
class VoidGameState final : public TallowGameState {
    INJECTABLE(TallowGameState, _airLock);

  public:
    std::string_view Name() const override { return "VoidState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::Void; }

  private:
    void OnEnterMainState() override {
        _airLock->RunAirlock({ActiveHandle(), [this] { NotifyEnterCompleted(); }});
    }

    AirLock* _airLock = nullptr;
};

}  // namespace Tallow
