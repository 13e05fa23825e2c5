#pragma once

#include <string>

#include "client/content/localisation/ILocalizationManager.h"

namespace Tallow {

// The game data names a track or a level by the id of a text, or in words that are shown as they stand.
inline std::string ShownName(const ILocalizationManager& localization, const std::string& name) {
    return localization.HasTranslation(name) ? localization.Translate(name) : name;
}

}  // namespace Tallow
