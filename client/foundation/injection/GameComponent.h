#pragma once

#include "client/foundation/injection/New.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"

namespace Larkhill {

// A component of the game over one of the engine, such as a button. Its fields are filled before its
// OnCreated, where an injector exists by then.
template <class EngineBase>
class GameComponentOver : public EngineBase, public Object {
  public:
    using EngineBase::Object;  // the scene object, not our base

    void OnCreating() final {
        Inject(*this);
        EngineBase::OnCreating();
    }

  protected:
    bool HasEnded() const override { return !Engine::Ref<const EngineBase>(this); }
};

// The base of all other components of the game.
class GameComponent : public GameComponentOver<Engine::Component> {};

}  // namespace Larkhill
