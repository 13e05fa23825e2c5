#pragma once

#include "client/combat/session/phases/GameOverState.h"

namespace Tallow {

// Ends a sandbox battle without recording it. After a won first stage, the second stage begins; after any
// other end, the hub opens.
class SandboxGameOverState final : public IGameOverState {
  public:
    using IGameOverState::IGameOverState;

  private:
    void OnEnter() override;
};

}  // namespace Tallow
