#pragma once

#include <string>

#include "client/content/localization/ILocalizationManager.h"

namespace Tallow {

// Returns the name of a track or level as the player sees it. `name` is what the game data contains: the id
// of a text, or the name itself.
inline std::string ShownName(const ILocalizationManager& localization, const std::string& name) {
    return localization.HasTranslation(name) ? localization.Translate(name) : name;
}

}  // namespace Tallow
