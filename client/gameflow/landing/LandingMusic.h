#pragma once

#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/injection/Injector.h"

namespace Tallow {

// The music of the home screen and of the list of all levels.
class LandingMusic final {
  public:
    void Start();
    void Stop();

  private:
    BinderSingleAssetLoader _soundBank{&Larkhill::Service<IAssetManager>()};
};

}  // namespace Tallow
