#pragma once

#include <map>
#include <string>

#include "client/foundation/propagation/NonPropagatingGameController.h"

namespace Tallow {

// Returns the name of the icon for each kind of pinata. The game data contains no pinatas yet, so the game
// creates this class without any icons.
class PinataStaticDataProvider final : public NonPropagatingGameController {
  public:
    // Maps the alias of each kind of pinata to the last part of its icon's name.
    using VisualAliases = std::map<std::string, std::string>;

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
