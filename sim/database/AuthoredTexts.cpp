#include "sim/database/AuthoredTexts.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

namespace TallowSimCoreLib::Game::AuthoredTexts {
namespace {

void Pick(nlohmann::json& value, const std::string& language) {
    if (value.is_object() && value.contains("en")) {
        if (!value.contains(language))
            throw std::runtime_error("this text lacks the language " + language + ": " + value.dump());
        value = nlohmann::json(value.at(language));
    }
    if (value.is_structured())
        for (nlohmann::json& part : value)
            Pick(part, language);
}

}  // namespace

std::string InLanguage(const std::string& json, const std::string& language) {
    nlohmann::json value = nlohmann::json::parse(json, nullptr, true, /*ignore_comments=*/true);
    Pick(value, language);
    return value.dump();
}

}  // namespace TallowSimCoreLib::Game::AuthoredTexts
