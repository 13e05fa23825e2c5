#pragma once

#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

class GameEventManager;
class INavigationService;

// The list of all levels, from which any battle can be started.
class LevelSelectLandingState final : public TallowGameState {
    INJECTABLE();

  public:
    std::string_view Name() const override { return "LevelSelectLandingState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::LevelSelectHub; }

  private:
    void OnEnterMainState() override;
    void OnExitMainState() override;

    INavigationService* _navigationService = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
