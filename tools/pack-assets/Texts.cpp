#include "tools/pack-assets/Texts.h"

#include <nlohmann/json.hpp>
#include <set>

namespace PackAssets {

namespace {

constexpr const char* kLocales[] = {"en-US", "es-ES", "ru-RU"};

// The folder of an authored file decides to which translation file its texts go. The last row is for all
// other folders.
constexpr struct {
    std::string_view folder;
    const char* file;
} kCategories[] = {
    {"texts/builtin/", "BuiltinStrings"},  {"texts/boot/", "BootTranslations"},
    {"texts/mtx/", "MTXTranslations"},     {"texts/release/", "ReleaseTranslations"},
    {"texts/super/", "SuperTranslations"}, {"", "GameTranslations"},
};

std::set<int> ParametersOf(const std::string& text) {
    std::set<int> parameters;
    for (size_t i = 0; i + 1 < text.size(); ++i) {
        if (text[i] != '{') continue;
        if (isdigit(uint8_t(text[++i]))) parameters.insert(std::stoi(text.substr(i)));
    }
    return parameters;
}

void CheckTexts(const std::string& id, const nlohmann::json& texts) {
    if (id.empty() || id.find_first_of("\":\\") != id.npos)
        throw std::runtime_error("\"" + id + "\" can't be an id");
    auto isText = [](const nlohmann::json& text) {
        return text.is_string() && !text.get<std::string>().empty();
    };
    if (!texts.is_array() || texts.size() != std::size(kLocales) ||
        !std::all_of(texts.begin(), texts.end(), isText))
        throw std::runtime_error(id + " needs three texts: [English, Spanish, Russian]");
    for (const auto& text : texts)
        if (ParametersOf(text) != ParametersOf(texts[0]))
            throw std::runtime_error("the texts of " + id + " differ in their parameters");
}

}  // namespace

FilesByName CompileTexts(const FilesByName& authored) {
    std::map<std::string, nlohmann::json> tables;
    auto tableOf = [&](const char* locale, const char* file) -> auto& {
        return tables
            .try_emplace(std::string("loc/") + locale + "/" + file + ".strings", nlohmann::json::object())
            .first->second;
    };
    for (const char* locale : kLocales)
        for (const auto& category : kCategories)
            tableOf(locale, category.file);

    std::map<std::string, std::string> fileOfId;
    for (const auto& [name, text] : authored)
        try {
            auto refuseRepeated = [&, &name = name](int depth, auto event, const nlohmann::json& id) {
                if (depth == 1 && event == nlohmann::json::parse_event_t::key &&
                    !fileOfId.try_emplace(id, name).second)
                    throw std::runtime_error(id.get<std::string>() + " stands in " + fileOfId[id] +
                                             " already");
                return true;
            };
            const auto json = nlohmann::json::parse(text, refuseRepeated, true, /*ignore_comments=*/true);
            const auto* category = kCategories;
            while (!name.starts_with(category->folder))
                ++category;
            for (const auto& [id, texts] : json.items()) {
                CheckTexts(id, texts);
                for (size_t i = 0; i < std::size(kLocales); ++i)
                    tableOf(kLocales[i], category->file)[id] = texts[i];
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(name + ": " + error.what());
        }

    FilesByName files;
    for (const auto& [name, table] : tables)
        files[name] = table.dump(0);
    return files;
}

}  // namespace PackAssets
