#pragma once

#include <string>

// A text for players stands in authored JSON as {"en": "…", "es": "…", "ru": "…"}.
namespace TallowSimCoreLib::Game::AuthoredTexts {

// The JSON with each text in one language, and without comments. Throws if a text lacks that language.
std::string InLanguage(const std::string& json, const std::string& language);

}  // namespace TallowSimCoreLib::Game::AuthoredTexts
