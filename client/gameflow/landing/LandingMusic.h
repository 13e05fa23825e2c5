#pragma once

#include <optional>

#include "client/content/gameassets/AssetLoaders.h"

namespace Tallow {

// The music of home, which the list of all levels has, too.
class LandingMusic final {
  public:
    void Start();
    void Stop();  // does nothing if the music was not started

  private:
    std::optional<BinderSingleAssetLoader> _soundBank;
};

}  // namespace Tallow
