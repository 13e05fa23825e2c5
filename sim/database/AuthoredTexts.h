#pragma once

#include <string>

// In authored JSON, a text for players has one version for each language: {"en": "…", "es": "…", "ru": "…"}.
namespace TallowSimCoreLib::Game::AuthoredTexts {

// Returns the JSON without comments, and with each text only in this language. Throws if a text lacks the
// language.
std::string InLanguage(const std::string& json, const std::string& language);

}  // namespace TallowSimCoreLib::Game::AuthoredTexts
