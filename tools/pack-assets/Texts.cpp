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

// Returns what is wrong with the texts of this id, or an empty text.
std::string FindMistake(const std::string& id, const nlohmann::json& texts) {
    if (id.empty() || id.find_first_of("\":\\") != id.npos) return "\"" + id + "\" can't be an id";
    auto isText = [](const nlohmann::json& text) {
        return text.is_string() && !text.get<std::string>().empty();
    };
    if (!texts.is_array() || texts.size() != std::size(kLocales) ||
        !std::all_of(texts.begin(), texts.end(), isText))
        return id + " needs these texts: " + nlohmann::json(kLocales).dump();
    for (const auto& text : texts)
        if (ParametersOf(text) != ParametersOf(texts[0]))
            return "the texts of " + id + " differ in their parameters";
    return "";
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
    std::string mistakes;  // reported together, because a new language lacks many texts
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
                if (const std::string mistake = FindMistake(id, texts); !mistake.empty())
                    mistakes += (mistakes.empty() ? "" : "\n") + name + ": " + mistake;
                else
                    for (size_t i = 0; i < std::size(kLocales); ++i)
                        tableOf(kLocales[i], category->file)[id] = texts[i];
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(name + ": " + error.what());
        }

    if (!mistakes.empty()) throw std::runtime_error(mistakes);

    FilesByName files;
    for (const auto& [name, table] : tables)
        files[name] = table.dump(0);
    return files;
}

}  // namespace PackAssets
