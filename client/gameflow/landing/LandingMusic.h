#pragma once

#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/injection/Injector.h"

namespace Tallow {

// The music of home, which the list of all levels has, too.
class LandingMusic final {
  public:
    void Start();
    void Stop();

  private:
    BinderSingleAssetLoader _soundBank{&Larkhill::Service<IAssetManager>()};
};

}  // namespace Tallow
