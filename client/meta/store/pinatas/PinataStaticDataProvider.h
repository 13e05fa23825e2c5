#pragma once

#include <map>
#include <string>

#include "client/foundation/propagation/NonPropagatingGameController.h"

namespace Tallow {

// Provides the icon for each kind of pinata. The game data has none yet.
class PinataStaticDataProvider final : public NonPropagatingGameController {
  public:
    using VisualAliases = std::map<std::string, std::string>;  // the keys are aliases in the configuration

    explicit PinataStaticDataProvider(VisualAliases visualAliases = {})
        : _visualAliases(std::move(visualAliases)) {}

    bool IsValidConfigAlias(const std::string& configAlias) const {
        return _visualAliases.contains(configAlias);
    }
    std::string GetPinataIcon(const std::string& configAlias) const {
        return IsValidConfigAlias(configAlias)
                   ? "atlas.ui_Pinatas.icon_Pinata_" + _visualAliases.at(configAlias)
                   : "";
    }

  private:
    const VisualAliases _visualAliases;
};

}  // namespace Tallow
