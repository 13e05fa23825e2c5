#pragma once

#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

// For what stands in a scene only to be seen while somebody works on it.
class DestroyOnLoad final : public Larkhill::GameComponent {
  public:
    void OnCreated() override;
};

}  // namespace Tallow
