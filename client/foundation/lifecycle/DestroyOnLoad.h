#pragma once

#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

// Destroys its object when the scene is loaded. For objects that only help people who edit the scene.
class DestroyOnLoad final : public Larkhill::GameComponent {
  public:
    void OnCreated() override;
};

}  // namespace Tallow
