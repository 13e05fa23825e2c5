#pragma once

#include "client/foundation/injection/New.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"

namespace Larkhill {

// The base of game components that extend a component of the engine, such as a button. Their injected fields
// are filled before OnCreated is called, if there is an injector by then.
template <class EngineBase>
class GameComponentOver : public EngineBase, public Object {
  public:
    using EngineBase::Object;  // so that Object() is the scene object, and not the class Larkhill::Object

    void OnCreating() final {
        Inject(*this);
        EngineBase::OnCreating();
    }

  protected:
    bool HasEnded() const override { return !Engine::Ref<const EngineBase>(this); }
};

// The base of game components that extend no particular component of the engine.
class GameComponent : public GameComponentOver<Engine::Component> {};

}  // namespace Larkhill
