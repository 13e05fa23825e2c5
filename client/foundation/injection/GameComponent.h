#pragma once

#include "client/foundation/injection/Object.h"
#include "engine/core/Component.h"

namespace Larkhill {

// The base of all components of the game. Its fields are filled before its OnCreated, where an injector
// exists by then.
class GameComponent : public Engine::Component, public Object {
  public:
    using Engine::Component::Object;  // the scene object, not our base

    void OnCreating() final;

  protected:
    bool HasEnded() const override;
};

}  // namespace Larkhill
